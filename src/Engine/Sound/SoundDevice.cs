using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The machine's sound output. SDL asks for samples on a thread of its own whenever it runs short.</summary>
internal static unsafe class SoundDevice
{
    private const int Channels = 2;
    private static readonly float[] Buffer = new float[8192 * Channels];
    private static SDL_AudioStream* _stream;

    public static bool Open()
    {
        if (_stream is not null) return true;
        Alsa.Hush();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Channels, freq = SoundData.Rate };
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
            if (_stream is not null && SDL_ResumeAudioStreamDevice(_stream)) return true;
            Log.Info($"The game runs without sound: {SDL_GetError()}");
            Close();
            return false;
        }
        Log.Info($"The game runs without sound: {SDL_GetError()}");
        return false;
    }

    public static void Close()
    {
        if (_stream is null) return;
        SDL_DestroyAudioStream(_stream);
        _stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint user, SDL_AudioStream* stream, int needed, int total)
    {
        while (needed > 0)
        {
            var part = Buffer.AsSpan(0, Math.Min(needed / sizeof(float), Buffer.Length) & ~1);
            if (part.Length == 0) return;
            // A game that waits is silent and goes on where it was.
            if (AppState.IsPaused || AppState.StandsStill) part.Clear();
            else SoundManager.Mix(part);
            fixed (float* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
            needed -= part.Length * sizeof(float);
        }
    }
}
