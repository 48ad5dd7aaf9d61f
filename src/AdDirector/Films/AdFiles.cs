/*
 * Reads the plan or the recording of a video and checks it on the way, so that a bad value is told
 * here and not met later in a run. ReadPlan and ReadRecording go through their entries in order
 * and hand the values to small checks. These all end in Check, which throws, so the first mistake
 * ends the reading.
 */
namespace AdDirector;

/// <summary>Checks of what an author has written. A mistake is thrown with its file and field.</summary>
internal static class AdFiles
{
    public static void Check(bool holds, string file, string field, string mistake)
    {
        // A relative file is told by its place under assets, as in
        // "assets/staging/comeback.plan.json: stages: There are none."; a rooted path is told as
        // it is.
        if (!holds) throw new InvalidDataException($"{(Path.IsPathRooted(file) ? "" : "assets/")}{file}: {field}: {mistake}");
    }

    public static void CheckBuild(string name, string file, string field) =>
        Check(AssetFiles.Exists($"staging/builds/{name}.json"), file, field, $"There is no build '{name}'.");

    public static DunmereAdProductionPlan ReadPlan(string file)
    {
        var stages = AssetFiles.Read<AuthoredPlan>(file).stages;
        Check(stages.Length > 0, file, "stages", "There are none.");
        foreach (var (i, stage) in stages.Index())
        {
            CheckScene(stage.scenePath, file, $"stages[{i}].scenePath");
            Check(stage.decisionActionIds.Length == stage.decisions.Length, file, $"stages[{i}].decisionActionIds",
                "Each decision needs one.");
            // The file gives only names; here the builds themselves go into the stage.
            stage.expectedInput = Build(stage.input, $"stages[{i}].input");
            stage.expectedOutput = Build(stage.output, $"stages[{i}].output");
        }
        // An authored stage is itself a production stage, so the objects just checked and filled
        // go into the plan without conversion.
        return new() { stages = [.. stages] };

        DunmereAdBuildSnapshot Build(string name, string field)
        {
            // Comes before the reading, so that a missing build is told with the plan's file and
            // field.
            CheckBuild(name, file, field);
            return AdBuilds.Read(name);
        }
    }

    public static AdSequenceRecording ReadRecording(string file)
    {
        var recording = AssetFiles.Read<AdSequenceRecording>(file);
        Check(recording.steps.Count > 0, file, "steps", "There are none.");
        foreach (var (i, step) in recording.steps.Index())
        {
            CheckScene(step.scenePath ?? "", file, $"steps[{i}].scenePath");
            CheckTime(step.durationSeconds, file, $"steps[{i}].durationSeconds");
            foreach (var (j, tap) in step.events.Index()) CheckTime(tap.timeSeconds, file, $"steps[{i}].events[{j}].timeSeconds");
        }
        return recording;
    }

    /// <summary>
    /// NaN fails the comparison and infinity fails IsFinite, so neither gets into the waits of a
    /// replay. Zero passes.
    /// </summary>
    private static void CheckTime(float seconds, string file, string field) =>
        Check(seconds >= 0 && float.IsFinite(seconds), file, field, "It takes seconds, 0 or more.");

    private static void CheckScene(string scene, string file, string field) =>
        Check(Scenes.IsDefined(scene), file, field, $"There is no stage '{scene}'.");

    private sealed class AuthoredPlan
    {
        public AuthoredStage[] stages = [];
    }

    /// <summary>A file names its builds.</summary>
    private sealed class AuthoredStage : DunmereAdProductionStage
    {
        public string input = "", output = "";
    }
}
