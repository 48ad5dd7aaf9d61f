namespace Dunmere;

/// <summary>What ground is made of: how it looks and how steps sound on it.</summary>
public enum GroundMaterial { Grass, Wood, Stone }

/// <summary>Land reaches down out of the picture; a platform is as thick as told and may be jumped through from below.</summary>
public enum GroundForm { Land, Bridge, Platform, Tower, Drawbridge }

/// <summary>A flat piece of ground.</summary>
public sealed class StageGround
{
    public float left, right, top;

    /// <summary>How far it reaches down from its top; land needs no number.</summary>
    public float thick = 0.6f;

    public GroundMaterial material;
    public GroundForm form;

    /// <summary>Flickers and is gone a moment after the hero has stepped on it. There must be ground below.</summary>
    public bool vanishes;

    /// <summary>For a drawbridge: the name of the enemy who holds it up.</summary>
    public string heldBy = "";
}
