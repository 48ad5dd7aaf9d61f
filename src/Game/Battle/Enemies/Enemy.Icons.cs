using System.Numerics;

namespace Dunmere;

// The picture beside his health bar.
public sealed partial class Enemy
{
    private const float BadgeLift = 0.7f;

    private EnemyPrestigeGateBadge? _badge;

    /// <summary>Takes the place of the shared pictures.</summary>
    public EnemyRankIconLibrary? iconLibrary;

    public Sprite? eliteIconOverride, bossIconOverride;

    /// <summary>Shows his rank; or, once he has beaten the hero from behind his gate, how many rebirths he asks for.</summary>
    public void ApplyHealthBarIcon()
    {
        if (_health?.Bar is not { } bar) return;
        var library = iconLibrary ?? EnemyRankIconLibrary.Instance;
        var isDiscovered = !isArena && IsPrestigeGateLocked && Logic.IsPrestigeGateDiscovered(GetPrestigeGateDiscoveryKey());
        bar.SetSecondaryIconSprite(null);
        // A master has his bar on the battle screen; the one over his head is left for what his gate asks.
        bar.IsAlwaysVisible = rank == EnemyRank.Elite || isDiscovered;
        bar.Opacity = rank == EnemyRank.Boss ? 0 : 1;
        if (!isDiscovered || library.rebirthRequiredIcon is null)
        {
            _badge?.Hide();
            bar.SetIconSprite(rank switch
            {
                EnemyRank.Boss => bossIconOverride ?? library.bossIcon,
                EnemyRank.Elite => eliteIconOverride ?? library.eliteIcon,
                _ => null,
            });
            return;
        }
        bar.SetIconSprite(library.rebirthRequiredIcon);
        if (_badge is null)
        {
            // Beside the bar the counter would run into it.
            var icon = bar.Icon!.Object;
            icon.Position = new Vector2(0, icon.Position.Y + BadgeLift);
            _badge = icon.Add(new EnemyPrestigeGateBadge());
        }
        _badge.Show(Math.Max(0, Logic.PrestigeLevel), gate.requiredPrestigeLevel);
    }
}
