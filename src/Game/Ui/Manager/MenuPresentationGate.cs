namespace Dunmere;

/// <summary>
/// Decides which of the popups that are due on a return to the hub may show: each reserves a place, and only the best
/// reservation may present, while no other screen is in the way.
/// </summary>
public static class MenuPresentationGate
{
    /// <summary>The lower one wins.</summary>
    public enum Priority { SystemRequired = 0, Reward = 100, FeatureUnlock = 200, BackgroundOffer = 300 }

    private static readonly Dictionary<long, Reservation> ActiveReservations = [];
    private static long _nextReservationId = 1;
    private static long _nextSequence = 1;

    public static bool HasActiveReservations => ActiveReservations.Count > 0;
    public static bool IsBlocked => HasActiveReservations || IsBlockingSurfaceShowing;

    /// <summary>A screen, a popup or the cover is in front of the hub.</summary>
    public static bool IsBlockingSurfaceShowing => MenuManager.instance.Alive()?.IsBlockingSurfaceShowing ?? false;

    /// <summary>Holds a place until the reservation is disposed. The owner is a name for diagnostics.</summary>
    public static Reservation Reserve(string? owner, Priority priority)
    {
        var reservation = new Reservation(_nextReservationId++, _nextSequence++, priority,
            string.IsNullOrWhiteSpace(owner) ? "unknown" : owner);
        return ActiveReservations[reservation.Id] = reservation;
    }

    public static bool IsRegistered(Reservation? reservation) =>
        reservation is { IsActive: true } && ActiveReservations.GetValueOrDefault(reservation.Id) == reservation;

    public static bool CanPresent(Reservation? reservation)
    {
        if (!IsRegistered(reservation) || IsBlockingSurfaceShowing) return false;
        foreach (var other in ActiveReservations.Values)
            if (other.IsAheadOf(reservation!)) return false;
        return true;
    }

    public static bool MustDeferFeatureUnlockForCurrentReturn(Reservation? reservation) => !CanPresent(reservation);

    public static void Release(long id) => ActiveReservations.Remove(id);

    /// <summary>Forgets everything. Runs once before the first scene.</summary>
    public static void ResetRuntimeState()
    {
        foreach (var reservation in ActiveReservations.Values) reservation.Invalidate();
        ActiveReservations.Clear();
        _nextReservationId = _nextSequence = 1;
    }

    /// <summary>A place in the queue.</summary>
    public sealed class Reservation(long id, long sequence, Priority priority, string owner) : IDisposable
    {
        public long Id { get; } = id;
        public long Sequence { get; } = sequence;
        public Priority ReservationPriority { get; } = priority;
        public string Owner { get; } = owner;
        public bool IsActive { get; private set; } = true;

        public void Dispose()
        {
            if (!IsActive) return;
            IsActive = false;
            Release(Id);
        }

        internal void Invalidate() => IsActive = false;

        internal bool IsAheadOf(Reservation other) =>
            ReservationPriority != other.ReservationPriority ? ReservationPriority < other.ReservationPriority : Sequence < other.Sequence;
    }
}
