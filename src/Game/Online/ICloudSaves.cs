namespace FiveChairs.Game;

/// <summary>Copies of the saves that are kept elsewhere. Without such a place there are none, and nobody is asked about them.</summary>
public interface ICloudSaves
{
    static ICloudSaves? Current => Scene.Current.Find<ICloudSaves>();

    /// <summary>The question that the player is to answer in <see cref="PanelStates.CloudSave"/>.</summary>
    CloudSaveConflict? CurrentConflict { get; }
}
