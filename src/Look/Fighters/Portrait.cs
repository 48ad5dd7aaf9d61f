using System.Numerics;

namespace Dunmere;

/// <summary>The face of a figure, as a medal shows it.</summary>
/// <param name="Ground">The colour behind it.</param>
/// <param name="Middle">The point of the drawing in the middle of the medal.</param>
/// <param name="Across">So many pixels of the drawing fill the medal.</param>
/// <param name="Parts">Those of the drawing that are shown, from back to front.</param>
public sealed record Portrait(uint Ground, Vector2 Middle, float Across, params string[] Parts);
