/*
 * Builds the hub's scene and leads from it into a battle. BT_Play locks itself with
 * _isStartingBattle, and the lock is lifted when the hub is shown again or NotifyBattleLoadFailed
 * reports that loading failed.
 */
using System.Numerics;

namespace Dunmere;

public sealed partial class UpgraderMenu
{
    private bool _isStartingBattle;

    public override void Show()
    {
        _isStartingBattle = false;
        base.Show();
        PlayMenuMusic();
    }

    protected override SceneObject Layout() => new Widget("Hub")
    {
        Children =
        {
            new SceneObject("World") { Children = { At(VillageBackdrop.Street()), new SceneObject("Camera") { Components = { new Camera() } } } },
            new TopButtonsPlate { Anchor = Anchor.TopCenter, Margin = 34 },
            new Button("play", BT_Play)
            {
                Style = ButtonStyle.Go, Size = TextSize.Play, Width = 580, Height = 124, Anchor = Anchor.BottomRight, Margin = 40, Name = "Play",
            },
        },
    };

    private static Backdrop At(Backdrop backdrop)
    {
        backdrop.Position = new Vector2(0, VillageScene.Ground);
        return backdrop;
    }

    /// <summary>Into the battle of the selected stage, behind the cover.</summary>
    public void BT_Play()
    {
        if (_isStartingBattle || MenuManager.instance.Alive() is not { } menus) return;
        // Set before the cover starts to close, so that a second press in the meantime can't load
        // the stage twice.
        _isStartingBattle = true;
        menus.shutter.Show(() =>
        {
            menus.LoadLevel(startMenu: false);
            // TryShowReturnToMenuRate reads goodEvent after the battle; clearing it here keeps an
            // earlier success from prompting the question for a rating.
            menus.goodEvent = false;
            MusicAddressableRuntime.StopPlayback();
            menus.CheckTutorial();
            SocialManager.instance?.SaveGame();
        });
    }
}
