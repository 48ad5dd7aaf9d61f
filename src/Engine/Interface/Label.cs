using SkiaSharp;

namespace Engine;

/// <summary>
/// A text. It may hold tags for colour, size, place and icons. One that is too long for its place is written smaller, down
/// to <see cref="MinSize"/>. The pointer goes through it.
/// </summary>
public partial class Label : Widget, ITextTarget
{
    private static readonly TextLook Plain = new();

    private long _number, _written;
    private bool _hasNumber;
    private string _text = "";
    private string? _key;
    private int _version = -1;
    private TextLook _look = Plain;
    private bool _wraps, _isCut;
    private float _minSize = 22;

    private TextBlock? _natural, _fitted;
    private float _naturalFor;
    private SKSize _fittedFor;

    public Label() { }

    /// <summary>Shows the text of a key in the current language.</summary>
    public Label(string key) => Key = key;

    /// <summary>Shows a text that is asked for every frame. It costs nothing while the text stays the same object.</summary>
    public Label(Func<string> text) => Live = text;

    /// <summary>Shows a number that is asked for every frame, written as the current language does.</summary>
    public Label(Func<long> number) => Number = number;

    /// <inheritdoc cref="Label(Func{long})"/>
    public Label(Func<int> number) : this(() => (long)number()) { }

    /// <summary>Asked every frame for the text.</summary>
    public Func<string>? Live { get; set; }

    /// <summary>Asked every frame for a number to write.</summary>
    public Func<long>? Number { get; set; }

    /// <summary>Lets a changed number run to its new value instead of jumping there.</summary>
    public bool CountsUp { get; set; }

    /// <summary>The key whose text is shown, or none for a text that is written as it stands.</summary>
    public string? Key
    {
        get => _key;
        set
        {
            _key = value;
            _version = -1;
            Update();
        }
    }

    /// <summary>The text with its tags. Setting it lets go of the key.</summary>
    public string Text
    {
        get
        {
            Update();
            return _text;
        }
        set
        {
            _key = null;
            Write(value ?? "");
        }
    }

    /// <summary>Everything about the look at once.</summary>
    public TextLook Look
    {
        get => _look;
        set
        {
            if (_look == value) return;
            _look = value;
            Forget();
        }
    }

    public TextSize Size { get => _look.Size; set => Look = _look with { Size = value }; }
    public SKColor Colour { get => _look.Colour; set => Look = _look with { Colour = value }; }
    public Font? Font { get => _look.Font; set => Look = _look with { Font = value }; }

    /// <summary>What the numbers in <c>&lt;sprite=3&gt;</c> mean in this label.</summary>
    public IconSheet Icons { get => _look.Icons; set => Look = _look with { Icons = value }; }

    /// <summary>Where the text stands in its place, and shorter lines under the widest.</summary>
    public Align Align { get => _look.Align; set => Look = _look with { Align = value }; }

    /// <summary>Breaks lines that are wider than the place.</summary>
    public bool Wraps { get => _wraps; set { SetContent(ref _wraps, value); Forget(); } }

    /// <summary>Ends a text with an ellipsis that is too long even at the smallest size.</summary>
    public bool IsCut { get => _isCut; set { SetContent(ref _isCut, value); Forget(); } }

    /// <summary>The smallest size to which a text shrinks that does not fit.</summary>
    public float MinSize { get => _minSize; set { SetContent(ref _minSize, value); Forget(); } }

    /// <summary>The size at which the text stands now.</summary>
    public float FittedSize => Fitted().Look.Size.Pixels;

    /// <summary>False for a text that runs out of its place even in the smallest size.</summary>
    public bool Fits => Fitted().Width <= Inside.Width + 1.5f && (!_wraps || Fitted().Height <= Inside.Height + 1.5f);

    /// <summary>Set by the widget around it: shown pale and without outline.</summary>
    internal bool IsDimmed { get; set; }

    protected override void OnRefresh()
    {
        Update();
        if (Live is not null) Write(Live());
        if (Number is null) return;
        var number = Number();
        if (_hasNumber && number == _number) return;
        if (_hasNumber && CountsUp) CountTo(number);
        else WriteNumber(number);
        (_hasNumber, _number) = (true, number);
    }

    protected override SKSize OnMeasure(float availableWidth)
    {
        Update();
        var block = Natural(_wraps ? availableWidth - Padding.Width : float.PositiveInfinity);
        return new SKSize(MathF.Ceiling(block.Width) + Padding.Width, block.Height + Padding.Height);
    }

    protected override void OnDraw(SKCanvas canvas)
    {
        if (_text.Length == 0) return;
        var block = Fitted();
        var inside = Inside;
        var x = Align switch { Align.Center => inside.MidX - block.Width / 2, Align.End => inside.Right - block.Width, _ => inside.Left };
        block.Draw(canvas, x, inside.MidY - block.Height / 2, Shown, IsDimmed ? Palette.DisabledText : null);
    }

    /// <summary>The text in its wanted size, in lines no longer than a width.</summary>
    private TextBlock Natural(float width)
    {
        if (_natural is not null && _naturalFor == width) return _natural;
        if (_natural != _fitted) _natural?.Dispose();
        _naturalFor = width;
        return _natural = new TextBlock(_text, _look, width, _wraps);
    }

    /// <summary>The text as it fits into its place.</summary>
    private TextBlock Fitted()
    {
        var place = Inside.Size;
        if (_fitted is not null && _fittedFor == place) return _fitted;
        if (_fitted != _natural) _fitted?.Dispose();
        _fittedFor = place;
        var width = _wraps ? place.Width : float.PositiveInfinity;
        var block = Natural(width);
        var size = _look.Size.Pixels;
        // Half a pixel of a rounded place is no reason to write smaller.
        while (size > _minSize && (block.Width > place.Width + 1 || _wraps && block.Height > place.Height + 1))
        {
            size = Math.Max(_minSize, MathF.Floor(_wraps ? size - 1 : size * place.Width / block.Width));
            block = Again(block, _look with { Size = _look.Size with { Pixels = size } });
        }
        if (_isCut && block.Width > place.Width + 1) block = Again(block, block.Look, isCut: true);
        return _fitted = block;

        TextBlock Again(TextBlock old, TextLook look, bool isCut = false)
        {
            if (old != _natural) old.Dispose();
            return new TextBlock(_text, look, isCut ? place.Width : width, _wraps, isCut);
        }
    }

    /// <summary>Takes the text again when the language or the fonts have changed.</summary>
    private void Update()
    {
        if (_version == Texts.Version) return;
        _version = Texts.Version;
        if (_key is not null) _text = Texts.Translate(_key);
        else if (_hasNumber) _text = Texts.WriteNumber(_written);
        Forget();
    }

    private void CountTo(long number)
    {
        var from = _written;
        Tween.Run(this, 0.4f, t => WriteNumber(from + (long)((number - from) * (double)t)), TweenChannel.Number);
    }

    private void WriteNumber(long number)
    {
        if (_hasNumber && number == _written) return;
        _written = number;
        Write(Texts.WriteNumber(number));
    }

    private void Write(string text)
    {
        if (ReferenceEquals(text, _text) || text == _text) return;
        _text = text;
        Forget();
    }

    private void Forget()
    {
        if (_fitted != _natural) _fitted?.Dispose();
        _natural?.Dispose();
        _fitted = _natural = null;
        InvalidateLayout();
    }
}
