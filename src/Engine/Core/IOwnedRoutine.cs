using System.Collections;

namespace Engine;

/// <summary>A routine that holds its result: when it has run to its end, it is left to whoever made it to dispose it.</summary>
public interface IOwnedRoutine : IEnumerator;
