namespace Dunmere;

// The picture beside his health bar.
public sealed partial class Enemy
{
    public void ApplyHealthBarIcon() { }
}
