namespace Dunmere;

/// <summary>What becomes of the princess when the hero has come to her.</summary>
public partial class PrincessState : Component
{
    public Animator? princess;
}
