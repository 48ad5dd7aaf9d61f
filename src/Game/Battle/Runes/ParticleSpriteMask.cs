/*
 * Covers pictures with copies that write stencilRef, and makes particle materials that test for
 * the same number. The copies are made on enabling and destroyed with the component. They follow
 * their sources in each late frame only with syncEveryFrame; otherwise RefreshMasks has to be
 * called.
 */
namespace Dunmere;

/// <summary>Marks the shape of some pictures with a number, so that particles which test for it are seen only on them.</summary>
public sealed class ParticleSpriteMask : Component
{
    public Renderer[] renderers = [];
    public bool includeChildren = true, syncEveryFrame;
    public string maskShader = "Custom/SpriteStencilMask";
    public int sortingLayer, sortingOrder, stencilRef = 1;

    private readonly RendererCopies _masks = new("_Mask");
    private Material? _maskMaterial;

    /// <summary>For particles that are drawn after the masks.</summary>
    public Material? CreateParticleMaterial()
    {
        // Each call makes a new material with the number of that moment. A later change of
        // stencilRef doesn't reach it, while CreateCopies does write the new number to the masks.
        var material = Material.Create("Custom/SpriteStencilTest");
        material?.Set("_StencilRef", stencilRef);
        return material;
    }

    public void RefreshMasks()
    {
        // Copies come first, so that new ones are synchronised too.
        CreateCopies();
        _masks.Synchronise();
    }

    protected override void OnEnabled() => CreateCopies();

    protected override void OnLateFrame()
    {
        if (syncEveryFrame) _masks.Synchronise();
    }

    protected override void OnDestroyed() => _masks.Destroy();

    private void CreateCopies()
    {
        if ((_maskMaterial ??= Material.Create(maskShader)) is not { } mask)
        {
            Log.Warning($"ParticleSpriteMask shader not found: {maskShader}");
            return;
        }
        mask.Set("_StencilRef", stencilRef);
        foreach (var source in RendererCopies.Collect(Object, renderers, includeChildren).Where(source => !source.IsDestroyed))
        {
            var copy = _masks.Of(source);
            (copy.Material, copy.Layer, copy.Order) = (mask, sortingLayer, sortingOrder);
        }
    }
}
