namespace Dunmere;

/// <summary>
/// What the enemies below this object wear: a drawing in assets/art/dress, named after the world. Its group
/// "on-grunt-head" is drawn over that part of that figure, and "as-archer-hat" in its place.
/// </summary>
public sealed class Dress(string world) : Component
{
    private readonly string _file = "dress/" + world.ToLowerInvariant();

    public void PutOn(CharacterRig rig)
    {
        foreach (var part in rig.Drawing.Parts)
        {
            var (instead, over) = (Piece($"as-{rig.DrawingName}-{part.Id}"), Piece($"on-{rig.DrawingName}-{part.Id}"));
            if (instead is not null || over is not null) rig.Dress(part.Id, instead, over);
        }
    }

    private Art? Piece(string group) => ArtLibrary.Has($"{_file}#{group}") ? ArtLibrary.Get($"{_file}#{group}") : null;
}

/// <summary>Lets the figure on its object wear the dress of the place where it appears.</summary>
public sealed class Dressed : Component
{
    protected override void OnStart() => Object.GetInParents<Dress>()?.PutOn(Get<CharacterRig>()!);
}
