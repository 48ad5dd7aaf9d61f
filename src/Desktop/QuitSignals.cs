using System.Runtime.InteropServices;

namespace Dunmere.Desktop;

/// <summary>Until it is disposed, a signal that would end the program on the spot asks it to quit, as closing its window does.</summary>
internal sealed class QuitSignals : IDisposable
{
    private readonly PosixSignalRegistration[] _registrations = Array.ConvertAll(
        [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP], signal => PosixSignalRegistration.Create(signal, AskToQuit));

    public void Dispose() => Array.ForEach(_registrations, registration => registration.Dispose());

    private static void AskToQuit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        AppState.RequestQuit();
    }
}
