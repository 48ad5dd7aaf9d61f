/*
 * Runs the game inside a WindowHost on a virtual display and checks it from outside, through
 * pushed SDL events and snapshots of the window. A test opens the host first and then brings
 * something into it, either the game itself with GoToTheHub and ClickPlay or a small canvas with
 * Open. Send puts an event into SDL's queue and runs window frames until it has been taken out.
 * AssertLooksLikeHeadless draws the same moment on a plain Skia surface and compares the pixels.
 * Screen, Clock, Logic and SDL's hints and attributes are static state, so the order of calls
 * within a test matters.
 */
using System.Diagnostics;
using System.Numerics;
using SDL;
using SkiaSharp;
using vendrel.links;
using static SDL.SDL3;

namespace Dunmere.Desktop.Tests;

/// <summary>The game in a real window, with events as the window system sends them.</summary>
public sealed class WindowTests : EngineTest, IClassFixture<VirtualDisplay>
{
    [Fact]
    public void The_game_is_played_in_a_real_window_and_drawn_at_each_of_its_sizes()
    {
        using var window = new WindowHost("Test", 960, 540);
        Assert.None(Lines);
        GoToTheHub(window);
        AssertLooksLikeHeadless(window, "window");

        window.Resize(800, 600);
        // The window system answers a resize in its own time, so frames run until the new size has
        // reached Screen.
        Eventually(() => (Screen.Width, Screen.Height) == (800, 600), window.RunFrame);
        AssertLooksLikeHeadless(window, "window after a resize");

        ClickPlay(window, pointsPerPixel: 1);
        AssertLooksLikeHeadless(window, "window in battle");
    }

    [Fact]
    public void No_world_has_holes_where_the_window_leaves_out_what_scenery_and_panels_hide()
    {
        using var window = new WindowHost("Test", 960, 540, waitForScreen: false);
        foreach (var world in World.All)
        {
            var stage = new Stage { world = world.Name, finish = new(150, 0), ground = [new() { left = -20, right = 43 }] };
            // Red is what shows where nothing is drawn, so scenery that was wrongly left out
            // stands out against the headless picture.
            var camera = new SceneObject("Camera") { Position = new(37.3f, 4), Components = { new Camera { ClearColour = SKColors.Red } } };
            // The first two panels overlap, and the third is half transparent: what lies behind
            // that one must still be drawn.
            var panels = new Canvas
            {
                Children =
                {
                    new Panel { Anchor = Anchor.TopLeft, Width = 500, Height = 500 },
                    new Panel { Anchor = Anchor.TopLeft, Width = 400, Height = 400, Offset = new(300, 300) },
                    new Panel { Anchor = Anchor.TopRight, Width = 400, Height = 400, Opacity = 0.5f },
                },
            };
            Scenes.Define(world.Name,
                scene => scene.Roots.Add([camera, StageScenery.Create(stage), StageGroundObjects.Create(stage), panels]));
            Scenes.Load(world.Name);
            // Until each picture has pixels of its own size.
            for (var i = 0; i < 30; i++) window.RunFrame();
            var wrong = AssertLooksLikeHeadless(window, "window in " + world.Name);
            // The average alone would miss a small hole: 100 red pixels on black differ by 85
            // each, which adds only about 0.016 to the average of 960 x 540 pixels, far below the
            // limit of 3.
            Assert.True(wrong < 100, $"{world.Name} has {wrong} pixels of another colour.");
        }
    }

    [Fact]
    public void Without_OpenGL_a_smaller_picture_fills_the_window_and_clicks_find_their_place()
    {
        using var window = new WindowHost("Test", 1600, 900, gpu: false);
        // Going without OpenGL is told in exactly one warning, and the game runs on.
        Assert.Equal(LogLevel.Warning, Assert.Single(Lines).Level);
        GoToTheHub(window);
        Assert.Equal((960, 540), (Screen.Width, Screen.Height));
        AssertLooksLikeHeadless(window, "window without OpenGL");
        // Events come in window points, the interface lies in picture pixels. With 1600 points for
        // 960 pixels, the pixel (480, 270) is clicked at the point (800, 450).
        ClickPlay(window, pointsPerPixel: 1600f / 960);
    }

    [Fact]
    public void The_picture_comes_back_when_the_graphics_driver_was_restarted()
    {
        using var window = new WindowHost("Test", 960, 540);
        GoToTheHub(window);
        // SDL sends this event when what was kept on the graphics device is lost. The pictures
        // must then be made anew, both for the hub shown now and for the battle loaded afterwards.
        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET });
        AssertLooksLikeHeadless(window, "window after a restart of the driver");
        ClickPlay(window, pointsPerPixel: 1);
        AssertLooksLikeHeadless(window, "window in battle after a restart of the driver");
    }

    [Fact]
    public void A_graphics_driver_that_does_not_come_back_ends_the_game_with_a_sentence()
    {
        // The host has to open before the impossible version is set, because SDL reads the
        // attribute when it creates a context. The running context isn't touched; only the attempt
        // after the reset fails.
        using var window = new WindowHost("Test", 960, 540);
        window.RunFrame();
        // No driver has this version, so none opens a second time.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 99);
        // The exception comes out of RunFrame inside Send, which is where the host takes the event
        // from the queue.
        var end = Assert.Throws<HostException>(() => Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET }));
        Assert.StartsWith("The graphics driver has stopped.", end.Message);
    }

    [Fact]
    public void Where_the_processor_draws_a_very_large_window_gets_fewer_pixels_and_clicks_find_their_place()
    {
        using var window = new WindowHost("Test", 3840, 2160);
        GoToTheHub(window);
        // Half the width and half the height leave a quarter of the pixels, so one pixel spans two
        // window points.
        Assert.Equal((1920, 1080), (Screen.Width, Screen.Height));
        AssertLooksLikeHeadless(window, "large window");
        ClickPlay(window, pointsPerPixel: 2);
    }

    [Fact]
    public void OpenGL_is_found_where_there_is_no_X11()
    {
        // The override priority wins over an environment variable for the same hint. SDL reads the
        // hint when video starts, so it is set before the host is made.
        SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen", SDL_HintPriority.SDL_HINT_OVERRIDE);
        try
        {
            using var window = new WindowHost("Test", 960, 540);
            Open(new Canvas { Children = { new Image { Anchor = Anchor.Stretch, Colour = SKColors.Red } } });
            window.RunFrame();
            using var seen = SKBitmap.FromImage(window.Snapshot());
            Assert.Equal(SKColors.Red, seen.GetPixel(480, 270));
            Assert.None(Lines);
        }
        finally
        {
            // The hint holds for the whole process; left in place, it would keep later windows off
            // the virtual display.
            SDL_ResetHint(SDL_HINT_VIDEO_DRIVER);
        }
    }

    /// <summary>
    /// The 1080 x 1920 picture fits the height of 480 at a scale of 0.25, is 270 wide and starts at
    /// x = (960 - 270) / 2 = 345. So x = 340 is still the black border and x = 350 the red picture.
    /// The click at (600, 465) lands on the picture's pixel (1020, 1860), 60 from its right and
    /// lower edges and so in the corner button.
    /// </summary>
    [Fact]
    public void A_picture_of_a_fixed_size_is_scaled_into_the_window_and_clicks_find_their_place_in_it()
    {
        using var window = new WindowHost("Test", 960, 480);
        window.FixPicture(1080, 1920);
        var corner = new Button { Anchor = Anchor.BottomRight, Width = 200, Height = 200, Click = () => Seen.Add("clicked") };
        Open(new Canvas
        {
            Children =
            {
                new Image { Anchor = Anchor.Stretch, Colour = SKColors.Red },
                corner,
            },
        });
        foreach (var type in new[] { SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP })
            Send(window, Button(type, new(600, 465)));

        using var seen = SKBitmap.FromImage(window.Snapshot());
        Assert.Equal((1080, 1920), (Screen.Width, Screen.Height));
        Assert.Equal((SKColors.Black, SKColors.Red), (seen.GetPixel(340, 240), seen.GetPixel(350, 240)));
        Assert.Equal(["clicked"], Seen);
    }

    /// <summary>
    /// Losing the focus saves but doesn't pause; minimising pauses and saves a second time. While
    /// paused, Frame and ForegroundTime keep their values although the host still runs frames, and
    /// RealTime alone goes on.
    /// </summary>
    [Fact]
    public void A_minimised_game_saves_and_stands_still_while_real_time_goes_on()
    {
        using var window = new WindowHost("Test", 480, 270);
        // The display gives a new window the focus whenever it gets to it.
        SDL_SetEventEnabled((uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, false);
        window.RunFrame();
        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST });
        Assert.Equal((false, false, 1), (AppState.HasFocus, AppState.IsPaused, Prefs.Store.Saves));

        var (frame, foreground, real) = (Clock.Frame, Clock.ForegroundTime, Clock.RealTime);
        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED });
        window.RunFrame();
        Assert.Equal((true, 2, frame, foreground), (AppState.IsPaused, Prefs.Store.Saves, Clock.Frame, Clock.ForegroundTime));
        Assert.True(Clock.RealTime > real);

        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_RESTORED });
        // Switching the event off stops SDL's own reports of it; one that is pushed by hand still
        // gets into the queue.
        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED });
        Assert.True(AppState.IsForeground && Clock.Frame > frame);

        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED });
        Assert.True(AppState.QuitRequested);
    }

    /// <summary>
    /// Losing the focus stops the game only where waiting matters: in the battle and its lose menu,
    /// but not in the upgrade menu. The screen saver is held off during the battle and allowed
    /// again once the player is away.
    /// </summary>
    [Fact]
    public void A_battle_and_its_countdown_wait_for_a_player_who_is_at_another_window()
    {
        using var window = new WindowHost("Test", 480, 270);
        SDL_SetEventEnabled((uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, false);
        Assert.True(SDL_ScreenSaverEnabled());
        GoToTheHub(window);
        // He must not fall to the first enemy before his time.
        Logic.HP = 1000;
        ClickPlay(window, pointsPerPixel: 1);
        Assert.False(SDL_ScreenSaverEnabled());
        Universe.instance!.canResurrect = true;
        // The damage far exceeds the 1000 HP set above, so one blow ends the battle, and
        // canResurrect brings up the lose menu with its countdown.
        Scenes.Find<Player>()!.Get<FighterHealth>()!.Damage(100_000, null, 0, 0, Vector2.Zero);
        StepUntil(() => MenuManager.instance!.loseMenu.onScene);

        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST });
        var (frame, real) = (Clock.Frame, Clock.RealTime);
        for (var i = 0; i < 3; i++) window.RunFrame();
        // Here RealTime stands still as well, unlike in a minimised game, so the countdown can't
        // run out unseen.
        Assert.Equal((frame, real, false), (Clock.Frame, Clock.RealTime, AppState.IsPaused));
        Assert.True(SDL_ScreenSaverEnabled());

        // Without a window manager, a click is all that tells of his return.
        Send(window, Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, Vector2.One));
        // The click wakes the game for the one frame that Send runs. It lies at (1, 1), in the
        // corner, and leaves the menu open.
        Assert.Equal((frame + 1, true), (Clock.Frame, MenuManager.instance!.loseMenu.onScene));
        StepUntil(() => MenuManager.instance.upgradeMenu.onScene);
        Send(window, new() { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST });
        frame = Clock.Frame;
        window.RunFrame();
        // In the upgrade menu frames go on without the focus.
        Assert.Equal(frame + 1, Clock.Frame);

        // The next one is loaded meanwhile.
        ((UpgraderMenu)MenuManager.instance.upgradeMenu).BT_Play();
        Eventually(() => AppState.StandsStill, window.RunFrame);
        // The standstill begins only after the shutter has gone, so the player comes back to a
        // visible battle.
        Assert.False(MenuManager.instance.shutter.Object.Active);
    }

    [Fact]
    public void A_weak_device_rests_between_its_frames_and_may_draw_only_every_other_one()
    {
        using var window = new WindowHost("Test", 160, 90);
        var counter = new DrawCounter { Anchor = Anchor.Stretch };
        Open(new Canvas { Children = { counter } });
        DevicePerformanceSwitcher.ApplyProfile(new() { targetFrameRate = 15, renderFrameInterval = 2 });
        var start = Stopwatch.GetTimestamp();
        // Eight frames at 15 a second have seven rests between them, at least 0.467 seconds, and
        // an interval of 2 draws four of them.
        for (var i = 0; i < 8; i++) window.RunFrame();
        // A lower bound alone, which a busy machine can't break.
        Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds > 7 / 15.0);
        Assert.Equal(4, counter.Draws);
    }

    [Fact]
    public void Keys_and_the_wheel_reach_the_game()
    {
        using var window = new WindowHost("Test", 480, 270);
        var list = new Scroll { Anchor = Anchor.Stretch, Content = new Widget { Height = 5000 } };
        Open(new Canvas { Children = { list } });
        Input.KeyPressed += key => Seen.Add($"{key}");

        foreach (var key in new[] { SDL_Keycode.SDLK_ESCAPE, SDL_Keycode.SDLK_F9, SDL_Keycode.SDLK_D, SDL_Keycode.SDLK_F11 })
            Send(window, new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key } });
        // F11 is missing on purpose: the host doesn't pass it on to the game.
        Assert.Equal(["Escape", "F9", "D"], Seen);

        // The pointer is in the middle of the 480 x 270 window, over the list. A negative y is a
        // turn of the wheel towards the player.
        Send(window, new() { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, mouse_x = 240, mouse_y = 135, y = -3 } });
        Frames(50);
        Assert.InRange(list.VerticalPosition, 0.5f, 0.99f);
    }

    [Fact]
    public void A_link_opens_in_the_players_browser()
    {
        // The system's way of opening addresses, replaced by one that writes them down.
        var folder = Directory.CreateDirectory(Platform.DataFolder).FullName;
        var (opener, seen) = (Path.Combine(folder, "xdg-open"), Path.Combine(folder, "seen"));
        // The address is written to another name and then moved, so "seen" exists only once it is
        // complete and the wait below can't read half of it.
        File.WriteAllText(opener, $"#!/bin/sh\necho \"$1\" > '{seen}.new' && mv '{seen}.new' '{seen}'\n");
        // A file written by .NET isn't executable, and the system would pass over it when
        // searching PATH.
        Process.Start("chmod", ["+x", opener]).WaitForExit();
        var path = Environment.GetEnvironmentVariable("PATH")!;
        // The folder comes first, so this xdg-open is found before an installed one; the old path
        // stays behind it because the script needs mv.
        VirtualDisplay.SetVariable("PATH", $"{folder}:{path}");
        try
        {
            using var window = new WindowHost("Test", 480, 270);
            Assert.True(new DeviceLinkOpener().Open("https://example.com/privacy?from=game"));
            // The opener runs in a process of its own and may finish after Open has returned.
            Eventually(() => File.Exists(seen));
            Assert.Equal("https://example.com/privacy?from=game", File.ReadAllText(seen).Trim());
        }
        finally
        {
            VirtualDisplay.SetVariable("PATH", path);
        }
    }

    /// <summary>The way is stepped in frames of a fixed length: no deadline of the game passes on a slow machine.</summary>
    private static void StepUntil(Func<bool> holds)
    {
        Eventually(holds, () => Frames(1));
        // Another 100 frames, two seconds of game time at normal speed, let what has just appeared
        // come to rest before it is clicked or compared.
        Frames(100);
    }

    /// <summary>
    /// Needs an open host. The steps go past the window, so the last RunFrame is what brings its
    /// picture up to date for a snapshot.
    /// </summary>
    private static void GoToTheHub(WindowHost window)
    {
        Phone.StartGame();
        Logic.FirstTime = true;
        StepUntil(() => MenuManager.IsFirstInteractiveReady);
        window.RunFrame();
    }

    /// <summary>
    /// Expects the hub with its Play button. The button's middle goes from interface units to
    /// picture pixels and then, by pointsPerPixel, to window points; it returns when the battle's
    /// menu is on the scene.
    /// </summary>
    private static void ClickPlay(WindowHost window, float pointsPerPixel)
    {
        var at = Interface.ToPixels(Interface.Find("Play")!.Middle) * pointsPerPixel;
        Send(window, Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, at));
        Send(window, Button(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, at));
        StepUntil(() => MenuManager.instance!.gameMenu.onScene);
        window.RunFrame();
    }

    /// <summary>
    /// SDL_Event is a union: the type set in its button part is also the event's own type, on which
    /// Send relies.
    /// </summary>
    private static SDL_Event Button(SDL_EventType type, Vector2 at) =>
        new() { button = new() { type = type, button = (byte)SDLButton.SDL_BUTTON_LEFT, x = at.X, y = at.Y } };

    /// <summary>
    /// At least one frame runs, and more follow while the queue still holds an event of this type,
    /// which may also have come from the window system. When it returns, the game has had the
    /// event.
    /// </summary>
    private static unsafe void Send(WindowHost window, SDL_Event e)
    {
        Assert.True(SDL_PushEvent(&e));
        do window.RunFrame();
        while (SDL_HasEvent(e.type));
    }

    /// <summary>The window's picture is the one that the same game draws without a window, but for single pixels.</summary>
    /// <returns>How many pixels have plainly another colour.</returns>
    private static int AssertLooksLikeHeadless(WindowHost window, string name)
    {
        using var seen = SKBitmap.FromImage(window.Snapshot());
        // The picture is saved before anything is asserted, so a failing one can be looked at too.
        if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            using (var file = File.Create(Path.Combine(folder, name + ".png"))) seen.Encode(file, SKEncodedImageFormat.Png, 90);

        // Zip pairs pixels by their index and stops silently at the shorter list, so different
        // sizes have to fail here.
        Assert.Equal((Screen.Width, Screen.Height), (seen.Width, seen.Height));
        using var surface = SKSurface.Create(new SKImageInfo(seen.Width, seen.Height));
        // The processor keeps its copy of a sheet, to which the window has added since.
        SKGraphics.PurgeResourceCache();
        // No frame is stepped in between, so both pictures show the same moment.
        WorldPicture.DrawFrame(surface.Canvas);
        using var expected = SKBitmap.FromImage(surface.Snapshot());
        // A pixel's difference is the mean of its three colour differences in whole numbers,
        // without alpha: pure red against black gives 255 / 3 = 85.
        var differences = seen.Pixels.Zip(expected.Pixels,
            (a, b) => (Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)) / 3).ToArray();
        Assert.InRange(differences.Average(), 0, 3);
        // More than 24 means that the three channels together differ by at least 75, beyond what
        // smoothed edges are allowed to cost.
        return differences.Count(difference => difference > 24);
    }

    /// <summary>
    /// Counts how often the canvas is really drawn, as opposed to how many frames the game has run.
    /// </summary>
    private sealed class DrawCounter : Widget
    {
        public int Draws { get; private set; }

        protected override void OnDraw(SKCanvas canvas) => Draws++;
    }
}
