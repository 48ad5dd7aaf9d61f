/*
 * Draws one reward and passes taps on to its owner with the index it was bound to. Bind must come
 * first: it stores owner and index, finds the parts, resets the pose and then fills the card or
 * empties it. The animations only move and fade the card's body and block its buttons; the owner
 * changes the deck around them and binds again. After a removal that new Bind is what makes the
 * card visible.
 */
namespace AdDirector;

/// <summary>One reward card. It finds its parts by their names, and asks its owner for all that isn't in the reward.</summary>
public sealed class DunmereAdLootSlotView : Component
{
    private const float Tolerance = 0.001f;

    public Image? activeFrame, icon;
    public Label? rarityText, bowArrowCountText, mainStatText, extraText;
    public SceneObject? bowArrowCountRoot, mainStatRoot, extraRoot;
    public Pressable? activeButton, spoilButton;

    /// <summary>The body of the card; hidden while it is empty.</summary>
    public Widget? activeRoot;

    public float swapAnimationSeconds = 0.18f;
    public float removeAnimationSeconds = 0.16f;

    private IDunmereAdRewardPresenter? _presenter;
    private int _index = -1;
    /// <summary>
    /// The body's scale before the first pose. Each pose multiplies this value, so that repeated
    /// animations don't add up.
    /// </summary>
    private Vector2? _initialScale;

    /// <summary>The root itself, then the last child before the first.</summary>
    public static SceneObject? FindChild(SceneObject? root, string? childName) => root is null || childName.IsBlank() ? null
        : root.Name == childName ? root
        : root.Children.Reverse().Select(child => FindChild(child, childName)).FirstOrDefault(found => found is not null);

    /// <summary>
    /// Takes the first object of that name in search order. If it is of another type the result is
    /// null, and the search doesn't go on.
    /// </summary>
    public T? FindComponent<T>(string childName) where T : class => FindChild(Object, childName) as T;

    public void Bind(IDunmereAdRewardPresenter presenter, int index, DunmereAdMenuRewardEntry? reward, bool applied)
    {
        (_presenter, _index) = (presenter, index);
        FindParts();
        // A removed card ended small and fully transparent, and is used again for the next reward.
        Pose(1, 1);
        if (reward is null) SetEmpty();
        else Show(presenter, reward, applied);
        activeButton?.Click += HandleClick;
        spoilButton?.Click += HandleSpoil;
    }

    public void SetEmpty()
    {
        FindParts();
        activeRoot.Show(false);
        activeButton?.Interactable = false;
        spoilButton.Show(false);
    }

    /// <summary>
    /// Starts at 0.92, swells to 1.07 at t = 0.45 and settles at 1. Both halves meet at 1.07, so
    /// there is no jump.
    /// </summary>
    public IEnumerator PlaySwapAnimation() => C_Animate(swapAnimationSeconds,
        t => Pose(t < 0.45f ? 0.92f + 0.15f * EaseOut(t / 0.45f) : 1.07f - 0.07f * EaseOut((t - 0.45f) / 0.55f), 1), comesBack: true);

    /// <summary>The card stays invisible until it is bound again.</summary>
    public IEnumerator PlayRemoveAnimation() =>
        C_Animate(removeAnimationSeconds, t => Pose(1 - 0.18f * t * t, 1 - t * t), comesBack: false);

    /// <summary>
    /// Fast at first, then slowing: 0.5 gives 0.75.
    /// </summary>
    private static float EaseOut(float t) => 1 - (1 - t) * (1 - t);

    private void HandleClick() => _presenter?.HandleSlotClicked(_index);
    private void HandleSpoil() => _presenter?.HandleSlotSpoilClicked(_index);

    private IEnumerator C_Animate(float seconds, Action<float> pose, bool comesBack)
    {
        FindParts();
        // A card without a body ends at once, and the owner's routine goes on to change the deck.
        if (activeRoot is null) yield break;
        AllowTaps(false);
        yield return AdMenuParts.Animate(Math.Max(seconds, 0.01f), pose);
        // Sets the end pose exactly, whatever the last animated step was.
        pose(1);
        // After a removal the buttons stay off until the card is bound to a reward again.
        AllowTaps(comesBack);
    }

    private void Pose(float scale, float opacity)
    {
        if (activeRoot is not null) (activeRoot.Scale, activeRoot.Opacity) = ((_initialScale ??= activeRoot.Scale) * scale, opacity);
    }

    private void AllowTaps(bool isAllowed)
    {
        activeButton?.Interactable = isAllowed;
        spoilButton?.Interactable = isAllowed;
    }

    private void Show(IDunmereAdRewardPresenter presenter, DunmereAdMenuRewardEntry reward, bool applied)
    {
        activeRoot.Show(true);
        // Where the owner finds no frame, the one already on the card stays.
        activeFrame?.Sprite = presenter.ResolveFrame(reward) ?? activeFrame.Sprite;
        activeFrame?.Colour = SkiaSharp.SKColors.White;
        icon?.Sprite = presenter.ResolveIcon(reward) ?? icon.Sprite;
        icon.Show(icon?.Sprite is not null);
        rarityText.ShowText(presenter.ResolveRarityLabel(reward));

        // Stacks show their count and a box shows nothing. A Glamour reward shows its item id even
        // if it has a main stat; others do so only if they have none.
        var main = reward.kind switch
        {
            DunmereAdMenuRewardKind.Coins or DunmereAdMenuRewardKind.Crystals => Invariant($"{reward.Count}"),
            DunmereAdMenuRewardKind.LootBox => "",
            not DunmereAdMenuRewardKind.Glamour when reward.mainStat.HasAny => Write(reward, reward.mainStat),
            _ => reward.itemId.Or(""),
        };
        var extra = !reward.IsStack && reward.extraStat.HasAny ? Write(reward, reward.extraStat) : "";
        mainStatText.ShowText(main);
        // Stays visible for an extra stat alone, when the main text is empty.
        mainStatRoot.Show(main.Length + extra.Length > 0);
        extraText.ShowText(extra);
        extraRoot.Show(extra.Length > 0);

        // The separate arrow count belongs only to a bow whose main stat is ARW.
        var hasArrows = reward is
        {
            IsGear: true, equipmentSlot: DunmereAdEquipmentSlot.Bow, mainStat: { key: DunmereAdRewardStatKey.ARW, HasAny: true },
        };
        bowArrowCountRoot.Show(hasArrows);
        // Rounded and without sign: 11.6 gives "x12" and -3 gives "x3".
        bowArrowCountText.ShowText(hasArrows ? $"x{Math.Abs(MathF.Round(reward.mainStat.value))}" : "");
        AllowTaps(!applied);
        spoilButton.Show(!applied && presenter.ShowSpoilButton(reward));
    }

    /// <summary>With an arrow where gear is better or worse than what is worn.</summary>
    private string Write(DunmereAdMenuRewardEntry reward, DunmereAdRewardStatLine line)
    {
        var worn = _presenter?.ResolveEquippedItem(reward.equipmentSlot);
        // The worn item counts with both its stats. A new 12 ATK against a worn 7 ATK and an extra
        // 2 ATK is a gain of 3. An empty slot counts as 0, and what isn't gear gets no arrow.
        var gain = reward.IsGear ? line.value - Counted(worn?.mainStat) - Counted(worn?.extraStat) : 0;
        // Differences below the tolerance are float noise and count as equal.
        var arrow = Math.Abs(gain) < Tolerance ? "" : gain > 0 ? " <sprite=12>" : " <sprite=13>";
        return $"{line.key} {line.value:0.##}{(line.isPercent ? "%" : "")}{arrow}";

        // Only the same stat in the same unit is compared: 5% ATK isn't set against 5 ATK.
        float Counted(DunmereAdRewardStatLine? other) => other?.key == line.key && other.isPercent == line.isPercent ? other.value : 0;
    }

    /// <summary>
    /// Checks each reference again at each call instead of only filling gaps, because a copied card
    /// may still point to the parts of the card it was made from.
    /// </summary>
    private void FindParts()
    {
        activeRoot = Own(activeRoot) ?? FindComponent<Widget>("active");
        activeFrame = Own(activeFrame) ?? FindChild(Object, "active").Picture();
        activeButton = Own(activeButton) ?? FindComponent<Pressable>("active");
        icon = Own(icon) ?? FindComponent<Image>("icon");
        rarityText = Own(rarityText) ?? FindComponent<Label>("rarity");
        bowArrowCountRoot = Own(bowArrowCountRoot) ?? FindChild(Object, "BowArrowCount");
        bowArrowCountText = Own(bowArrowCountText) ?? FindComponent<Label>("BowArrowCount");
        mainStatRoot = Own(mainStatRoot) ?? FindChild(Object, "mainStat");
        // From the most specific name to the least: "maintext" anywhere, then "text" within the
        // stat's root, then a label that is itself called "mainStat".
        mainStatText = Own(mainStatText) ?? FindComponent<Label>("maintext") ?? FindChild(mainStatRoot, "text") as Label
            ?? FindComponent<Label>("mainStat");
        extraRoot = Own(extraRoot) ?? FindChild(Object, "extratext");
        extraText = Own(extraText) ?? FindComponent<Label>("extratext");
        spoilButton = Own(spoilButton) ?? FindComponent<Pressable>("spoilButton");
    }

    /// <summary>A reference to a part of another card counts as empty.</summary>
    private T? Own<T>(T? part) where T : SceneObject => Object.Tree().Contains<SceneObject?>(part) ? part : null;
}
