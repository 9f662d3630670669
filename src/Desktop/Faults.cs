namespace Scurry.Desktop;

/// Why the game cannot start, in words for the player.
internal abstract class CannotStartException(string message) : Exception(message);

/// No display or no OpenGL: the message tells the player what to install.
internal sealed class NoGraphicsException(string message) : CannotStartException(message);

internal sealed class AlreadyRunningException(string message) : CannotStartException(message);
