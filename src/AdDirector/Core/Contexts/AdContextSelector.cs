namespace AdDirector.Core;

/// <summary>Holds a context for each kind of scene and format, and picks those of the format that is being produced.</summary>
public sealed class AdContextSelector
{
    public AdLayoutFormat currentFormat;
    public ContextSet? menuContexts = new();
    public ContextSet? combatContexts = new();

    public bool TryResolve(AdContextUsage usage, [NotNullWhen(true)] out AdContext? context)
    {
        context = (usage == AdContextUsage.Combat ? combatContexts : menuContexts)?.Resolve(currentFormat);
        return context is not null;
    }

    public sealed class ContextSet
    {
        public AdContext? portrait;
        public AdContext? landscape;
        public AdContext? square;

        public AdContext? Resolve(AdLayoutFormat format) => format switch
        {
            AdLayoutFormat.Landscape16x9 => landscape,
            AdLayoutFormat.Square1x1 => square,
            _ => portrait,
        };
    }
}
