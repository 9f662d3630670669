using System.Numerics;
using Scurry.Engine;

namespace Scurry.Desktop.Board;

/// One of the ways in which little people are painted: what they do, where they look, how far they are with it.
internal readonly record struct FigurePose(Pose Pose, int Direction, int Step, int Tilt)
{
    private const int Directions = 72;

    /// In a crowd nobody notices that people turn by a third of a quarter at once.
    private const int CrowdTurn = 3;
    private const int MostLookedAtClosely = 8;

    /// Steps of a somersault; 0 stands upright.
    private const int Tilts = 24;

    private static readonly int[] _steps = [8, 8, 1, 4, 1];

    /// What can stand in for it, as it is one movement with it.
    public IEnumerable<FigurePose> WholeMovement
    {
        get
        {
            for (int step = 0; step < _steps[(int)Pose]; step++)
                yield return this with { Step = step };
        }
    }

    /// Blurred as shadows are, a few serve.
    public FigurePose ForShadow => this with
    {
        Direction = Nearest(Direction, 9) % Directions,
        Step = Pose == Pose.Run ? (Step & 4) + 2 : 0,
        Tilt = 0,
    };

    public static FigurePose Of(Figure figure)
    {
        var rotation = figure.Object.Rotation;
        Vector3 right = Vector3.Transform(Vector3.UnitX, rotation), up = Vector3.Transform(Vector3.UnitY, rotation);
        float angle = MathF.Atan2(-right.Z, right.X);
        float tilt = MathF.Atan2(up.X * MathF.Sin(angle) + up.Z * MathF.Cos(angle), up.Y);
        int direction = Nearest((angle / MathF.Tau + figure.Glance / 360) * Directions, Shown<Figure>.All.Count > MostLookedAtClosely ? CrowdTurn : 1);
        int steps = _steps[(int)figure.Pose];
        return new FigurePose(
            figure.Pose,
            (direction + 2 * Directions) % Directions,
            Math.Clamp((int)(figure.Phase * steps), 0, steps - 1),
            (Nearest(tilt / MathF.Tau * Tilts, 1) + Tilts) % Tilts);
    }

    public ModelInstance ToInstance()
    {
        float wave = Step * MathF.Tau / _steps[(int)Pose];
        float swing = 0, arms = 0, roll = 0, squash = 0, height = 0;
        var lean = Matrix4x4.Identity;
        switch (Pose)
        {
            case Pose.Idle:
                squash = MathF.Sin(wave) * 0.04f;
                roll = MathF.Sin(wave + 1) * 0.05f;
                break;
            case Pose.Run:
                swing = MathF.Sin(wave) * 0.9f;
                height = MathF.Abs(MathF.Cos(wave)) * 0.07f;
                lean = Matrix4x4.CreateRotationX(0.3f);
                break;
            case Pose.Jump:
                (swing, arms) = (0.35f, 2.5f);
                break;
            case Pose.Fall:
                (swing, arms) = (MathF.Sin(wave) * 0.6f, 2.8f);
                break;
            case Pose.Dead:
                // On its back, its middle where it stood, and its face still seen.
                arms = 1.4f;
                lean = Matrix4x4.CreateRotationX(-1.1f) * Matrix4x4.CreateTranslation(0, 0.15f, 0.5f);
                break;
        }

        var size = new Vector3(1 - squash * 0.6f, 1 + squash, 1 - squash * 0.6f) * FigureShape.Scale;
        var place = Matrix4x4.CreateScale(size)
            * lean
            * Matrix4x4.CreateRotationX(Tilt * MathF.Tau / Tilts)
            * Matrix4x4.CreateRotationY(Direction * MathF.Tau / Directions)
            * Matrix4x4.CreateTranslation(0, height, 0);
        return new ModelInstance(place, Colour.White) { Limbs = new Vector4(swing, arms, roll, 0) };
    }

    private static int Nearest(float value, int step) => (int)MathF.Round(value / step) * step;
}
