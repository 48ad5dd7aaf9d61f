namespace Dunmere;

/// <summary>A hero in a fixed look, for a card. The numbers are places in the lists of all looks.</summary>
public sealed class HeroIcon(CharacterRig characterUI) : Component
{
    public int hair, mouth, eyes, helmet, armor, sword, shield;

    // The looks come and go with the art that is loaded.
    protected override void OnFrame() => HeroUpgrader.ManualUpdate(characterUI, hair, mouth, eyes, helmet, cape: 0, armor, sword, shield);
}
