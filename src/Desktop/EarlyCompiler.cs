using System.Reflection;
using System.Runtime.CompilerServices;
using Scurry.Engine;
using Scurry.Game.App;

namespace Scurry.Desktop;

/// Code is compiled when it is first used, which would halt each new page. So it is all compiled up front, beside the game.
internal static class EarlyCompiler
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static void Begin() => new Thread(Run) { IsBackground = true, Priority = ThreadPriority.Lowest }.Start();

    private static void Run()
    {
        Assembly[] parts = [typeof(ScurryGame).Assembly, typeof(GameLoop).Assembly, typeof(EarlyCompiler).Assembly];
        foreach (var type in parts.SelectMany(static part => part.GetTypes()).Where(static type => !type.ContainsGenericParameters))
        {
            foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
            {
                // Those without a body can belong to libraries that other systems lack.
                if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }
}
