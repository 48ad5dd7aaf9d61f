/*
 * Renders one note of a layer into a mix. Play calls Render for each unison voice, and Render
 * fills a rented buffer block by block: Tone writes the raw wave, filters and drive colour it, and
 * a loudness ramp shapes it. What must carry over between blocks lies in Tone, Mode and
 * FilterState, which belong to one voice of one note, so blocks have to be rendered in order. The
 * layer itself is only read meanwhile.
 */
namespace Engine;

public sealed partial class ToneLayer
{
    private const int Rate = SoundData.Rate;

    /// <summary>Loudness, pitch and filters move in steps of this many samples.</summary>
    private const int Block = 32;

    /// <summary>Plays one note into a mix, from <paramref name="start"/> seconds on. Equal seeds sound alike.</summary>
    internal void Play(MixChannel mix, float start, float frequency, float gate, float velocity, float loudness, uint seed, float pitch = 1)
    {
        // The voices draw from this one generator in turn, so they differ from each other. Another
        // number or order of draws changes how a seed sounds.
        var dice = new Noise(seed);
        for (var voice = 0; voice < _voices; voice++)
        {
            // Three voices lie at -1, 0 and 1. With a spread of 12 the outer ones are 12 cents
            // off, a factor of about 1.007.
            var side = _voices == 1 ? 0 : voice * 2f / (_voices - 1) - 1;
            var detune = MathF.Pow(2, side * _spread / 1200);
            var samples = Render(frequency, detune * pitch, gate, velocity, ref dice, out var length);
            var level = loudness * _level * MathF.Pow(velocity, 1.3f) / MathF.Sqrt(_voices);
            mix.Add(samples.AsSpan(0, length), start + _delay, level, _pan + side * 0.6f);
            // The buffer can go back only after Add, which has summed the samples into the mix by
            // then.
            System.Buffers.ArrayPool<float>.Shared.Return(samples);
        }
    }

    private float[] Render(float note, float pitch, float gate, float velocity, ref Noise dice, out int length)
    {
        // A pitch setting replaces the note. The ring time follows this first frequency: 330 Hz
        // keeps the set decay, 1320 Hz halves it.
        var start = (_pitch?.From ?? note) * _ratio * pitch;
        // Small things ring shorter than large ones.
        var decay = RingsItself ? _decay * Math.Clamp(MathF.Sqrt(330 / start), 0.4f, 1.6f) : _decay;
        // A sustained note that is never let go would have no end, so it is released after attack,
        // hold and decay.
        if (float.IsInfinity(gate) && _sustain > 0) gate = _attack + _hold + decay;
        var seconds = Length(gate, decay);
        // Whole blocks, at least one, so that each slice below is full. The rented array may be
        // longer and hold old samples, so Fill must overwrite every sample it is given.
        length = Math.Max((int)(seconds * Rate) / Block, 1) * Block;
        var samples = System.Buffers.ArrayPool<float>.Shared.Rent(length);

        var tone = new Tone(this, start, decay, velocity, ref dice);
        Span<FilterState> filters = stackalloc FilterState[_filters.Count];
        var before = 0f;
        for (var at = 0; at < length; at += Block)
        {
            var time = (float)at / Rate;
            var block = samples.AsSpan(at, Block);
            var shift = _bend.At(time, decay);
            if (_vibrato > 0)
                shift += _vibrato * Math.Clamp((time - _vibratoDelay) * 4, 0, 1) * Waves.Sine(time * _vibratoRate);
            var frequency = (_pitch?.At(time, decay) ?? note) * _ratio * pitch * (shift == 0 ? 1 : MathF.Pow(2, shift / 12));
            tone.Fill(block, frequency, time);

            for (var i = 0; i < filters.Length; i++)
            {
                var filter = _filters[i];
                var edge = filter.Edge.At(time, decay) * (filter.FollowsNote ? note : 1);
                // A softer note is a duller one.
                if (filter.Kind == 'l') edge *= 0.45f + 0.55f * velocity;
                filters[i].Run(block, filter.Kind, edge, filter.Resonance);
            }
            if (_drive > 0)
                foreach (ref var x in block) x = MathF.Tanh(x * (1 + _drive)) / MathF.Sqrt(1 + _drive);

            // The loudness is worked out for the block's end and reached in even steps. The last
            // block aims at 0, so the note doesn't end in a click.
            var next = at + Block >= length ? 0 : Loudness((float)(at + Block) / Rate, gate, decay);
            if (_tremolo > 0) next *= 1 - _tremolo * (0.5f + 0.5f * Waves.Sine(time * _tremoloRate));
            var step = (next - before) / Block;
            for (var i = 0; i < Block; i++) block[i] *= before += step;
            before = next;
        }
        return samples;
    }

    /// <summary>The running wave of one note.</summary>
    private struct Tone
    {
        private readonly ToneLayer _layer;
        private readonly float[] _string = [];
        private readonly float _keep, _blend;
        private readonly Mode[] _modes = [];
        private readonly float _decay;
        private Noise _noise;
        private float _phase, _otherPhase, _last;
        private float _part;
        private int _place;

        public Tone(ToneLayer layer, float frequency, float decay, float velocity, ref Noise dice)
        {
            _layer = layer;
            _decay = decay;
            _noise = new Noise((uint)(dice.Next() * int.MaxValue));
            if (layer._voices > 1) _phase = 0.5f + 0.5f * dice.Next();
            // Higher modes die sooner and start softer: with bright 0.5 and velocity 1, the levels
            // are 1, 0.5, 0.25 and so on.
            if (layer._wave == Wave.Struck)
                _modes = [.. layer._modes.Select((ratio, i) => new Mode(frequency * ratio, decay / MathF.Pow(ratio, 0.8f),
                    MathF.Pow(layer._bright * (0.5f + 0.5f * velocity), i)))];
            if (layer._wave != Wave.Pluck) return;

            // The string starts as noise, the brighter the harder it is plucked, without the tones that have a knot at the finger.
            _blend = 0.5f - 0.45f * layer._bright;
            var turn = Rate / frequency - _blend;
            _string = new float[Math.Max((int)turn, 4)];
            // The loss per turn. After frequency * decay turns, which take decay seconds, a
            // thousandth is left.
            _keep = MathF.Pow(0.001f, 1 / (frequency * decay));
            var softness = 1 - (0.15f + 0.75f * layer._bright) * (0.4f + 0.6f * velocity);
            var x = 0f;
            // The first pass only lets the smoothing settle from 0. The second overwrites its
            // values with new noise.
            for (var pass = 0; pass < 2; pass++)
                foreach (ref var place in _string.AsSpan()) place = x = x * softness + _noise.Next() * (1 - softness);
            // Subtracting the string a fifth further on cancels tones that fit into that distance:
            // of 100 samples, the fifth harmonic has a period of 20 and vanishes. The copy keeps
            // the wrapped reads from meeting changed values.
            var finger = _string.Length / 5;
            var plain = (float[])_string.Clone();
            var mean = 0f;
            for (var i = 0; i < plain.Length; i++) mean += _string[i] = plain[i] - plain[(i + finger) % plain.Length];
            mean /= plain.Length;
            var power = 0f;
            foreach (ref var place in _string.AsSpan()) power += (place -= mean) * place;
            var level = 0.5f / MathF.Sqrt(power / plain.Length + 1e-9f);
            foreach (ref var place in _string.AsSpan()) place *= level;
        }

        public void Fill(Span<float> block, float frequency, float time)
        {
            // Below half a turn per sample, the most the rate can carry. One subtraction in Turn
            // is then enough to wrap the phase.
            var step = Math.Min(frequency / Rate, 0.45f);
            switch (_layer._wave)
            {
                case Wave.Noise:
                    foreach (ref var x in block) x = _noise.Next();
                    return;
                case Wave.Struck:
                    block.Clear();
                    foreach (ref var mode in _modes.AsSpan()) mode.Add(block);
                    return;
                case Wave.Pluck:
                    Pluck(block, frequency);
                    return;
            }

            // The block holds phases after this, and the loops below turn them into samples in
            // place.
            Turn(block, step, time);
            switch (_layer._wave)
            {
                case Wave.Sine:
                    foreach (ref var x in block) x = Waves.Sine(x);
                    return;
                case Wave.Triangle:
                    foreach (ref var x in block) x = Waves.Triangle(x);
                    return;
                case Wave.Saw:
                    foreach (ref var x in block) x = Waves.Saw(x, step);
                    return;
                default:
                    var width = _layer._width;
                    foreach (ref var x in block) x = Waves.Pulse(x, step, width);
                    return;
            }
        }

        /// <summary>Writes down where in its turn the wave is at each sample.</summary>
        private void Turn(Span<float> block, float step, float time)
        {
            var phase = _phase;
            foreach (ref var x in block)
            {
                x = phase;
                phase += step;
                if (phase >= 1) phase--;
            }
            _phase = phase;
            if (_layer._fmRatio == 0) return;

            var depth = _layer._fmIndex.At(time, _decay) / MathF.Tau;
            var other = _otherPhase;
            foreach (ref var x in block)
            {
                // The offset goes into the written phase only, not into _phase, so the pitch
                // doesn't drift. Floor also brings negative phases back into the turn.
                x += depth * Waves.Sine(other);
                x -= MathF.Floor(x);
                other += step * _layer._fmRatio;
                other -= (int)other;
            }
            _otherPhase = other;
        }

        /// <summary>The string is read at the speed of the wanted pitch, since its own length is a whole number of samples.</summary>
        private void Pluck(Span<float> block, float frequency)
        {
            // If a turn should take 100.5 samples and the blend is 0.275, the string has 100
            // places and a loop of 100.275, so it is read at 0.9978 places per sample.
            var speed = (_string.Length + _blend) * frequency / Rate;
            var turn = _string;
            var last = _last;
            foreach (ref var x in block)
            {
                var next = _place + 1 == turn.Length ? 0 : _place + 1;
                x = turn[_place] + (turn[next] - turn[_place]) * _part;
                // A place is damped once the reading has passed it, which may be none, one or
                // several per sample. The neighbour in the mix is the value before damping, hence
                // last = fresh.
                for (_part += speed; _part >= 1; _part--)
                {
                    var fresh = turn[_place];
                    turn[_place] = _keep * (fresh + (last - fresh) * _blend);
                    last = fresh;
                    if (++_place == turn.Length) _place = 0;
                }
            }
            _last = last;
        }
    }

    /// <summary>One ringing part of a struck body: a sine that dies away.</summary>
    private struct Mode
    {
        private readonly float _a, _b;
        private float _last, _beforeLast;

        public Mode(float frequency, float decay, float level)
        {
            // Too high for the rate: the factors stay 0 and the mode is silent.
            if (frequency > Rate * 0.4f) return;
            var turn = MathF.Tau * frequency / Rate;
            var keep = MathF.Exp(-6.9f / (decay * Rate));
            _a = 2 * keep * MathF.Cos(turn);
            _b = -keep * keep;
            _last = 0;
            // Chosen so that the first value is level * sin(turn) and the next keep * level *
            // sin(2 * turn): a sine that sets out from 0, without a jump.
            _beforeLast = -level * MathF.Sin(turn) / (keep * keep);
        }

        public void Add(Span<float> block)
        {
            float last = _last, beforeLast = _beforeLast;
            foreach (ref var x in block)
            {
                var value = _a * last + _b * beforeLast;
                beforeLast = last;
                last = value;
                x += value;
            }
            (_last, _beforeLast) = (last, beforeLast);
        }
    }

    private struct FilterState
    {
        private float _first, _second;

        public void Run(Span<float> block, char kind, float edge, float resonance)
        {
            // The tangent runs to infinity at half the rate, so the edge is held below that. It
            // also matches the digital edge to the wanted frequency.
            var g = MathF.Tan(MathF.PI * Math.Clamp(edge, 20, Rate * 0.45f) / Rate);
            // The damping: resonance 0.3 gives 1.4, and the limit of 0.98 gives 0.04. At 0 the
            // filter would ring on without end.
            var k = 2 - 2 * resonance;
            var a = 1 / (1 + g * (g + k));
            float first = _first, second = _second;
            // What comes out is a sum of the three bands, so that one loop serves every kind.
            var (all, bands, lows) = kind switch { 'l' => (0f, 0f, 1f), 'b' => (0f, k, 0f), _ => (1f, -k, -1f) };
            foreach (ref var x in block)
            {
                var band = a * (first + g * (x - second));
                var low = second + g * band;
                first = 2 * band - first;
                second = 2 * low - second;
                x = all * x + bands * band + lows * low;
            }
            (_first, _second) = (first, second);
        }
    }
}
