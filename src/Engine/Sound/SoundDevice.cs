/*
 * Plays what SoundManager.Mix produces through a single SDL stream of 32-bit float stereo. Open
 * starts the stream with Fill as its callback; from then on SDL calls Fill on its own thread,
 * which mixes into the one shared Buffer and hands the samples over, until Close destroys the
 * stream.
 */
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
    /// <summary>
    /// What Fill last handed over; a change against it marks the part to fade.
    /// </summary>
    private static bool _isSilent;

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
            // Whole stereo frames only: 4100 wanted bytes make 1025 samples, rounded down to 1024,
            // and the 4 bytes left over end the loop.
            var part = Buffer.AsSpan(0, Math.Min(needed / sizeof(float), Buffer.Length) & ~1);
            if (part.Length == 0) return;
            // A game that waits is silent and goes on where it was.
            var isSilent = AppState.IsPaused || AppState.StandsStill;
            // The first part of a pause is still mixed, so that there is something to fade out.
            // After it Mix isn't called, and the voices stay where they are.
            if (isSilent && _isSilent) part.Clear();
            else SoundManager.Mix(part);
            if (isSilent != _isSilent) Fade(part, isOut: isSilent);
            _isSilent = isSilent;
            fixed (float* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(float));
            needed -= part.Length * sizeof(float);
        }
    }

    /// <summary>Music that is cut off, or begins in its middle, would click.</summary>
    private static void Fade(Span<float> stereo, bool isOut)
    {
        // Four samples are scaled by 1, .75, .5, .25 on the way out and by 0, .25, .5, .75 on the
        // way in.
        for (var i = 0; i < stereo.Length; i++) stereo[i] *= (isOut ? stereo.Length - i : i) / (float)stereo.Length;
    }
}
