using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>Something to see, hear or feel at a place, such as a burst of stars. Changes nothing in the game.</summary>
public abstract class Feedback
{
    /// <summary>A feedback that is off does nothing when it is played.</summary>
    public bool IsOn = true;

    public void Play(Vector2 at, float intensity = 1)
    {
        if (IsOn) Show(at, intensity);
    }

    protected abstract void Show(Vector2 at, float intensity);

    /// <summary>This feedback or the first one of that kind in it.</summary>
    public virtual T? Find<T>() where T : Feedback => this as T;
}

/// <summary>Several feedbacks that are played together.</summary>
public sealed class Feedbacks : Feedback, IEnumerable<Feedback>
{
    private readonly List<Feedback> _all = [];

    public void Add(Feedback feedback) => _all.Add(feedback);

    protected override void Show(Vector2 at, float intensity)
    {
        foreach (var feedback in _all) feedback.Play(at, intensity);
    }

    public override T? Find<T>() where T : class
    {
        foreach (var feedback in _all)
            if (feedback.Find<T>() is { } found) return found;
        return null;
    }

    public IEnumerator<Feedback> GetEnumerator() => _all.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => _all.GetEnumerator();
}
