using System.Collections;

namespace Dunmere;

public static partial class EquipmentArtRuntime
{
    private static readonly Dictionary<EquipmentArtScope, ScopedArtRequest> Requests = [];

    /// <summary>The look and icon of a cosmetic item, for the window that shows it.</summary>
    public static ScopedArtRequest BeginGlamourPopup(string? itemId) =>
        BeginScopedRequest(EquipmentArtScope.GlamourPopup,
            FindGlamourByItemId(itemId) is { } e ? [e.iconAtlasAddress, e.visualAtlasAddress] : []);

    /// <summary>Looks and icons of what the forge has made and of what it is compared with.</summary>
    public static ScopedArtRequest BeginGamblerResult(IEnumerable<LootItemData?>? items) =>
        BeginScopedRequest(EquipmentArtScope.GamblerResult,
            (items ?? []).Select(FindForItem).SelectMany(e => new[] { e?.iconAtlasAddress, e?.visualAtlasAddress }));

    /// <summary>The icons of gear on offer.</summary>
    public static ScopedArtRequest BeginDirectGearShop(IEnumerable<LootItemData?>? offers) =>
        BeginScopedRequest(EquipmentArtScope.DirectGearShop, (offers ?? []).Select(offer => FindForItem(offer)?.iconAtlasAddress));

    private static ScopedArtRequest BeginScopedRequest(EquipmentArtScope scope, IEnumerable<string?> addresses)
    {
        Requests.GetValueOrDefault(scope)?.Dispose();
        return Requests[scope] = new ScopedArtRequest(scope, AdvanceScopeRevision(scope), Wanted(addresses));
    }

    /// <summary>
    /// Art that a screen asks for. The screen yields the request like a routine, uses the art when the request is current
    /// and has succeeded, and disposes it. The scope keeps the art until its next request, or until it is released.
    /// </summary>
    public sealed class ScopedArtRequest : IOwnedRoutine, IDisposable
    {
        private readonly HashSet<string> _acquired = new(StringComparer.Ordinal);
        private readonly Stack<IEnumerator> _routines = new();
        private readonly EquipmentArtScope _scope;
        private readonly int _revision;
        private bool _isDisposed;

        internal ScopedArtRequest(EquipmentArtScope scope, int revision, string[] wanted)
        {
            (_scope, _revision) = (scope, revision);
            _routines.Push(LoadWanted(wanted));
        }

        public bool Succeeded { get; private set; }

        /// <summary>Nobody has asked for something else in the meantime.</summary>
        public bool IsCurrent => !_isDisposed && Requests.GetValueOrDefault(_scope) == this && _revision == GetScopeRevision(_scope);

        public object? Current { get; private set; }

        /// <summary>Loads on. It steps its routines itself, so that disposing the request ends them at once.</summary>
        public bool MoveNext()
        {
            while (IsCurrent && _routines.TryPeek(out var top))
            {
                var goesOn = Step(top);
                if (_isDisposed) End(top);
                else if (!goesOn) End(_routines.Pop());
                else if (top.Current is IEnumerator inner) _routines.Push(inner);
                else
                {
                    Current = top.Current;
                    return true;
                }
            }
            Current = null;
            if (!IsCurrent) Dispose();
            return false;
        }

        public void Reset() => throw new NotSupportedException("A request for art runs once.");

        public void Dispose()
        {
            if (_isDisposed) return;
            _isDisposed = true;
            while (_routines.TryPop(out var routine)) End(routine);
            ReleaseAcquired();
            if (Requests.GetValueOrDefault(_scope) == this) Requests.Remove(_scope);
        }

        private bool Step(IEnumerator routine)
        {
            try
            {
                return routine.MoveNext();
            }
            catch
            {
                Dispose();
                throw;
            }
        }

        private IEnumerator LoadWanted(string[] wanted)
        {
            var publishes = _scope is not (EquipmentArtScope.DirectGearShop or EquipmentArtScope.GamblerResult);
            if (publishes) LastError = null;
            var primed = PrimeAtlasHandles(wanted);
            try
            {
                foreach (var address in wanted)
                {
                    yield return AcquireAddress(_acquired, address, () => IsCurrent, publishes);
                    if (!IsCurrent || !_acquired.Contains(address)) yield break;
                }
                HandOver(wanted);
                Succeeded = true;
            }
            finally
            {
                ReleaseAcquired();
                ReleaseUnclaimedPrimed(primed);
            }
        }

        /// <summary>From now on the scope holds what was loaded, and nothing else.</summary>
        private void HandOver(string[] wanted)
        {
            var held = AddressesOf(_scope);
            foreach (var address in _acquired.ToArray())
                if (held.Add(address)) _acquired.Remove(address);
            foreach (var address in held.Except(wanted).ToArray()) ReleaseAddress(held, address);
        }

        private void ReleaseAcquired()
        {
            foreach (var address in _acquired.ToArray()) ReleaseAddress(_acquired, address);
        }

        private static void End(IEnumerator routine) => (routine as IDisposable)?.Dispose();
    }
}
