namespace Engine;

/// <summary>A group of sounds with a volume and a switch of its own. The master stands above the other three.</summary>
public enum SoundTrack { Master, Music, Effects, Interface }
