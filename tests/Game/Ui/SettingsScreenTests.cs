/*
 * Drives the settings screen in a headless game the way a player would, by tapping widgets by
 * name. Open starts the game in the hub, shows the menu and runs frames until its content can be
 * found, because Show returns before the content scene is there. The results are then read from
 * static state such as SoundManager, Haptics and Localization. Two tests do without Open, since
 * they are about content that has not come yet or that is broken.
 */
using vendrel.localization;

namespace Dunmere.Tests;

/// <summary>The settings, whose content is loaded only while they are shown.</summary>
public sealed class SettingsScreenTests : GameTest
{
    private static HeadlessHost Open(int width = 1920, int height = 1080)
    {
        var game = StartGameInHub(width, height);
        Menus.settingsMenu!.Show();
        return game.Until(() => Interface.Find("BT_Sound") is not null).Wait(0.4);
    }

    [Fact]
    public void Sound_steps_through_its_three_modes_and_vibration_is_kept()
    {
        var game = Open().Picture("settings");
        // One tap mutes the music alone, the second mutes the effects too, and the third brings
        // both back. Each pair below is (music muted, effects muted).
        game.Tap("BT_Sound");
        Assert.Equal("Effects only", TextOf("SoundState"));
        Assert.Equal((true, false), (SoundManager.IsMuted(SoundTrack.Music), SoundManager.IsMuted(SoundTrack.Effects)));
        game.Tap("BT_Sound");
        Assert.Equal((true, true), (SoundManager.IsMuted(SoundTrack.Music), SoundManager.IsMuted(SoundTrack.Effects)));
        game.Tap("BT_Sound");
        Assert.Equal((false, false), (SoundManager.IsMuted(SoundTrack.Music), SoundManager.IsMuted(SoundTrack.Effects)));
        game.Tap("BT_Vibro");
        Assert.False(Haptics.IsOn);
    }

    [Theory]
    [InlineData(1, "DE", 1440, 1080)]
    [InlineData(4, "RU", 1920, 1080)]
    [InlineData(2, "FR", 2400, 1080)]
    [InlineData(3, "ES", 1920, 1080)]
    [InlineData(5, "HI", 1920, 1080)]
    public void The_language_changes_at_a_press(int presses, string language, int width, int height)
    {
        var game = Open(width, height);
        // Each press moves one language on, so the rows also pin the order: one press gives DE,
        // two FR, three ES, four RU and five HI.
        for (var i = 0; i < presses; i++) game.Tap("language-right").Wait(0.2);
        game.Picture($"settings-{Localization.CurrentLanguage}");
        Assert.Equal(language, Localization.CurrentLanguage);
    }

    [Fact]
    public void Every_language_has_room_and_greets_in_its_own_way()
    {
        var game = Open(width: 1440);
        var greetings = new List<string>();
        // The condition comes after the tap, so the language shown at the start is checked too and
        // the round ends when EN comes back.
        do
        {
            game.Picture($"settings-{Localization.CurrentLanguage}");
            TextFit.Check(Menus.settingsMenu!);
            greetings.Add(SettingsMenu.Greeting);
            game.Tap("language-right").Wait(0.4);
        }
        while (Localization.CurrentLanguage != "EN");
        Assert.Equal(18, greetings.Distinct().Count());
        Assert.Contains($"Bienvenue, {Environment.UserName}\u00A0!", greetings);
    }

    [Fact]
    public void Settings_closed_before_they_came_leave_nothing_behind()
    {
        var game = StartGameInHub();
        Menus.settingsMenu!.Show();
        // No frame passes between Show and Hide, so the load is called off before it can deliver
        // anything.
        Menus.settingsMenu.Hide();
        game.Step(5);
        Assert.Null(Scenes.Get(SettingsMenu.ContentScene));
        Menus.settingsMenu.Show();
        game.Step(2);
        // This time the load is two frames old when it is dropped and asked for again. The second
        // Show must still bring working content, and closing it must unload the scene.
        Menus.settingsMenu.Hide();
        Menus.settingsMenu.Show();
        game.Until(() => Interface.Find("BT_Sound") is not null).Wait(0.5).Tap("ButtonClose").Step(5);
        Assert.False(Menus.settingsMenu.onScene);
        Assert.Null(Scenes.Get(SettingsMenu.ContentScene));
        Assert.None(Errors);
    }

    [Fact]
    public void Broken_settings_close_themselves()
    {
        var game = StartGameInHub();
        // The content scene is replaced by one that builds nothing, so the menu finds no root and
        // has to report one error and close.
        Scenes.Define(SettingsMenu.ContentScene, _ => { });
        Menus.settingsMenu!.Show();
        game.Step(5);
        Assert.False(Menus.settingsMenu.onScene);
        Assert.Contains("Settings content must have one inactive SettingsMenuContent root.", Assert.Single(Errors));
    }
}
