namespace Dunmere;

/// <summary>The screens of one feature. Every class of the game that has this interface is asked when the main scene is built.</summary>
public interface IScreenSet
{
    /// <summary>Puts each screen on its layer, and hands it to the manager where others reach it by name.</summary>
    void AddTo(ScreenStack screens, MenuManager menus);
}
