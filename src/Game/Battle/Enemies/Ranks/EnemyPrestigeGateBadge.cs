/*
 * Puts a text such as "2 / 5" beside a health bar icon and shifts the icon so that the pair stays
 * centred. Show stores the numbers and creates the counter when first needed; Refresh then writes
 * and places everything, also after a change of language. OnCreated must have run before Show,
 * since it finds the icon and keeps the position and size that Hide restores.
 */
using System.Numerics;
using SkiaSharp;

namespace Dunmere;

/// <summary>How often the player was reborn and how often he must have been, beside the icon that says so.</summary>
public sealed class EnemyPrestigeGateBadge : Component
{
    private const float Scale = 0.02f, Gap = 0.12f;

    private HealthBarIcon _icon = null!;
    private Vector2 _originalPosition, _originalSize;
    private Counter? _counter;
    private int _current, _required = 1;

    public string Text { get; private set; } = "";

    public static string Count(int current, int required) =>
        $"{DunmereTextFormat.FormatWholeNumber(current)} / {DunmereTextFormat.FormatWholeNumber(required)}";

    /// <summary>
    /// Numbers out of range are raised, so Show(-1, 0) gives "0 / 1".
    /// </summary>
    public void Show(int current, int required)
    {
        (_current, _required) = (Math.Max(0, current), Math.Max(1, required));
        if (_counter is null)
        {
            _counter = new Counter(_icon);
            Object.Children.Add(new SceneObject("Rebirth Counter") { Components = { _counter } });
        }
        // Must come before Refresh, which does nothing for an inactive counter.
        _counter.Object.Active = true;
        Refresh();
    }

    public void Hide()
    {
        // Without a counter nothing was ever moved, so there is nothing to restore.
        if (_counter is null) return;
        _counter.Object.Active = false;
        (Object.Position, _icon.Size) = (_originalPosition, _originalSize);
    }

    protected override void OnCreated()
    {
        _icon = Get<HealthBarIcon>()!;
        (_originalPosition, _originalSize) = (Object.Position, _icon.Size);
    }

    protected override void OnEnabled()
    {
        DunmereLanguagePresentation.LanguageChanged += Refresh;
        // Catches up with a language change missed while disabled.
        Refresh();
    }

    protected override void OnDisabled() => DunmereLanguagePresentation.LanguageChanged -= Refresh;

    /// <summary>Icon and counter stay centred together where the icon was.</summary>
    private void Refresh()
    {
        if (_counter is not { Object.Active: true }) return;
        Text = Count(_current, _required);
        var width = (_counter.Write(Text) + 4) * Scale;
        _icon.Size = new Vector2(0.8f);
        _counter.Object.Position = new Vector2(0.52f, 0);
        // Starts from the stored position, or each refresh would push the icon farther left. A
        // text 96 wide gives a width of 2 and a shift of 1.06.
        Object.Position = _originalPosition - new Vector2((width + Gap) / 2, 0);
    }

    /// <summary>A text in the world that comes and goes with the health bar.</summary>
    private sealed class Counter : Renderer
    {
        private static readonly TextLook Look = new() { Size = new TextSize(36, IsOutlined: true) };

        private readonly HealthBarIcon _icon;
        private Art? _text;

        public Counter(HealthBarIcon icon)
        {
            _icon = icon;
            (Layer, Order) = (icon.Layer, icon.Order);
        }

        public float Write(string text)
        {
            using var block = new TextBlock(text, Look);
            _text = Art.Draw(SKRect.Create(0, -block.Height / 2, block.Width, block.Height), 8,
                canvas => block.Draw(canvas, 0, -block.Height / 2));
            return block.Width;
        }

        protected override void Draw(SKCanvas canvas, SKPaint? paint)
        {
            // The counter is an object of its own, so it asks the icon at each drawing whether to
            // appear.
            if (_icon.IsShown) _text?.Show(canvas, paint: paint);
        }
    }
}
