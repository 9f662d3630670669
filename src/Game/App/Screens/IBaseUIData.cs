namespace Scurry.Game.App;

/// What a screen is told when it is opened.
public interface IBaseUIData;

public class BaseUIData : IBaseUIData;
