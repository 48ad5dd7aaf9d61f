/*
 * Shoots complete films in the host's time and checks the verdict on them. The "comeback" film is
 * steered by a director that compares each stage with a plan and reports evidence as JSON; the
 * "skills" film is replayed or recorded by hand and then audited. Begin opens a new host and a new
 * AdShoot, and the tests change the plan or subscribe to events before the first frame. Finish, or
 * a wait for IsOver, then runs the film to its end.
 */
using static AdDirector.Core.AdSequencePlayer;

namespace AdDirector.Tests;

/// <summary>The shipped films from their first frame to the verdict, as they are and spoilt on purpose.</summary>
public sealed class ProductionTests : EngineTest
{
    /// <summary>
    /// Positions in the plan of "comeback". As stages are played in this order, the number of a
    /// failing stage is also the count of stages completed before it.
    /// </summary>
    private const int Raid = 0, Loot = 1, Anvil = 2, Glamour = 3, Rematch = 4;
    private const string Ineffective = "Menu decision did not produce its requested state change: ";

    /// <summary>
    /// Each entry spoils one stage of a loaded plan and names the single error expected from it. A
    /// numeric change of one is enough, as with "input", where hp is raised by 1 and no longer
    /// equals the observed build. In "between" the build after the looting is demanded after the
    /// first decision already, so "Collect" is reported as without effect. In "progress" 12 seconds
    /// are asked for, but the hero dies sooner.
    /// </summary>
    private static readonly Dictionary<string, (int Stage, Action<DunmereAdProductionStage> Spoil, string Reason)> Faults = new()
    {
        ["scene"] = (Raid, stage => stage.scenePath = "DuelStage", "Loaded sequence scene does not match production plan."),
        ["input"] = (Raid, stage => stage.expectedInput!.stats.hp++, "Observed stage input differs from its independently expected build."),
        ["outcome"] = (Raid, stage => stage.combatOutcome = default, "Expected victory, but the hero died."),
        ["killer"] = (Raid, stage => stage.expectedDefeatedBy = "brute", "Hero was not defeated by the planned stopping enemy."),
        ["order"] = (Raid, stage => Array.Reverse(stage.expectedKillOrder), "Encounter kill order differs from the production plan."),
        ["chest"] = (Raid, stage => stage.victoryCompletion = DunmereAdVictoryCompletion.EnemyClear,
            "EnemyClear stage must not contain a route chest; rebuild its scene."),
        ["progress"] = (Raid, stage => (stage.combatOutcome, stage.progressSeconds) = (DunmereAdProductionCombatOutcome.Progress, 12),
            "Hero died before the requested progress capture completed."),
        ["kind"] = (Loot, stage => stage.kind = DunmereAdProductionStageKind.Anvil,
            "Production stage is missing its required menu presenter."),
        ["card"] = (Loot, stage => stage.decisionActionIds[0] = "loot.card.1", Ineffective + "Collect"),
        ["no id"] = (Loot, stage => stage.decisionActionIds[1] = " ",
            "Each production decision requires an explicit recordable action ID."),
        ["control"] = (Loot, stage => stage.decisionActionIds[0] = "loot.card.9",
            "Production timed out waiting for stage readiness, action completion, or outcome."),
        ["between"] = (Loot, stage => stage.expectedAfterDecisions = [AdBuilds.Read("looted")], Ineffective + "Collect"),
        ["output"] = (Loot, stage => stage.expectedOutput!.magic.value++,
            "Observed stage output or exported snapshot differs from its independently expected build."),
        ["export"] = (Loot, stage => stage.actualOutput = new(),
            "Menu output export target is missing or does not match the production plan."),
        ["kept"] = (Anvil, stage => stage.decisionActionIds[0] = "anvil.equip", Ineffective + "Spoil"),
        ["not worn"] = (Glamour, stage => stage.decisionActionIds[0] = "glamour.ok", Ineffective + "Equip"),
        ["reserve"] = (Rematch, stage => stage.minimumHeroHealth = 521, "Hero finished below the planned health reserve."),
        ["no defeat"] = (Rematch, stage => stage.combatOutcome = DunmereAdProductionCombatOutcome.Defeat,
            "Expected defeat, but the hero satisfied the planned victory condition."),
    };

    /// <summary>
    /// Null until Begin, because the format of the film decides which host is opened.
    /// </summary>
    private HeadlessHost _host = null!;

    /// <summary>
    /// The theory receives the names alone, and the test looks up the action that belongs to a
    /// name.
    /// </summary>
    public static TheoryData<string> FaultNames => [.. Faults.Keys];

    [Theory]
    [InlineData(AdLayoutFormat.Portrait9x16, 0f, 30)]
    [InlineData(AdLayoutFormat.Landscape16x9, 0.99f, 30)]
    [InlineData(AdLayoutFormat.Square1x1, 0.5f, 60)]
    public void The_production_passes_its_plan_with_the_best_and_the_worst_of_luck(AdLayoutFormat format, float luck, int framesPerSecond)
    {
        // Set before Begin so that the whole film runs on the same luck.
        Chance.Source = new SameLuck(luck);
        var shoot = Begin("comeback", format, RunMode.Manual);
        // Frames of 1/30 and 1/60 of a second have to lead to the same counts of stages, hits and
        // actions.
        _host.FrameSeconds = 1.0 / framesPerSecond;
        _host.Wait(1).Picture($"film-{format}-start");
        Assert.Contains(((Widget)Scenes.FindObject("Headline")!).AllWidgets<Label>(), label => label.Text == "Can he beat the dragon?");
        // A film that is still running must not pass.
        Assert.False(shoot.Validate(out _, out _));

        // Waiting for IsOver too lets a failed film stop here at once, instead of running on until
        // the limit.
        _host.Until(() => Scenes.FindObject("EndCard") is not null || shoot.IsOver, limit: 60).Wait(1.5).Picture($"film-{format}-end");
        var evidence = Finish(shoot);

        Assert.None(Lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Message));
        Assert.Equal((true, 5, 10), (evidence.success, evidence.completedStages, evidence.completedActions));
        // The first fight is lost by plan: the last encounter leaves the hero at 0 health after
        // two hits on a dragon that still lives.
        var dragon = evidence.stages[Raid].encounters[^1];
        Assert.Equal(("dragon", 2, 0, false), (dragon.actorId, dragon.enemyHits, dragon.heroHealthAfter, dragon.killed));
        Assert.Equal(["Combat", "Loot", "Anvil", "Glamour", "Combat"], shoot.Timeline.chapters.Select(chapter => chapter.kind));
        // The end of the last chapter is the length of the film, which has to stay between 30 and
        // 45 seconds.
        Assert.InRange(shoot.Timeline.chapters[^1].endSeconds, 30, 45);
    }

    [Theory]
    [MemberData(nameof(FaultNames))]
    public void A_plan_that_is_wrong_fails_in_that_stage_with_its_reason(string fault)
    {
        var (stage, spoil, reason) = Faults[fault];
        var shoot = Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual);
        // The plan is there as soon as Begin returns, and no frame has run yet, so the director
        // meets the spoilt value from the start.
        spoil(shoot.Director!.plan!.stages[stage]!);

        var evidence = Finish(shoot);

        // Comparing the whole list also shows that one fault does not draw further errors after
        // it.
        Assert.Equal([reason], evidence.errors);
        Assert.Equal((false, stage), (evidence.success, evidence.completedStages));
    }

    [Fact]
    public void A_fight_may_be_planned_to_end_after_some_seconds_or_with_its_last_enemy()
    {
        var shoot = Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual);
        // The raid is to be cut after 2 seconds with the hero alive, so the expected kills and the
        // expected killer are emptied as well; they belong to a fight that ends in his death.
        var (raid, rematch) = (shoot.Director!.plan!.stages[Raid]!, shoot.Director.plan.stages[Rematch]!);
        (raid.combatOutcome, raid.progressSeconds, raid.holdSeconds) = (DunmereAdProductionCombatOutcome.Progress, 2, 0);
        (raid.expectedKillOrder, raid.expectedDefeatedBy) = ([], "");
        rematch.victoryCompletion = DunmereAdVictoryCompletion.EnemyClear;
        // A fight that is won by its last enemy must not contain a route chest, or the director
        // refuses the stage. The chest is switched off on arrival, before that check.
        OnArrival(rematch.scenePath, stage => stage.Find<DunmereAdRouteEndTarget>()!.Object.Active = false);
        var progress = 0f;
        // Read in the event, while the stage can still be searched. Later stages overwrite the
        // value, so what remains belongs to the rematch; a stage without a bar gives 0.
        shoot.Sequence.StageCompleted += (stage, _) => progress = stage.Find<DunmereAdLevelProgressBar>()?.Progress ?? 0;

        var evidence = Finish(shoot);

        Assert.None(evidence.errors);
        var (cut, cleared) = (evidence.stages[Raid], evidence.stages[Rematch]);
        Assert.Equal(("Progress", true, true), (cut.outcome, cut.heroAlive, cut.aliveEnemies > 0));
        // The upper bound leaves 0.2 seconds for the frames around the cut.
        Assert.InRange(cut.endSeconds - cut.startSeconds, 2, 2.2);
        // The route counts as complete and its bar is full although the chest was not reached.
        Assert.Equal((true, true, false, 1f), (evidence.success, cleared.routeComplete, cleared.routeChestReached, progress));
    }

    [Fact]
    public void A_menu_that_waits_for_a_tap_is_revealed_by_the_director_first()
    {
        var shoot = Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual);
        shoot.Director!.plan!.stages[Anvil]!.revealActionId = "strike";
        OnArrival(AdMenuStages.Anvil, stage =>
        {
            var anvil = stage.Find<DunmereAdAnvilPresenter>()!;
            // Both switches are turned off, so that the sequence waits for the button added below.
            // That button has no action id and is found by its name, "strike".
            anvil.playOnStart = stage.Find<DunmereAdMenuStageSetup>()!.playOnStart = false;
            var strike = new AdPictureButton("strike") { Click = anvil.PlaySequence, Components = { new AdRecordableAction() } };
            stage.Add(new Canvas("Extra") { Children = { strike } });
        });

        var evidence = Finish(shoot);

        // The ten actions of the unchanged plan and the reveal make 11.
        Assert.Equal((true, 11), (evidence.success, evidence.completedActions));
        Assert.Equal(["Reveal", "Spoil", "Equip", "Equip"], evidence.stages[Anvil].actions.Select(action => action.decision));
    }

    [Fact]
    public void A_click_on_a_look_that_comes_out_reaches_no_card_behind_it()
    {
        var shoot = Begin("comeback", AdLayoutFormat.Landscape16x9, RunMode.Record);
        for (var reveal = 0; reveal < 2; reveal++)
        {
            // Waits for the first look and then for the second, and 0.4 seconds longer, so that
            // the click falls while the look is coming out. If the click went through to a card
            // behind the frame, it would make a choice the plan does not expect.
            _host.Until(() => Scenes.Find<DunmereAdGlamourPresenter>() is { IsWaitingForDecision: true } hall
                && hall.CurrentRevealIndex == reveal, limit: 60).Wait(0.4);
            Click(Interface.ToPixels(Interface.Find("frame")!.Middle));
        }

        Assert.None(Finish(shoot).errors);
    }

    [Fact]
    public void A_stage_that_is_cut_short_fails()
    {
        var shoot = Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual);
        _host.Wait(1);
        // Advances the sequence behind the director's back, one second into the first fight.
        shoot.Sequence.Advance();

        Assert.Equal(["Sequence advanced before the previous production stage completed."], Finish(shoot).errors);
    }

    [Fact]
    public void An_expected_build_that_is_written_into_meanwhile_fails()
    {
        var shoot = Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual);
        // The change comes while the outcome of the raid is held. It must be told as a change of
        // the plan itself, not as a wrong result of the stage.
        _host.Until(() => shoot.Director!.IsHoldingStageOutcome);
        shoot.Director!.plan!.stages[Raid]!.expectedOutput!.stats.hp++;

        Assert.Equal(["An immutable expected snapshot changed during production."], Finish(shoot).errors);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.99f)]
    public void The_recorded_film_plays_its_script_spends_each_skill_and_passes_the_audit(float luck)
    {
        Chance.Source = new SameLuck(luck);
        var shoot = Begin("skills", AdLayoutFormat.Landscape16x9, RunMode.Playback);
        // Notes who is left alive after the fights, with arrows, frozen charges and invincible
        // charges. An enemy that survived would add a line of its own.
        shoot.Sequence.StageCompleted += (stage, _) => Seen.AddRange(stage.FindAll<DunmereAdCombatActor>()
            .Where(actor => actor is { IsAlive: true, actorId: not null } && stage.Name != AdMenuStages.Anvil)
            .Select(actor => $"{actor.actorId} {actor.arrows} {actor.frozenCharges} {actor.invincibleCharges}"));

        _host.Until(() => shoot.IsOver, limit: 60);

        Assert.True(shoot.Validate(out var report, out _), report);
        Assert.EndsWith("Actions=6/6, replayFailures=0, expectedEquipment=True, finalVictory=True", report);
        // From the first fight to the second, the frozen charges left go from 2 to 1 and the
        // invincible charges from 1 to 0.
        Assert.Equal(["hero 4 2 1", "hero 4 1 0"], Seen);
        Assert.Equal(["Anvil", "Combat", "Combat"], shoot.Timeline.chapters.Select(chapter => chapter.kind));
    }

    [Theory]
    [InlineData(AdLayoutFormat.Landscape16x9, AdLayoutFormat.Portrait9x16)]
    [InlineData(AdLayoutFormat.Square1x1, AdLayoutFormat.Landscape16x9)]
    public void A_take_with_a_restless_hand_is_played_back_to_the_same_end(AdLayoutFormat recorded, AdLayoutFormat played)
    {
        // Recording and playback both run on this luck; with different luck the fights could end
        // differently.
        Chance.Source = new SameLuck(0.99f);
        var shoot = Begin("skills", recorded, RunMode.Record);
        NoteEnds(shoot);
        foreach (var choice in new[] { "BT_Anvil", "active", "BT_Equip" })
        {
            _host.Until(() => Interface.Find(choice) is { } button && Interface.CanTap(button));
            // The place is taken before the first click, as the later clicks have to hit the same
            // spot even if the button has gone.
            var place = Interface.ToPixels(Interface.Find(choice)!.Middle);
            // The right button must do nothing. The left clicks after the first one come too soon
            // to count, which the recorded ids prove by naming each choice once.
            Click(place, PointerButton.Right);
            Click(place);
            _host.Wait(0.16);
            Click(place);
            _host.Wait(0.1);
            Click(place);
        }
        _host.Wait(0.5);
        Advance();
        _host.Wait(7);
        Advance();
        _host.Wait(1.5);
        var brute = Scenes.FindAll<DunmereAdCombatActor>().Single(actor => actor.actorId == "brute");
        // A right click on the enemy must not freeze him; the left click after it does.
        Click(Camera.Main!.ToScreen(brute.ImpactPoint), PointerButton.Right);
        Assert.False(brute.IsControlFrozen);
        Click(Camera.Main!.ToScreen(brute.ImpactPoint));
        Assert.True(brute.IsControlFrozen);
        // The second one takes the last of the ice, and the third finds none.
        _host.Wait(0.1);
        Click(Camera.Main!.ToScreen(brute.ImpactPoint));
        Click(Camera.Main!.ToScreen(brute.ImpactPoint));
        // Nor is there a second dome.
        _host.Wait(2).Tap("BT_Invinsibles").Wait(0.1).Tap("BT_Invinsibles").Until(() => Scenes.FindObject("EndCard") is not null);
        Advance();
        // The take goes through a file, because Begin accepts a recording as a path.
        var take = Path.Combine(Directory.CreateDirectory(Platform.DataFolder).FullName, "take.json");
        File.WriteAllText(take, Json.Write(shoot.Sequence.recording));
        // The three nulls are the calls to Advance, which are recorded as events without an action
        // id. The first step therefore holds three choices and a null, the second just a null, and
        // the third two freezes, the dome and a null.
        Assert.Equal(["anvil.spoil", "anvil.card", "anvil.equip", null, null, "foe.brute", "foe.brute", "dome", null],
            shoot.Sequence.recording!.steps.SelectMany(step => step.events).Select(noted => noted.actionId));

        // Copied out before Seen is cleared, because the playback writes its ends into the same
        // list.
        string[] ends = [.. Seen];
        Seen.Clear();
        shoot = Begin("skills", played, RunMode.Playback, take);
        NoteEnds(shoot);
        _host.Until(() => shoot.IsOver, limit: 60);
        Assert.True(shoot.Validate(out var report, out _), report);
        Assert.Equal(ends, Seen);
    }

    [Fact]
    public void The_audit_refuses_a_playback_that_ends_before_the_victory()
    {
        var shoot = Begin("skills", AdLayoutFormat.Square1x1, RunMode.Playback);
        // Shortens the last stage so that the sequence ends while an enemy still stands. The
        // actions all come before that, so the count of 6/6 alone must not be enough to pass.
        shoot.Sequence.recording!.steps[^1].durationSeconds = 4;

        _host.Until(() => shoot.IsOver, limit: 60);

        Assert.False(shoot.Validate(out var report, out var verdict));
        Assert.Contains("attack=95, enemiesAlive=1, pendingWaves=False" + Environment.NewLine + "heroX=", report);
        Assert.Equal("Failed: Actions=6/6, replayFailures=0, expectedEquipment=True, finalVictory=False", verdict);
    }

    /// <summary>
    /// The reported field can be another than the one changed: moving the chest from 34 to 20 is
    /// told at the place of the third foe.
    /// </summary>
    [Theory]
    [InlineData("comeback.plan.json", "\"looted\"", "\"lost\"", "stages[1].output")]
    [InlineData("comeback.plan.json", "\"LootStage\"", "\"Loot\"", "stages[1].scenePath")]
    [InlineData("figures.json", "\"elite\"", "\"ogre\"", "brute.rig")]
    [InlineData("fights/raid.json", "\"drake\"", "\"wyrm\"", "foes[2].figure")]
    [InlineData("fights/raid.json", "\"chest\": 34", "\"chest\": 20", "foes[2].at")]
    public void A_mistake_in_a_file_is_told_with_its_field_before_anything_is_shown(string file, string right, string wrong, string field)
    {
        var copy = Directory.CreateDirectory(Path.Combine(Platform.DataFolder, "assets")).FullName;
        // Other asset folders are linked. The staging folder is written out file by file, so that
        // one text can be altered without touching the real assets.
        foreach (var folder in Directory.GetDirectories(AssetFiles.Root).Where(folder => Path.GetFileName(folder) != "staging"))
            Directory.CreateSymbolicLink(Path.Combine(copy, Path.GetFileName(folder)), folder);
        foreach (var name in AssetFiles.List("staging"))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(copy, name))!);
            var text = AssetFiles.ReadText(name);
            File.WriteAllText(Path.Combine(copy, name), name == "staging/" + file ? text.Replace(right, wrong) : text);
        }
        // Has to be redirected before Begin, which reads the files and throws before any frame is
        // stepped.
        AssetFiles.Root = copy;

        var mistake = Assert.Throws<InvalidDataException>(() => Begin("comeback", AdLayoutFormat.Square1x1, RunMode.Manual));

        Assert.StartsWith($"assets/staging/{file}: {field}: ", mistake.Message);
    }

    /// <summary>Changes a shipped stage when it is built and hasn't started yet.</summary>
    private static void OnArrival(string scene, Action<Scene> change) => Scenes.SceneLoaded += (loaded, _) =>
    {
        // The handler stays subscribed, so the change is made again whenever a scene of that name
        // is loaded.
        if (loaded.Name == scene) change(loaded);
    };

    private AdShoot Begin(string film, AdLayoutFormat format, RunMode mode, string? recording = null)
    {
        // The host comes first, since the shoot opens its scenes in it. Without a path, a playback
        // uses the recording that comes with the film.
        _host = AdCapture.OpenHost(format);
        return new AdShoot(AdFilm.All.Single(one => one.Name == film), format, mode, recording);
    }

    private void Click(Vector2 pixel, PointerButton button = PointerButton.Left)
    {
        // Move, press and release all fall into one frame, and the step lets the stage react to
        // them before the test goes on.
        Input.PointerMove(pixel);
        Input.PointerDown(pixel, button);
        Input.PointerUp(pixel, button);
        _host.Step();
    }

    private void Advance()
    {
        Input.KeyDown(Key.Space);
        Input.KeyUp(Key.Space);
        // Gives the sequence three frames to take in the key.
        _host.Step(3);
    }

    /// <summary>Writes down what each stage leaves: the hero's gear, and who stands with what he has left.</summary>
    private void NoteEnds(AdShoot shoot) => shoot.Sequence.StageCompleted += (stage, _) =>
    {
        // Gear is compared as JSON, so a difference in any written field of what the hero wears
        // makes the two runs unequal.
        if (stage.Find<DunmereAdMenuStageSetup>() is { } menu) Seen.Add(Json.Write(menu.GetWorkingSnapshot().equipped));
        Seen.AddRange(stage.FindAll<DunmereAdCombatActor>().Where(actor => actor.IsAlive)
            .Select(actor => $"{actor.actorId} {actor.arrows} {actor.frozenCharges} {actor.invincibleCharges}"));
    };

    private DunmereAdProductionEvidence Finish(AdShoot shoot)
    {
        _host.Until(() => shoot.IsOver, limit: 60);
        // The result is ignored on purpose: the evidence is written for failed films too, and the
        // tests read the errors from it. This works for "comeback"; the report on "skills" is
        // plain text and not JSON.
        shoot.Validate(out var document, out _);
        return Json.Read<DunmereAdProductionEvidence>(document)!;
    }

    /// <summary>At 0 every blow is critical, near 1 none is.</summary>
    private sealed class SameLuck(float share) : IChanceSource
    {
        /// <summary>
        /// Cuts off the fraction: between 0 and 10 a share of 0.99 gives 9 and a share of 0 gives
        /// 0. The share has to stay below 1, or high itself would come out.
        /// </summary>
        public int Next(int low, int high) => low + (int)((high - low) * share);

        public float NextFloat() => share;
    }
}
