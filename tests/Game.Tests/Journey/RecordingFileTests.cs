/*
 * Holds the recording format and its storage to their promises: sizes in bytes, a lossless round
 * trip, bounded work on damaged input, retention, trimming and the reading of older text
 * recordings. The codec tests work on byte arrays in memory and build on EmptySize, the length of
 * a session without snapshot and events, to find where the events begin. The storage tests need a
 * running TestGame for their folder, its clock and the errors they expect in the log.
 */
using Scurry.Game.Gameplay;
using Scurry.Game.Gameplay.Journey;

namespace Scurry.Game.Tests.Journey;

public sealed class RecordingFileTests
{
    /// <summary>
    /// Length of an encoded session with neither snapshot nor events. Event bytes follow it, so a
    /// change to the fixed part of the format must be carried over here.
    /// </summary>
    private const int EmptySize = 55;

    /// <summary>
    /// Values that a careless format would lose: a duration beyond 32 bits, negative numbers,
    /// letters outside ASCII, empty texts, a time with seven decimals, and one event of each kind
    /// listed in Sizes.
    /// </summary>
    private static readonly JourneySession _full = new()
    {
        SessionId = "00112233445566778899aabbccddeeff",
        CreatedAtUtc = "2026-01-31T09:05:00.1234567Z",
        DurationMs = 1L << 40,
        Result = LevelResult.Win,
        MoveCount = 7,
        FailCount = 1,
        Snapshot = new()
        {
            LevelId = 12,
            PlayerLevel = 300,
            AlienWinStreak = 3,
            WinStreak = 4,
            UfoBoosterCount = 5,
            RainbowBoosterCount = 6,
            ExtraSlotBoosterCount = 7,
            LoopLevelId = 8,
            LoopId = 9,
            LastPlayedUniqueLevel = 10,
            IsLooped = true,
            RngSeed = -11,
            CapturedAtUtc = "2026-01-31T09:05:00.0000000Z",
            LevelJsonText = "{ \"ä\": 1 }",
            PinnedRemoteConfig = { ["ufoDrop.activeLevel"] = "18", ["none"] = "" },
        },
        Events =
        [
            new LevelStartEvent(),
            new TapPortalEvent { ElapsedMs = 10, GridPos = new(4, -1), ObjectName = "Hölle" },
            new TapStickmanEvent { ElapsedMs = 20, GridPos = new(5, 6), Color = ColorType.Pink, ObjectName = "" },
            new TapEmptyEvent { ElapsedMs = 30 },
            new BoosterActivatedEvent { ElapsedMs = 40, BoosterType = BoosterType.Rainbow },
            new BoosterCompletedEvent { ElapsedMs = 50 },
            new KeepPlayingAcceptedEvent { ElapsedMs = 60 },
            new KeepPlayingRejectedEvent { ElapsedMs = 70 },
            new LevelEndEvent { ElapsedMs = 80, Result = LevelResult.Win, MoveCount = 7, FailCount = 1 },
        ],
    };

    /// <summary>
    /// Bytes that each event adds to an empty session. The start event stays at 9 although it
    /// carries a snapshot, so that snapshot is not written with the event. "Hölle" has five letters
    /// but takes 6 bytes in UTF-8, as ö needs two.
    /// </summary>
    public static TheoryData<JourneyEvent, int> Sizes => new()
    {
        { new LevelStartEvent { Snapshot = new() }, 9 },
        { new LevelEndEvent(), 18 },
        { new TapPortalEvent { ObjectName = "Hölle" }, 17 + 6 },
        { new TapStickmanEvent(), 18 },
        { new TapEmptyEvent(), 9 },
        { new BoosterActivatedEvent(), 10 },
        { new BoosterCompletedEvent(), 9 },
        { new KeepPlayingAcceptedEvent(), 9 },
        { new KeepPlayingRejectedEvent(), 9 },
    };

    [Theory]
    [MemberData(nameof(Sizes))]
    public void TakesNoByteTooMany(JourneyEvent journeyEvent, int size)
    {
        Assert.Equal(EmptySize, JourneyBinaryCodec.Encode(new()).Length);
        Assert.Equal(116, JourneyBinaryCodec.Encode(new() { Snapshot = new() }).Length);
        Assert.Equal(EmptySize + size, JourneyBinaryCodec.Encode(new() { Events = [journeyEvent] }).Length);
    }

    [Fact]
    public void ComesBackAsItWas()
    {
        byte[] bytes = JourneyBinaryCodec.Encode(_full);
        // Nine bytes come before the session id, whose 32 hex digits shrink to 16 bytes. They are
        // in the order of a .NET Guid, which turns the first three groups round: 00112233 becomes
        // 33-22-11-00.
        Assert.Equal("51-5A-56-4B-01-01-00-00-00-33-22-11-00-55-44-77-66-88-99-AA-BB-CC-DD-EE-FF", BitConverter.ToString(bytes, 0, 25));
        Assert.Equivalent(_full, JourneyBinaryCodec.Decode(bytes), strict: true);
    }

    /// Bytes that are wrong, too many or missing.
    [Fact]
    public void HarmedFilesDoNoHarm()
    {
        byte[] whole = JourneyBinaryCodec.Encode(_full);
        var random = new Random(5);
        int refused = 0;
        for (int i = 0; i < 10_000; i++)
        {
            // Even rounds keep the full length, odd ones cut the file at a random place, possibly
            // down to nothing. The fixed seed makes a failing round repeatable.
            byte[] harmed = [.. whole.AsSpan(0, i % 2 == 0 ? whole.Length : random.Next(whole.Length))];
            // One to four bytes are overwritten. An empty array has no index to pick, hence the
            // check of its length.
            for (int harms = random.Next(1, 5); harms > 0 && harmed.Length > 0; harms--)
                harmed[random.Next(harmed.Length)] = (byte)random.Next(256);

            long before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                JourneyBinaryCodec.Decode(harmed);
            }
            catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
            {
                refused++;
            }

            // A damaged length field must not lead to a huge array, so the memory taken by each
            // attempt is limited, whether it was refused or not.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        }

        // At least half must be refused, and at least one harmed file must still be readable.
        Assert.InRange(refused, 5_000, 9_999);
    }

    /// Something that this version doesn't know costs only itself.
    [Fact]
    public void UnknownEventsAreLeftOut()
    {
        byte[] bytes = JourneyBinaryCodec.Encode(new() { Events = [new TapEmptyEvent(), new TapEmptyEvent { ElapsedMs = 5 }] });
        // Turns the last of the first event's nine bytes into a kind that the decoder doesn't
        // know. The second event has to survive, which its 5 ms prove.
        bytes[EmptySize + 8] = 9;
        Assert.Equal(5, Assert.Single(JourneyBinaryCodec.Decode(bytes).Events).ElapsedMs);
    }

    [Fact]
    public void OnlyTheNewestStay()
    {
        using var game = new TestGame();
        string[] saved = [.. Enumerable.Range(0, 6).Select(i =>
        {
            game.Loop.Step(1);
            string path = JourneyStorage.Save(new() { Result = LevelResult.Win, SessionId = "0a1b2c3d4e", Snapshot = new() { LevelId = i } })!;
            // The write times are set a minute apart, so the order of age doesn't hang on how fast
            // the disk was.
            File.SetLastWriteTimeUtc(path, new DateTime(2026, 1, 1, 0, i, 0));
            return path;
        })];

        Assert.EndsWith("_lvl0_win_0a1b2c3d.journey", saved[0]);
        // A negative count falls back to keeping five, so one of six goes. Zero, further down, is
        // taken at its word and removes the other five.
        Assert.Equal(1, JourneyStorage.EnforceRetention(-3));
        Assert.Equal(saved.Skip(1).Reverse(), JourneyStorage.List());
        Assert.Equal(5, JourneyStorage.EnforceRetention(0));
        Assert.Null(JourneyStorage.Load(saved[0]));

        File.WriteAllText(saved[0], "nonsense");
        game.ExpectError("Load failed for " + saved[0]);
        Assert.Null(JourneyStorage.Load(saved[0]));
    }

    /// <summary>
    /// A repeat of the same kind soon after is dropped, as 1150 after 1000, but not when another
    /// kind came between, as in the third case. After a level end at 2000, the event at 2900 stays
    /// while those at 3001 and 9000 go.
    /// </summary>
    [Theory]
    [InlineData("e1000 e1150 e1300 e1600", "1000 1600")]
    [InlineData("t500 w2000 t2900 t3001 e9000", "500 2000 2900")]
    [InlineData("e100 t150 e200", "100 150 200")]
    public void SecondThoughtsAreTrimmed(string events, string left)
    {
        var session = new JourneySession { Events = [.. events.Split(' ').Select(Event)] };
        JourneyStorage.Trim(session);
        Assert.Equal(left, string.Join(' ', session.Events.Select(static journeyEvent => journeyEvent.ElapsedMs)));

        static JourneyEvent Event(string text)
        {
            JourneyEvent made = text[0] switch { 'e' => new TapEmptyEvent(), 'w' => new LevelEndEvent(), _ => new TapPortalEvent() };
            made.ElapsedMs = int.Parse(text[1..]);
            return made;
        }
    }

    [Theory]
    [InlineData("_Scripts_._System.JourneyRecorder.Events.TapPortalEvent, Game", true)]
    [InlineData("System.IO.FileInfo, System.Runtime", false)]
    public void OlderRecordingsAreTexts(string type, bool isRead)
    {
        using var game = new TestGame();
        string path = Path.Combine(JourneyStorage.FolderPath, "old.JSON");
        // With two dollar signs only doubled braces are filled in, so the JSON braces stand as
        // they are. The space in "} }" keeps two closing braces from being read as the end of a
        // filled-in value.
        File.WriteAllText(path, $$"""
            {"SessionId":"ab","CreatedAtUtc":"2026-01-31T09:05:00.1234567Z","Snapshot":{"LevelId":3,"PinnedRemoteConfig":{"a":"1"} },"Result":1,
            "Events":[{"$type":"{{type}}","GridPos":{"x":4,"y":6},"ObjectName":"Hole","ElapsedMs":120}]}
            """);
        if (!isRead)
            game.ExpectError("Load failed");

        var session = JourneyStorage.Load(path);
        Assert.Equal(isRead, session != null);
        if (session == null)
            return;

        Assert.Equal((3, LevelResult.Win, "2026-01-31T09:05:00.1234567Z"), (session.Snapshot!.LevelId, session.Result, session.CreatedAtUtc));
        Assert.Equivalent(new TapPortalEvent { ElapsedMs = 120, GridPos = new(4, 6), ObjectName = "Hole" }, Assert.Single(session.Events), strict: true);
    }
}
