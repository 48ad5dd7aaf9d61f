namespace Engine;

public partial class Label
{
    /// <summary>How many signs of the text are shown. The layout always counts them all.</summary>
    public int Shown { get; private set; } = int.MaxValue;

    public bool IsTyping { get; private set; }

    /// <summary>Writes the text out, sign after sign, in real time.</summary>
    public Tween Type(float signsPerSecond = 40)
    {
        var length = Natural(_naturalFor).Length;
        HideAll();
        IsTyping = true;
        return Tween.Run(this, length / signsPerSecond, t => Shown = (int)(length * t), TweenChannel.Number)
            .With(Ease.Linear).Then(ShowAll);
    }

    /// <summary>Shows the whole text at once and ends the typing.</summary>
    public void ShowAll() => Show(int.MaxValue);

    public void HideAll() => Show(0);

    private void Show(int signs)
    {
        Tween.Cancel(this, TweenChannel.Number);
        IsTyping = false;
        Shown = signs;
    }
}
