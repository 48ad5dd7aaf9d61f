namespace Engine;

/// <summary>
/// Stands in for what has no picture of its own to be marked, such as numbers, texts and sounds: a strip over everything
/// that tells the first mistake in the assets, or else in the data folder. The pointer goes through it.
/// </summary>
public sealed class MistakeNotice : Canvas
{
    public MistakeNotice() : base(nameof(MistakeNotice))
    {
        Order = int.MaxValue;
        Children.Add(new Image
        {
            Name = "mistake", Colour = ArtLibrary.MissingColour, Anchor = Anchor.StretchTop, Height = 36, BlocksInput = false,
            Active = false, ShowWhen = static () => AssetFiles.FirstMistake is not null,
            Children =
            {
                new Label(static () => AssetFiles.FirstMistake ?? "")
                {
                    Anchor = Anchor.Stretch, Margin = (16, 0, 16, 0), Size = 22, IsCut = true,
                },
            },
        });
    }
}
