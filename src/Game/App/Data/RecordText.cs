using System.Collections;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Scurry.Engine;

namespace Scurry.Game.App;

/// Reads saved records. A member that cannot be read costs the player only itself.
internal static class RecordText
{
    private static readonly WithoutGaps _contracts = new();

    /// Null when the text is not whole. Members that do not fit are taken from the state before, if there is one.
    public static RarodoSaveData? Read(string text, Func<string?>? earlier = null)
    {
        if (Parse(text) is not { } saved)
            return null;

        List<string> misfits = [];
        var record = Read<RarodoSaveData>(saved, misfits);
        if (misfits.Count == 0)
            return record;

        Log.Warning($"Parts of the save could not be read and are as they were before: {string.Join(", ", misfits)}");
        var before = earlier?.Invoke() is { } old ? Parse(old) : null;
        foreach (string path in misfits)
        {
            if (before?.SelectToken(path) is { } good)
                saved.SelectToken(path)?.Replace(good);
        }

        return Read<RarodoSaveData>(saved, []);
    }

    public static T Read<T>(JObject saved) where T : class, new()
    {
        List<string> misfits = [];
        var record = Read<T>(saved, misfits);
        if (misfits.Count > 0)
            Log.Warning($"Parts of {typeof(T).Name} could not be read and begin anew: {string.Join(", ", misfits)}");

        return record;
    }

    /// Members that the text lacks keep what a new record has; lists are taken over as a whole.
    private static T Read<T>(JObject saved, List<string> misfits) where T : class, new()
    {
        var serializer = JsonSerializer.Create(new JsonSerializerSettings
        {
            ObjectCreationHandling = ObjectCreationHandling.Replace,
            NullValueHandling = NullValueHandling.Ignore,
            DateParseHandling = DateParseHandling.None,
            ContractResolver = _contracts,
            Error = (_, fault) =>
            {
                misfits.Add(fault.ErrorContext.Path);
                fault.ErrorContext.Handled = true;
            },
        });
        return saved.ToObject<T>(serializer) ?? new T();
    }

    private static JObject? Parse(string text)
    {
        try
        {
            // A text that looks like a date stays that text.
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// A null among things is none of them. Only arrays keep it: there, places count.
    private sealed class WithoutGaps : DefaultContractResolver
    {
        protected override JsonArrayContract CreateArrayContract(Type objectType)
        {
            var contract = base.CreateArrayContract(objectType);
            if (typeof(IList).IsAssignableFrom(objectType) && !objectType.IsArray)
                contract.OnDeserializedCallbacks.Add(static (things, _) => Close((IList)things));

            return contract;
        }

        protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
        {
            var contract = base.CreateDictionaryContract(objectType);
            contract.OnDeserializedCallbacks.Add(static (things, _) => Close((IDictionary)things));
            return contract;
        }

        private static void Close(IList things)
        {
            for (int i = things.Count - 1; i >= 0; i--)
            {
                if (things[i] == null)
                    things.RemoveAt(i);
            }
        }

        private static void Close(IDictionary things)
        {
            foreach (object key in things.Keys.Cast<object>().Where(key => things[key] == null).ToArray())
                things.Remove(key);
        }
    }
}
