/*
 * Checks the names in the dress drawings: a file must be called after a world, and a group's id
 * must be "on-" or "as-" followed by the drawing and part of a rig that some enemy kind uses.
 */
using System.Xml.Linq;

namespace Dunmere.Tests.Battle;

public sealed class DressTests : BattleTest
{
    [Fact]
    public void Every_piece_of_a_dress_belongs_to_a_world_and_to_a_part_that_a_figure_has()
    {
        var places = EnemyKinds.All.Select(kind => new CharacterRig(kind.Rig))
            .SelectMany(rig => rig.Drawing.Parts, (rig, part) => $"{rig.DrawingName}-{part.Id}").ToHashSet();
        foreach (var file in Directory.GetFiles(AssetFiles.PathOf("art/dress")))
        {
            Assert.Contains(Path.GetFileNameWithoutExtension(file), World.Names, StringComparison.OrdinalIgnoreCase);
            // Groups without an id are left out by OfType.
            var pieces = XDocument.Load(file).Root!.Elements().Select(group => group.Attribute("id")?.Value).OfType<string>();
            Assert.All(pieces, piece => Assert.True(piece[..3] is "on-" or "as-" && places.Contains(piece[3..]), $"{file}: {piece}"));
        }
    }
}
