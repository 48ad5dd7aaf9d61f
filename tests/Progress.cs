using System.Diagnostics;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Engine.Tests;

/// <summary>
/// Says now and then which tests have begun, the first ones of a project among them. Only whoever asks for such messages hears it,
/// as ./test does. The order is xunit's own: it is asked for one whenever a class begins.
/// </summary>
public sealed class Progress(IMessageSink listener) : ITestCaseOrderer
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(10);
    private static readonly Stopwatch SinceLast = new();

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase
    {
        var ordered = new DefaultTestCaseOrderer(listener).OrderTestCases(cases).ToList();
        if (ordered.Count == 0 || SinceLast.IsRunning && SinceLast.Elapsed < Pause) return ordered;
        SinceLast.Restart();
        listener.OnMessage(new DiagnosticMessage($"Testing {ordered[0].TestMethod.TestClass.Class.Name}."));
        return ordered;
    }
}
