/*
 * Holds an offer's layout as read from JSON: the size of a container and an array of components
 * with place, size, and optional picture, text and style. Json.NET fills the fields by name, so
 * renaming one changes the key it is read from. Both colours go through ColorConverter, which
 * turns unreadable input into black instead of throwing, so one bad colour does not cost the whole
 * offer.
 */
using Newtonsoft.Json;
using Scurry.Engine;

namespace Scurry.Game.App;

#pragma warning disable IDE1006 // The names are the keys on the wire.

/// An offer as the publisher has drawn it: where its pictures and texts lie.
public sealed class OfferUIData
{
    public ContainerData? container;
    public ComponentData[]? components;
}

public sealed class ContainerData
{
    public float width;
    public float height;
}

public sealed class ComponentData
{
    public string? type;
    public string? url;
    public float x;
    public float y;
    public float width;
    public float height;
    public string? characters;
    public string? action;
    public int font_size;
    public string? animation_url;
    public string? font_post_script_name;

    /// <summary>
    /// The converter runs only when the key is there; without it the field stays at the default of
    /// Colour.
    /// </summary>
    [JsonConverter(typeof(ColorConverter))]
    public Colour stroke;
    public float stroke_weight;

    [JsonConverter(typeof(ColorConverter))]
    public Colour fill;
    public float rotation;
    public string? name;
    public string? text_align_horizontal;
    public string? text_align_vertical;
    public float real_w;
    public float real_h;
}

#pragma warning restore IDE1006

/// Reads "ff8000" and "ff800080". What can't be read is black.
public sealed class ColorConverter : JsonConverter<Colour>
{
    public override bool CanWrite => false;

    public override Colour ReadJson(JsonReader reader, Type objectType, Colour existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null)
            return Colour.Black;

        if (reader.TokenType == JsonToken.String && Colour.TryParse((string)reader.Value!, out var colour))
            return colour;

        RarodoLog.LogError("COLOR_CONVERTER", $"Failed to parse color: {reader.Value ?? reader.TokenType}");
        // Moves past the children when the value is an object or an array, so that the next member
        // is read from the right place. On a plain value it does nothing.
        reader.Skip();
        return Colour.Black;
    }

    public override void WriteJson(JsonWriter writer, Colour value, JsonSerializer serializer) => throw new NotSupportedException();
}
