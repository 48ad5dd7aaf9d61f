namespace Engine.Tests;

internal static class Findings
{
    extension(Assert)
    {
        /// <summary>Holds when nothing is wrong, and else tells all that is: <c>Assert.Empty</c> cuts each text at 50 characters.</summary>
        public static void None<T>(IEnumerable<T> faults)
        {
            var found = faults.Select(fault => $"{fault}").ToArray();
            if (found.Length > 0) Assert.Fail(string.Join('\n', found));
        }
    }
}
