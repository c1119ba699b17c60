namespace FiveChairs.Stage;

/// <summary>Something from the content folder that other things refer to by its name.</summary>
public interface INamed
{
    string Name { get; }
}
