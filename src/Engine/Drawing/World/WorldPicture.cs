/*
 * Puts a frame together from back to front: the cameras by depth, then the interface, then the
 * layers from Layers.Ui up. On a GPU the interface is surveyed first, so that scenery can be told
 * what will lie over it. All passes go through one Draw over a DrawList, which handles groups,
 * snapping and cover, and a second Draw for a single renderer. The lists, the paint and the
 * switches in Rasters and Occlusion are shared, so passes must follow one another, and each puts
 * the switches back.
 */
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws a frame: the world through its cameras, the interface, and what flies above it.</summary>
public static partial class WorldPicture
{
    /// <summary>A scene takes so many frames to place and dress its figures.</summary>
    private const int ArrivalFrames = 6;

    /// <summary>
    /// Filled anew for each camera. After the last one it still serves DrawInterface, which draws
    /// the upper layers from it.
    /// </summary>
    private static readonly DrawList List = new();
    /// <summary>
    /// Apart from List, because a character may be drawn within the interface while List is still
    /// needed for the layers above it.
    /// </summary>
    private static readonly DrawList Portrait = new();
    private static readonly List<Camera> Cameras = [];
    private static readonly SKPaint LayerPaint = new();

    /// <summary>Draws everything onto a canvas of the screen's size.</summary>
    public static void DrawFrame(SKCanvas canvas)
    {
        FindCameras();
        var cover = SurveyInterface(canvas);
        if (Cameras.Count == 0) canvas.Clear(Palette.Ink);
        for (var i = 0; i < Cameras.Count; i++)
        {
            var camera = Cameras[i];
            if (camera.ClearColour is { } colour) canvas.Clear(colour);
            DrawThrough(canvas, camera, cover);
        }
        // The camera must be the last one drawn, since List holds what was collected for it.
        DrawInterface(canvas, Cameras.Count > 0 ? Cameras[^1] : null, cover);
        Handover.EndFrame(canvas);
        Rasters.EndFrame();
    }

    /// <summary>
    /// Draws one object with all below it, its own place on the canvas' origin and its units in reference pixels: a
    /// character within the interface.
    /// </summary>
    public static void DrawObject(SKCanvas canvas, SceneObject root)
    {
        // Draw leaves both switches off at its end, but the interface round this object still
        // needs its own values.
        var before = (Rasters.SnapsToPixels, Occlusion.Current);
        Portrait.Collect(root);
        var view = canvas.TotalMatrix.ToNumerics();
        // This scale cancels the one that is applied to each renderer, so a picture at the root's
        // place keeps its reference pixels under the canvas' own matrix.
        Draw(canvas, Portrait, Matrix3x2.CreateScale(Sprite.PixelsPerUnit, -Sprite.PixelsPerUnit) * view, int.MinValue, int.MaxValue);
        (Rasters.SnapsToPixels, Occlusion.Current) = before;
    }

    /// <summary>Begins a frame's <see cref="Occlusion"/> with what the interface covers. None where the CPU draws.</summary>
    private static Cover? SurveyInterface(SKCanvas canvas)
    {
        if (canvas.Context is null) return null;
        Occlusion.Begin(new SKSizeI(Screen.Width, Screen.Height));
        Interface.Survey(new SKSize(Screen.Width, Screen.Height));
        return Occlusion.SoFar();
    }

    /// <param name="cover">What will lie over all that the camera shows; none to draw everything.</param>
    private static void DrawThrough(SKCanvas canvas, Camera camera, Cover? cover = null)
    {
        // Collected even when the interface hides the world, because the layers above the
        // interface are drawn from this list later.
        List.Collect(camera.Position);
        if (Interface.HidesWorld) return;
        var view = camera.ShakenMatrix;
        Rasters.KeepsSizes = camera.IsZooming;
        // Only a frame with a cover gets here, so neither a CPU canvas nor a photograph does. It
        // comes before the survey and the drawing.
        if (cover is not null && Rasters.Age < ArrivalFrames) RasteriseWorld(camera);
        if (cover is not null) SurveyScenery(cover, view, camera.FirstLayer, Math.Min(camera.LastLayer, Layers.Background));
        // Layers from Ui up are left for DrawInterface, or the interface would cover them.
        Draw(canvas, List, view, camera.FirstLayer, Math.Min(camera.LastLayer, Layers.Ui - 1));
        Rasters.KeepsSizes = false;
    }

    private static void RasteriseWorld(Camera camera)
    {
        // Counts calls and not frames: two cameras raise it by two in a frame.
        Rasters.Age++;
        using var orders = new RasterOrders(Screen.Width, Screen.Height);
        // The ordinary pass on another canvas, so it leaves out the same renderers, and one that
        // fails is switched off here already. Fill follows once the whole pass has been gathered.
        Draw(orders, List, camera.ShakenMatrix, camera.FirstLayer, camera.LastLayer);
        orders.Fill();
    }

    private static void SurveyScenery(Cover cover, in Matrix3x2 view, int firstLayer, int lastLayer)
    {
        var canvas = Occlusion.Below(cover);
        var seen = canvas.DeviceClipBounds;
        // As in the real pass for these layers, so that the surveyed places match the drawn ones.
        Rasters.SnapsToPixels = true;
        // From front to back, so that whatever lies above an item has been counted when its turn
        // comes.
        for (var i = List.Count - 1; i >= 0; i--)
        {
            ref readonly var item = ref List[i];
            // Groups and effects may draw on layers of their own.
            if (item.Layer < firstLayer || item.Layer > lastLayer || item.Group is not null || item.Renderer.Material is not null) continue;
            // Before the item itself is drawn, or it would count as its own cover.
            List.SetCover(i, Occlusion.SoFar());
            Draw(canvas, item.Renderer, null, item.Place * view, seen);
        }
        canvas.RestoreToCount(1);
    }

    private static void DrawInterface(SKCanvas canvas, Camera? topmost, Cover? cover = null)
    {
        (Rasters.SnapsToPixels, Occlusion.Current) = (true, cover);
        Interface.Draw(canvas, new SKSize(Screen.Width, Screen.Height));
        (Rasters.SnapsToPixels, Occlusion.Current) = (false, null);
        // The camera's own range of layers doesn't count here.
        if (topmost is not null) Draw(canvas, List, topmost.ShakenMatrix, Layers.Ui, int.MaxValue);
    }

    /// <summary>
    /// Goes through the scenes in their order and each tree from parent to child, then sorts by
    /// depth, lowest first. Depths 1, 0, 0 become second, third, first.
    /// </summary>
    private static void FindCameras()
    {
        Cameras.Clear();
        for (var i = 0; i < Scenes.LoadedCount; i++)
            foreach (var root in Scenes.LoadedAt(i).Roots) FindCameras(root);
        // By hand: a sort of the list would forget who came first among equals.
        for (var i = 1; i < Cameras.Count; i++)
            for (var k = i; k > 0 && Cameras[k].Depth < Cameras[k - 1].Depth; k--)
                (Cameras[k], Cameras[k - 1]) = (Cameras[k - 1], Cameras[k]);
    }

    private static void FindCameras(SceneObject o)
    {
        // An inactive object hides the cameras of all below it too.
        if (!o.Active) return;
        for (var i = 0; i < o.Components.Count; i++)
            if (o.Components[i] is Camera { IsActiveAndEnabled: true } camera) Cameras.Add(camera);
        foreach (var child in o.Children) FindCameras(child);
    }

    /// <summary>
    /// Draws the items of the given layers in the list's order. A group's items must follow one
    /// another, as its layer is closed as soon as another group begins.
    /// </summary>
    private static void Draw(SKCanvas canvas, DrawList list, in Matrix3x2 view, int firstLayer, int lastLayer)
    {
        var saved = canvas.Save();
        var seen = canvas.DeviceClipBounds;
        RenderGroup? group = null;
        var isLayered = false;
        for (var i = 0; i < list.Count; i++)
        {
            ref readonly var item = ref list[i];
            if (item.Layer < firstLayer || item.Layer > lastLayer) continue;
            if (item.Group != group)
            {
                if (isLayered) canvas.Restore();
                group = item.Group;
                // A half-faded group is drawn whole on a layer and then faded once, so overlapping
                // parts don't show through each other. At 1 or more it needs no layer, and at 0 or
                // less it is skipped below.
                isLayered = group is { Opacity: < 1 and > 0 };
                if (isLayered)
                {
                    LayerPaint.Color = SKColors.White.Fade(group!.Opacity);
                    // GroupBounds counts in screen pixels, so the canvas must too.
                    canvas.ResetMatrix();
                    canvas.SaveLayer(GroupBounds(list, i, view, seen), LayerPaint);
                }
            }
            if (group is { Opacity: <= 0 }) continue;
            // Scenery is wide and flat: it moves by whole pixels. Whoever stands before it glides.
            Rasters.SnapsToPixels = item.Layer <= Layers.Background;
            Occlusion.Current = item.Cover;
            Draw(canvas, item.Renderer, group, item.Place * view, seen);
        }
        (Rasters.SnapsToPixels, Occlusion.Current) = (false, null);
        // Marks hold for one pass: a mask must come before its test in the list, and none may
        // reach the next camera.
        StencilMaskEffect.Marks.Clear();
        // Also closes the layer of a last group and gives the caller's matrix back.
        canvas.RestoreToCount(saved);
    }

    private static void Draw(SKCanvas canvas, Renderer renderer, RenderGroup? group, in Matrix3x2 place, SKRectI seen)
    {
        if (renderer.Opacity <= 0 || renderer.Colour.Alpha == 0) return;
        var scale = 1 / Sprite.PixelsPerUnit;
        // From reference pixels, y down, to units, y up, then to the object's place and the
        // screen.
        var matrix = new Matrix3x2(scale, 0, 0, -scale, 0, 0) * place;
        // Empty bounds mean unknown, so such a picture is always tried. This must come before the
        // flips below, because Covers mirrors the middle itself.
        if (!renderer.LocalBounds.IsEmpty && !Covers(renderer, matrix).IntersectsWithInclusive(seen)) return;
        // Negating a row mirrors the picture about the object's place, not about its own middle.
        if (renderer.FlipX) (matrix.M11, matrix.M12) = (-matrix.M11, -matrix.M12);
        if (renderer.FlipY) (matrix.M21, matrix.M22) = (-matrix.M21, -matrix.M22);
        canvas.SetMatrix(matrix.ToSkia());
        var paint = Paints.For(renderer, group);
        try
        {
            if (renderer.Material is { } material) material.Draw(canvas, renderer, paint);
            else renderer.Draw(canvas, paint);
        }
        catch (Exception error)
        {
            Log.Error($"{renderer.GetType().Name} on '{renderer.Object}' can't be drawn and is switched off: {error.Message}", error);
            // One broken renderer neither ends the frame nor fills the log with the same error in
            // each frame.
            renderer.Enabled = false;
        }
    }

    private static SKRect GroupBounds(DrawList list, int first, in Matrix3x2 view, SKRectI seen)
    {
        var all = SKRect.Empty;
        for (var i = first; i < list.Count && list[i].Group == list[first].Group; i++)
        {
            // One picture of unknown size may reach anywhere, so the layer takes all that is seen.
            if (list[i].Renderer.LocalBounds.IsEmpty) return seen;
            var scale = 1 / Sprite.PixelsPerUnit;
            var one = Covers(list[i].Renderer, new Matrix3x2(scale, 0, 0, -scale, 0, 0) * list[i].Place * view);
            all = all.IsEmpty ? one : SKRect.Union(all, one);
        }
        all.Inflate(2, 2);
        return SKRect.Intersect(all, seen);
    }

    /// <summary>The box on the screen that a picture may touch.</summary>
    private static SKRect Covers(Renderer renderer, in Matrix3x2 matrix)
    {
        var bounds = renderer.LocalBounds;
        var middle = Vector2.Transform(
            new Vector2(renderer.FlipX ? -bounds.MidX : bounds.MidX, renderer.FlipY ? -bounds.MidY : bounds.MidY), matrix);
        float width = bounds.Width / 2, height = bounds.Height / 2;
        // Half the box round the turned picture. Half sizes of 50 and 20, turned by 90 degrees at
        // scale 1, give x = 20 and y = 50. Signs drop out, so a flip moves only the middle.
        var x = MathF.Abs(matrix.M11) * width + MathF.Abs(matrix.M21) * height;
        var y = MathF.Abs(matrix.M12) * width + MathF.Abs(matrix.M22) * height;
        return new SKRect(middle.X - x, middle.Y - y, middle.X + x, middle.Y + y);
    }
}
