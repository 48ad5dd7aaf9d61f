/*
 * Shows one quest as a row, made from a definition, a state and two handlers. SetData stores them
 * and picks the pictures, UpdateState replaces the state alone, and both end in UpdateView, which
 * derives texts, bar and buttons from what is stored. The row changes no quest itself: its buttons
 * call the handlers, and its owner passes the new state back in. The two icon libraries have to be
 * set before SetData, which reads them.
 */
using SkiaSharp;
using vendrel.localization;

namespace Dunmere;

/// <summary>One quest in the list: what to do, how far it is, what it pays, and the one button that fits.</summary>
public sealed class QuestItemUI : Widget
{
    public const float RowHeight = 136;

    public RewardIconLibrary? rewardIconLibrary;
    public QuestIconLibrary? questCategoryLibrary;

    private readonly Image _iconType = new() { Width = 96, Height = 96 };
    private readonly Label _textDescription = new() { Name = "Description", Size = 32, Colour = Palette.TextOnCream };
    private readonly Label _textShortProgress = new()
    {
        Name = "Progress", Size = new TextSize(26, IsOutlined: true), Anchor = Anchor.Center,
    };
    private readonly Bar _progressBar = new() { Height = 38, Colour = Palette.Progress };
    private readonly Image _iconReward = new() { Height = 76, Anchor = Anchor.TopCenter };
    private readonly Label _textRewardAmount = new()
    {
        Name = "Amount", Size = 34, Colour = Palette.TextOnCream, Anchor = Anchor.BottomCenter,
    };
    private readonly Widget _reward = new("Reward") { Width = 130, Height = 116 };
    private readonly Button _buttonGo = new("quest_go") { Name = "Go", Anchor = Anchor.Stretch };
    private readonly Button _buttonCollect = new("daily_claim") { Name = "Collect", Style = ButtonStyle.Pay, Anchor = Anchor.Stretch };
    private readonly Image _markCollected = new(Icons.Get("check")) { Name = "Collected", Height = 76, Anchor = Anchor.Center };
    private readonly Row _content;
    private Quest? _definition;
    private QuestState? _state;
    private Action? _onGo, _onCollect;

    public QuestItemUI()
    {
        Height = RowHeight;
        _buttonGo.Click = BT_Go;
        _buttonCollect.Click = BT_Collect;
        _reward.Children.Add([_iconReward, _textRewardAmount]);
        _progressBar.Children.Add(_textShortProgress);
        // An init property is set after the constructor has run, so IsForWholeSet is still false
        // here; the lambda puts the question off until the paper is shown.
        Children.Add(new Paper { Anchor = Anchor.Stretch, ShowWhen = () => !IsForWholeSet });
        Children.Add(_content = new Row
        {
            Gap = 20, Padding = (22, 0, 24, 8), Anchor = Anchor.Stretch,
            Children =
            {
                _iconType,
                new Column { Width = 400, Grow = 1, Gap = 6, Align = Align.Stretch, Children = { _textDescription, _progressBar } },
                _reward,
                new Widget { Width = 210, Height = 80, Children = { _buttonGo, _buttonCollect, _markCollected } },
            },
        });
    }

    /// <summary>The row of the reward for all quests: it lies in the panel, not on paper, and leads nowhere.</summary>
    public bool IsForWholeSet
    {
        get;
        init
        {
            field = value;
            if (value) _textDescription.Colour = _textRewardAmount.Colour = Palette.Gold;
        }
    }

    /// <summary>
    /// Pictures are chosen here and not in UpdateView, so a new state leaves them as they are. A
    /// picture from the caller wins over the library's, and with neither the image is switched off.
    /// </summary>
    public void SetData(Quest? definition, QuestState? state, Sprite? typeIcon, Sprite? rewardIcon, Action? onGo, Action? onCollect)
    {
        (_definition, _state, _onGo, _onCollect) = (definition, state, onGo, onCollect);
        _iconType.Sprite = typeIcon ?? questCategoryLibrary?.GetQuestIcon(definition?.category);
        _iconType.Active = _iconType.Sprite is not null;
        _iconReward.Sprite = rewardIcon ?? rewardIconLibrary?.GetRewardIcon(definition?.rewards.FirstOrDefault());
        _iconReward.Active = _iconReward.Sprite is not null;
        UpdateView();
    }

    public void UpdateState(QuestState? state)
    {
        _state = state;
        UpdateView();
    }

    public void UpdateView()
    {
        var counters = _state?.progress ?? [];
        // All goals are added up: 3 of 5 and 2 of 10 show as 5 of 15. The sums are long to have
        // room for several large counts, and a counter that has fallen below zero counts as 0, so
        // that it takes nothing from the others.
        var current = counters.Sum(static counter => Math.Max(0L, counter.currentAmount));
        var required = counters.Sum(static counter => Math.Max(0L, counter.requiredAmount));
        var (isCompleted, isClaimed) = (_state?.isCompleted is true, _state?.isClaimed is true);
        // With nothing required there is no share to show: the text is empty, and the bar stays at
        // 0 instead of dividing by zero.
        var progress = required > 0 ? DunmereTextFormat.FormatShare(current, required) : "";
        // The count stands on the bar while there is one, and takes its place afterwards.
        _textDescription.Text = _definition is null ? "" : Describe(_definition) + (isCompleted && required > 0 ? "\n" + progress : "");
        _textShortProgress.Text = progress;
        _progressBar.Value = required > 0 ? Math.Min(1, (float)current / required) : 0;
        // The first reward alone is shown. The coin multiplier is applied anew at each update, so
        // after a change of it a call of UpdateView is enough.
        _textRewardAmount.Text =
            RewardEntry.AmountText(_definition?.rewards.FirstOrDefault()?.WithCoins(DataManager.ApplyQuestCoinsRewardMultiplier));
        // An open quest shows the bar and Go, a completed one Collect, and a claimed one the mark,
        // with the rest faded to half. The row for a whole set has no Go, as it leads nowhere.
        _progressBar.Active = !isCompleted;
        _buttonGo.Active = !isCompleted && !IsForWholeSet;
        _buttonCollect.Active = isCompleted && !isClaimed;
        _markCollected.Active = isClaimed;
        _iconType.Opacity = _textDescription.Opacity = _reward.Opacity = isClaimed ? 0.5f : 1;
        if (_buttonCollect.Active) _buttonCollect.Breathe(1.05f, 1.1f);
    }

    public void BT_Go()
    {
        if (_onGo is null) Log.Info("[QuestItemUI] Go button clicked");
        else _onGo();
    }

    public void BT_Collect()
    {
        if (_onCollect is null)
        {
            Log.Info("[QuestItemUI] Collect clicked (no handler)");
            return;
        }
        _onCollect();
        // Comes after the handler, so that the hub looks at the quests when the claim has been
        // tried. It is told whatever came of the claim.
        UpgraderMenu.instance.Alive()?.OnQuestClaimed();
    }

    /// <summary>The reward leaves for its counter, and the mark is stamped on.</summary>
    public void Celebrate()
    {
        RewardFlight.Start(_definition?.rewards ?? [], _reward);
        // The mark can be seen only once UpdateView has run with the claimed state, so the owner
        // refreshes the row before it calls this.
        _markCollected.Punch(1.6f, 0.3f);
        _content.Punch(1.02f, 0.2f);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        // Takes the place of the paper, which is hidden for this row.
        if (IsForWholeSet) Kit.Inset(canvas, SKRect.Create(RectSize));
    }

    private static string Describe(Quest quest)
    {
        // The description comes first, then the display name, then the id, so that a quest without
        // texts still has something to read. In each pair a localization key wins over the plain
        // text.
        var text = Words(quest.descriptionLocKey, quest.description) ?? Words(quest.displayNameLocKey, quest.displayName) ?? quest.questId;
        // One number stands for all goals: goals of 5 and 10 put 15 into the text. A missing goal
        // or a negative amount adds 0.
        var amount = quest.goals.Sum(static goal => Math.Max(0L, goal?.requiredAmount ?? 0));
        return DunmereTextFormat.ReplaceSpecialSymbols(text, DunmereTextFormat.FormatWholeNumber(amount));

        static string? Words(string key, string plain) => key.Length > 0 ? Localization.Get(key) : plain.Length > 0 ? plain : null;
    }
}
