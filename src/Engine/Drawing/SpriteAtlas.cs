namespace Engine;

/// <summary>
/// Drawings that are loaded together: those of a folder, "comics/", or the groups of one file, "gear/plate#". Every
/// request makes a sprite of its own.
/// </summary>
public sealed class SpriteAtlas(string art)
{
    public Sprite? GetSprite(string name) => ArtLibrary.Has(art + name) ? new Sprite(name, ArtLibrary.Get(art + name)) : null;

    public override string ToString() => art;
}
