namespace AdDirector;

/// <summary>
/// Keeps objects that a fight needs again and again, so that none is made in the middle of a recording. Idle ones wait, switched
/// off, under a child of the owner.
/// </summary>
internal sealed class AdPool(Component owner, string rootName, string createScope)
{
    private readonly Dictionary<Template, Stack<SceneObject>> _idle = [];
    private readonly Dictionary<SceneObject, Template> _templates = [];
    private SceneObject? _root;

    /// <summary>An idle one or a new one, still switched off.</summary>
    public SceneObject Take(Template template)
    {
        while (IdleOf(template).TryPop(out var instance))
            if (instance.Exists()) return instance;
        return Create(template);
    }

    /// <summary>What the pool hasn't made is destroyed.</summary>
    public void Release(SceneObject? instance)
    {
        if (!instance.Exists()) return;
        if (!_templates.TryGetValue(instance, out var template))
        {
            instance.Destroy();
            return;
        }
        instance.Active = false;
        instance.SetParent(Root(), keepWorldPlace: false);
        IdleOf(template).Push(instance);
    }

    /// <summary>Makes so many more, and lets each of them wake once.</summary>
    public void Warm(Template? template, int count, Action<SceneObject>? prepare = null)
    {
        for (var i = 0; template is not null && i < count; i++)
        {
            var instance = Create(template);
            instance.Active = true;
            prepare?.Invoke(instance);
            Release(instance);
        }
    }

    /// <summary>Destroys all that it has made, also what is in use.</summary>
    public void Clear()
    {
        foreach (var instance in _templates.Keys) instance.Destroy();
        _templates.Clear();
        _idle.Clear();
    }

    private SceneObject Create(Template template)
    {
        using var scope = AdProfiler.Scope(createScope);
        var instance = template.Create();
        (instance.Name, instance.Active) = (template.Name, false);
        Root().Children.Add(instance);
        _templates[instance] = template;
        return instance;
    }

    private SceneObject Root()
    {
        if (!_root.Exists()) owner.Object.Children.Add(_root = new SceneObject(rootName));
        return _root;
    }

    private Stack<SceneObject> IdleOf(Template template) => _idle.TryGetValue(template, out var idle) ? idle : _idle[template] = [];
}
