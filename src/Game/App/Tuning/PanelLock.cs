using Scurry.Engine;

namespace Scurry.Game.App;

/// Remote values open the options on everybody's machine: there the panel asks for the password, once. Without one it
/// stays shut.
internal sealed class PanelLock(string? password, Action open) : UiElement
{
    private readonly TextField _field = new("Password") { Width = 640 };

    public bool IsOpen { get; private set; } = Platform.Current.IsDeveloper;

    public void Ask()
    {
        if (string.IsNullOrEmpty(password))
        {
            Log.Info("The developer's panel has no password and stays shut");
            return;
        }

        Active = true;
        UiInput.Current.Focus = _field;
    }

    protected override void OnCreated()
    {
        _field.Submitted += Try;
        Add(new Shade());
        Add(new PopupFrame("Developers", Close) { Size = new(820, 420), Children = { _field } });
    }

    private void Try(string text)
    {
        IsOpen = text == password;
        _field.Text = "";
        if (!IsOpen)
            return;

        Close();
        open();
    }

    private void Close() => Active = false;
}
