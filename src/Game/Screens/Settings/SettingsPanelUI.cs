/*
 * Builds the settings page and sets up a small scene of clouds, an island and three figures to go
 * with it. The rows belong to the frame that Build returns, while the scene is made anew in
 * OnShown and destroyed in OnHidden.
 */
using Scurry.Engine;
using Scurry.Game.Analytics;
using Scurry.Game.App;
using Scurry.Game.Gameplay;

namespace Scurry.Game.Screens;

/// The menu's page with the settings.
public sealed class SettingsPanelUI : PanelBase
{
    /// <summary>
    /// Null until the page is first shown; afterwards it keeps pointing at the last stage, even a
    /// destroyed one.
    /// </summary>
    private Stage? _stage;

    protected override UiElement Build()
    {
        Panel[] rows =
        [
            .. SettingRow.All,
            new DoorRow("shield", "Privacy", Rarodo.ShowSettingsView),
            new DoorRow("refresh", "My purchases", ServiceLocator.IAPManager.RestorePurchases),
            DoorRow.Help,
        ];
        // The height follows the number of rows, since a machine that can't vibrate has one less:
        // five rows give 226 + 870 = 1096, four give 922.
        return new PopupFrame("Settings")
        {
            Height = 226 + 174 * rows.Length,
            Offset = new(0, -250),
            Children = { new Column { Anchor = Anchor.Top, Offset = new(0, 150), Children = { rows } } },
        };
    }

    protected override void OnShown()
    {
        _stage = BuildStage();
        _stage.Object.Parent = GameLoop.Current.Scenes.Active;
        base.OnShown();
    }

    protected override void OnHidden()
    {
        // The stage lives in the active scene and may have gone before the page is hidden, so its
        // existence is asked first.
        if (_stage is { Exists: true })
            _stage.Object.Destroy();

        base.OnHidden();
    }

    private static Stage BuildStage()
    {
        var stage = new Stage(pixelsPerUnit: 190);
        stage.PutCloud(60, 300, 0.8f);
        stage.PutCloud(1010, 420, 0.7f);
        stage.PutCloud(90, 1180, 0.75f);
        stage.PutCloud(1010, 1300, 0.7f);
        stage.PutIsland(540, 1440, 0.6f);
        stage.PutFigure(ColorType.Pink, stage.At(400, 1415, 0.7f * IslandShapes.Top), 0.56f, facing: 160);
        stage.PutFigure(ColorType.LightBlue, stage.At(470, 1515, 0.7f * IslandShapes.Top), 0.56f, facing: 175);
        stage.PutFigure(ColorType.Green, stage.At(688, 1415, 0.7f * IslandShapes.Top), 0.56f, facing: 200);
        return stage;
    }
}
