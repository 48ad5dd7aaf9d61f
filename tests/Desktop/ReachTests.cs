/*
 * Walks the types of the game as a graph, starting from the type that holds the entry point and
 * from those found by their form. Reach puts a type in the queue the first time it is met, and
 * ReadThrough takes it out again and hands Reach whatever its fields, signatures and IL mention.
 * When the queue is empty, the names met are compared with the top-level types of the game and
 * with the file names in the Unplaced folder.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Dunmere.Desktop.Tests;

/// <summary>Follows the compiled code from the program's first line to every type of the game that it mentions.</summary>
public sealed class ReachTests
{
    private const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>
    /// OpCode.Value is a signed short, so two-byte operations are negative; the mask makes ceq, for
    /// one, 0xFE01, the key that MentionedIn builds from the bytes FE 01.
    /// </summary>
    private static readonly Dictionary<int, OpCode> Operations = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(operation => operation.Value & 0xFFFF);

    private static readonly Type[] Game =
        [.. typeof(GameStart).Assembly.GetTypes().Where(type => type is { IsNested: false, Namespace: nameof(Dunmere) })];

    /// <summary>No scene has one. The staging tool knows these names.</summary>
    private static readonly string[] KnownByName = ["AdsBannerFixer", "CheckWebgl", "UISoundPlay"];

    private readonly HashSet<Type> _reached = [];
    private readonly Queue<Type> _next = [];

    [Fact]
    public void The_program_leads_to_each_type_of_the_game_that_does_not_lie_among_the_unplaced()
    {
        Reach(typeof(DataFolder).Assembly.EntryPoint!.DeclaringType);
        // These are found by their form.
        foreach (var type in Game)
            if (type.IsAssignableTo(typeof(IScreenSet)) || type.GetProperty("Kind")?.PropertyType == typeof(EnemyKind)) Reach(type);
        while (_next.TryDequeue(out var type)) ReadThrough(type);

        // A file here stands for the type of the same name, so the two names must match.
        var unplaced = Directory.GetFiles(AssetFiles.PathOf("../src/Game/Unplaced")).Select(Path.GetFileNameWithoutExtension).ToHashSet();
        var reached = _reached.Select(type => type.Name).ToHashSet();
        Assert.None(Game.Select(type => type.Name).Except(reached).Except(unplaced!).Except(KnownByName)
            .Select(name => $"Nothing leads to {name}."));
        Assert.None(unplaced.Intersect(reached).Select(name => $"{name} is in use, and lies among the unplaced."));
    }

    private void Reach(Type? type)
    {
        if (type is null) return;
        if (type.HasElementType) Reach(type.GetElementType());
        // List<Enemy[]> leads to Enemy[] and so to Enemy, and is then itself cut down to List<>,
        // which the assembly name keeps out.
        foreach (var argument in type.GenericTypeArguments) Reach(argument);
        if (type.IsConstructedGenericType) type = type.GetGenericTypeDefinition();
        // Add answers false for a type already met, which ends cycles. A generic parameter belongs
        // to the assembly that declares it, so it must be excluded by hand.
        if (type.Assembly.GetName().Name!.StartsWith("Dunmere") && !type.IsGenericParameter && _reached.Add(type)) _next.Enqueue(type);
    }

    private void ReadThrough(Type type)
    {
        Reach(type.BaseType);
        Reach(type.DeclaringType);
        foreach (var field in type.GetFields(All))
        {
            Reach(field.FieldType);
            foreach (var attribute in field.CustomAttributes) Reach(attribute.AttributeType);
        }
        foreach (var method in type.GetMethods(All)) Reach(method.ReturnType);
        // Unlike GetMethods, this brings the constructors too, and with them the code of field
        // initialisers.
        foreach (var method in type.GetMembers(All).OfType<MethodBase>())
        {
            foreach (var parameter in method.GetParameters()) Reach(parameter.ParameterType);
            foreach (var member in MentionedIn(method))
            {
                Reach(member as Type ?? member.DeclaringType);
                if (member is not MethodInfo called) continue;
                // In a call such as Read<Settings>() the type may be mentioned nowhere but in the
                // generic arguments.
                foreach (var argument in called.GetGenericArguments()) Reach(argument);
            }
        }
    }

    private static IEnumerable<MemberInfo> MentionedIn(MethodBase method)
    {
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < code.Length;)
        {
            var operation = Operations[code[at] == 0xFE ? 0xFE00 | code[at + 1] : code[at]];
            at += operation.Size;
            if (operation.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType
                or OperandType.InlineTok)
            {
                // The token may refer to a type parameter, which resolves only with the arguments
                // of the type and method around it. GetGenericArguments throws on a constructor,
                // hence the question before it.
                yield return method.Module.ResolveMember(BitConverter.ToInt32(code, at), method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            }
            // Every operand must be skipped by its exact size, or the next byte read is no
            // operation. A switch holds a count and that many four-byte targets: three targets
            // take 16 bytes.
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
