namespace AdDirector;

/// <summary>A picture that can be pressed, such as a card's frame. Without a sprite it is a coloured rectangle.</summary>
public sealed class AdPictureButton : Pressable
{
    public AdPictureButton(string name) : base(name) => Children.Add(Image);

    public Image Image { get; } = new() { Anchor = Anchor.Stretch, Mode = ImageMode.Stretch };

    protected override float Swell => State == ButtonState.Pressed ? 0.96f : base.Swell;
}
