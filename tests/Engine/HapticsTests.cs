/*
 * Writes each played pulse into Seen, so a pulse played after switching off would show as a second
 * entry.
 */
namespace Engine.Tests;

public sealed class HapticsTests : EngineTest
{
    [Fact]
    public void Pulses_are_felt_until_the_player_switches_them_off()
    {
        Haptics.Played += pulse => Seen.Add($"{pulse}");
        Haptics.Play(HapticPulse.Light);
        Haptics.IsOn = false;
        Haptics.Play(HapticPulse.Success);
        Assert.Equal(["Light"], Seen);
    }
}
