/*
 * Turns a JourneySession into bytes and back; JourneyStorage saves the one and loads the other.
 * Encode and Decode follow the same sequence: magic bytes, a version, the header, an optional
 * snapshot, then a count and the events. Nothing in the file names a field, so each Write method
 * and its Read partner must change together, in type and in order. The writer or reader that is
 * handed along carries the position from one helper to the next. Input that is cut short, or
 * announces more than it holds, ends in an exception, which JourneyStorage.Load logs and turns
 * into null.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Text;
using Scurry.Engine;

namespace Scurry.Game.Gameplay.Journey;

/// A recording as bytes. Each field is read in the order in which it is written; numbers begin with their lowest byte.
public static class JourneyBinaryCodec
{
    /// <summary>
    /// Decode only warns when a file has another number, and reads on with the layout below.
    /// </summary>
    public const byte Version = 1;

    /// Time and tag.
    private const int ShortestEvent = 9;

    /// Two lengths.
    private const int ShortestPair = 8;

    /// <summary>
    /// The number of each member stands in the file, from 0 for LevelStart to 8 for
    /// KeepPlayingRejected. A new kind has to go at the end, because one put in between would
    /// change the meaning of recordings already saved.
    /// </summary>
    private enum Tag : byte
    {
        LevelStart,
        LevelEnd,
        TapPortal,
        TapStickman,
        TapEmpty,
        BoosterActivated,
        BoosterCompleted,
        KeepPlayingAccepted,
        KeepPlayingRejected,
    }

    public static ReadOnlySpan<byte> MagicBytes => "QZVK"u8;

    public static uint Magic => BinaryPrimitives.ReadUInt32LittleEndian(MagicBytes);

    /// <summary>
    /// A session without events and snapshot takes 55 bytes: 51 up to and including the snapshot
    /// flag, and 4 for the event count.
    /// </summary>
    public static byte[] Encode(JourneySession session)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(MagicBytes);
        writer.Write(Version);
        writer.Write(session.SchemaVersion);
        writer.Write(ParseGuid(session.SessionId));
        writer.Write(ParseTicks(session.CreatedAtUtc));
        writer.Write(session.DurationMs);
        // Enums are stored as single bytes, so the numbers behind LevelResult, ColorType and
        // BoosterType belong to the format; Win is 1 here.
        writer.Write((byte)session.Result);
        writer.Write(session.MoveCount);
        writer.Write(session.FailCount);
        writer.Write(session.Snapshot != null);
        if (session.Snapshot is { } snapshot)
            WriteSnapshot(writer, snapshot);

        writer.Write(session.Events.Count);
        foreach (var journeyEvent in session.Events)
            WriteEvent(writer, journeyEvent);

        return bytes.ToArray();
    }

    /// Throws when the bytes are no recording, or not a whole one. Never takes more memory than they do, several times over.
    public static JourneySession Decode(byte[] data)
    {
        if (!data.AsSpan().StartsWith(MagicBytes))
            throw new InvalidDataException("[JourneyBinaryCodec] Bad magic.");

        // The stream covers only what follows the magic, so its length and position give LeftIn
        // the right remainder.
        using var reader = new BinaryReader(new MemoryStream(data, MagicBytes.Length, data.Length - MagicBytes.Length));
        byte version = reader.ReadByte();
        if (version != Version)
            Log.Warning($"[JourneyBinaryCodec] Version {version} (reader expects {Version}). Attempting best-effort decode.");

        // Initialisers run from top to bottom, so the order of these lines is the order of the
        // file; moving one would shift the fields after it.
        var session = new JourneySession
        {
            SchemaVersion = reader.ReadInt32(),
            SessionId = new Guid(ReadBytes(reader, 16)).ToString("N"),
            CreatedAtUtc = TicksToIso(reader.ReadInt64()),
            DurationMs = reader.ReadInt64(),
            Result = (LevelResult)reader.ReadByte(),
            MoveCount = reader.ReadInt32(),
            FailCount = reader.ReadInt32(),
            Snapshot = reader.ReadByte() == 1 ? ReadSnapshot(reader) : null,
        };
        // The count is read once, when the loop starts. An event takes at least 9 bytes, so with
        // 20 bytes left a count above 2 is refused.
        for (int left = ReadCount(reader, ShortestEvent); left > 0; left--)
        {
            if (ReadEvent(reader) is { } journeyEvent)
                session.Events.Add(journeyEvent);
        }

        return session;
    }

    private static void WriteSnapshot(BinaryWriter writer, StartSnapshot snapshot)
    {
        writer.Write(snapshot.LevelId);
        writer.Write(snapshot.PlayerLevel);
        writer.Write(snapshot.AlienWinStreak);
        writer.Write(snapshot.WinStreak);
        writer.Write(snapshot.UfoBoosterCount);
        writer.Write(snapshot.RainbowBoosterCount);
        writer.Write(snapshot.ExtraSlotBoosterCount);
        writer.Write(snapshot.LoopLevelId);
        writer.Write(snapshot.LoopId);
        writer.Write(snapshot.LastPlayedUniqueLevel);
        writer.Write(snapshot.IsLooped);
        writer.Write(snapshot.RngSeed);
        writer.Write(ParseTicks(snapshot.CapturedAtUtc));
        // A length of -1 stands for no text. An empty text is written the same way, so it comes
        // back as null.
        if (string.IsNullOrEmpty(snapshot.LevelJsonText))
            writer.Write(-1);
        else
            WriteString(writer, snapshot.LevelJsonText);

        writer.Write(snapshot.PinnedRemoteConfig.Count);
        foreach (var (key, value) in snapshot.PinnedRemoteConfig)
        {
            WriteString(writer, key);
            WriteString(writer, value);
        }
    }

    private static StartSnapshot ReadSnapshot(BinaryReader reader)
    {
        var snapshot = new StartSnapshot
        {
            LevelId = reader.ReadInt32(),
            PlayerLevel = reader.ReadInt32(),
            AlienWinStreak = reader.ReadInt32(),
            WinStreak = reader.ReadInt32(),
            UfoBoosterCount = reader.ReadInt32(),
            RainbowBoosterCount = reader.ReadInt32(),
            ExtraSlotBoosterCount = reader.ReadInt32(),
            LoopLevelId = reader.ReadInt32(),
            LoopId = reader.ReadInt32(),
            LastPlayedUniqueLevel = reader.ReadInt32(),
            IsLooped = reader.ReadByte() == 1,
            RngSeed = reader.ReadInt32(),
            CapturedAtUtc = TicksToIso(reader.ReadInt64()),
            LevelJsonText = ReadOptionalString(reader),
        };
        // The index is evaluated before the right-hand side, so the key is read first, as it was
        // written. Should a key come twice, the later value stays.
        for (int left = ReadCount(reader, ShortestPair); left > 0; left--)
            snapshot.PinnedRemoteConfig[ReadString(reader)] = ReadString(reader);

        return snapshot;
    }

    private static void WriteEvent(BinaryWriter writer, JourneyEvent journeyEvent)
    {
        writer.Write(journeyEvent.ElapsedMs);
        switch (journeyEvent)
        {
            case LevelStartEvent:
                writer.Write((byte)Tag.LevelStart);
                break;
            case LevelEndEvent end:
                writer.Write((byte)Tag.LevelEnd);
                writer.Write((byte)end.Result);
                writer.Write(end.MoveCount);
                writer.Write(end.FailCount);
                break;
            // A tap on a hole named Exit takes 21 bytes: 8 for the time, 1 for the tag, 4 for the
            // cell, 4 for the length and 4 for the name.
            case TapPortalEvent tap:
                writer.Write((byte)Tag.TapPortal);
                WriteCell(writer, tap.GridPos);
                WriteString(writer, tap.ObjectName);
                break;
            case TapStickmanEvent tap:
                writer.Write((byte)Tag.TapStickman);
                WriteCell(writer, tap.GridPos);
                writer.Write((byte)tap.Color);
                WriteString(writer, tap.ObjectName);
                break;
            case BoosterActivatedEvent booster:
                writer.Write((byte)Tag.BoosterActivated);
                writer.Write((byte)booster.BoosterType);
                break;
            case BoosterCompletedEvent:
                writer.Write((byte)Tag.BoosterCompleted);
                break;
            case KeepPlayingAcceptedEvent:
                writer.Write((byte)Tag.KeepPlayingAccepted);
                break;
            case KeepPlayingRejectedEvent:
                writer.Write((byte)Tag.KeepPlayingRejected);
                break;
            default:
                // Unknown kinds leave an entry too, because the count is already written and must
                // hold. TapEmpty fits, as it has no fields of its own.
                writer.Write((byte)Tag.TapEmpty);
                if (journeyEvent is not TapEmptyEvent)
                    Log.Warning($"[JourneyBinaryCodec] Unknown event {journeyEvent.GetType().Name}; encoded as TapEmpty.");

                break;
        }
    }

    /// Null for a kind that this version of the game doesn't know.
    private static JourneyEvent? ReadEvent(BinaryReader reader)
    {
        long elapsed = reader.ReadInt64();
        byte tag = reader.ReadByte();
        // Each arm reads just the fields that WriteEvent put after that tag, in the same order; a
        // byte too few or too many would make the next event start in the wrong place.
        JourneyEvent? read = (Tag)tag switch
        {
            Tag.LevelStart => new LevelStartEvent(),
            Tag.LevelEnd => new LevelEndEvent { Result = (LevelResult)reader.ReadByte(), MoveCount = reader.ReadInt32(), FailCount = reader.ReadInt32() },
            Tag.TapPortal => new TapPortalEvent { GridPos = ReadCell(reader), ObjectName = ReadString(reader) },
            Tag.TapStickman => new TapStickmanEvent { GridPos = ReadCell(reader), Color = (ColorType)reader.ReadByte(), ObjectName = ReadString(reader) },
            Tag.TapEmpty => new TapEmptyEvent(),
            Tag.BoosterActivated => new BoosterActivatedEvent { BoosterType = (BoosterType)reader.ReadByte() },
            Tag.BoosterCompleted => new BoosterCompletedEvent(),
            Tag.KeepPlayingAccepted => new KeepPlayingAcceptedEvent(),
            Tag.KeepPlayingRejected => new KeepPlayingRejectedEvent(),
            _ => null,
        };
        if (read == null)
            Log.Warning($"[JourneyBinaryCodec] Unknown tag {tag}; skipping.");
        else
            read.ElapsedMs = elapsed;

        return read;
    }

    private static void WriteCell(BinaryWriter writer, Vector2Int cell)
    {
        // Each coordinate takes two signed bytes, from -32768 to 32767, so the orb's cell (-1, -1)
        // survives.
        writer.Write((short)cell.X);
        writer.Write((short)cell.Y);
    }

    private static Vector2Int ReadCell(BinaryReader reader) => new(reader.ReadInt16(), reader.ReadInt16());

    private static void WriteString(BinaryWriter writer, string? text)
    {
        // The length counts UTF-8 bytes and not characters: "é" is written as 2, followed by two
        // bytes. Null becomes an empty text.
        byte[] bytes = Encoding.UTF8.GetBytes(text ?? "");
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }

    private static string ReadString(BinaryReader reader) => ReadOptionalString(reader) ?? "";

    private static string? ReadOptionalString(BinaryReader reader)
    {
        int length = reader.ReadInt32();
        return length < 0 ? null : Encoding.UTF8.GetString(ReadBytes(reader, length));
    }

    /// A damaged length must not claim memory for what isn't there.
    private static byte[] ReadBytes(BinaryReader reader, int count) =>
        count <= LeftIn(reader) ? reader.ReadBytes(count) : throw new EndOfStreamException($"{count} bytes are announced, and {LeftIn(reader)} are left.");

    /// <summary>
    /// Dividing what is left, rather than multiplying the count, keeps a huge count from
    /// overflowing. It rounds down: 20 bytes left at 8 per pair allow 2 pairs.
    /// </summary>
    private static int ReadCount(BinaryReader reader, int shortest)
    {
        int count = reader.ReadInt32();
        return count >= 0 && count <= LeftIn(reader) / shortest
            ? count
            : throw new InvalidDataException($"{count} entries are announced, and {LeftIn(reader)} bytes are left.");
    }

    private static long LeftIn(BinaryReader reader) => reader.BaseStream.Length - reader.BaseStream.Position;

    /// <summary>
    /// What doesn't parse, null included, is stored as 16 zero bytes, so the header keeps its
    /// length. Decode's Guid constructor takes the byte order that ToByteArray gives.
    /// </summary>
    private static byte[] ParseGuid(string? text) => Guid.TryParse(text, out var id) ? id.ToByteArray() : new byte[16];

    /// <summary>
    /// Text without a zone is taken as UTC, and an offset is worked in: 11:05 at +02:00 is stored
    /// as 09:05. What doesn't parse becomes 0, which TicksToIso turns into an empty string.
    /// </summary>
    private static long ParseTicks(string? iso) =>
        DateTime.TryParse(iso, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time.Ticks : 0;

    /// <summary>
    /// The format "O" keeps all seven decimals of a second, so the ticks survive a round trip.
    /// </summary>
    private static string TicksToIso(long ticks) => ticks <= 0 ? "" : new DateTime(ticks, DateTimeKind.Utc).ToString("O");
}
