/*
 * Turns SDL's queue of events into calls on the engine: TakeEvents empties the queue, and Take
 * passes each event to AppState, to Input or to the window's own methods. Places of the pointer go
 * through Pixel first, which turns window coordinates into pixels of the picture. Buttons and keys
 * go through Button and KeyOf, and one that these don't know is dropped.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Engine;

public sealed unsafe partial class WindowHost
{
    /// <summary>
    /// Pixels for each unit of SDL's window coordinates; Pixel multiplies by it.
    /// </summary>
    private float _density = 1;
    private double _refreshRate = 60;
    private bool _isMinimised, _isPictureOld;

    private void TakeEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Take(in e);
    }

    private void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                AppState.RequestQuit();
                break;
            // A move to another display can change the density without changing the window's size,
            // so all four lead to a new measurement.
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED
                or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                MeasureWindow();
                break;
            // GpuTarget pushes this event from Show when the driver reports a reset, so the
            // picture is renewed here and not while a frame is being shown.
            case SDL_EventType.SDL_EVENT_RENDER_DEVICE_RESET:
                RenewPicture();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                _isMinimised = true;
                AppState.SetPaused(true);
                break;
            // Maximising a minimised window also brings it back, so both end the pause.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                _isMinimised = false;
                AppState.SetPaused(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                SetFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                SetFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                _isPictureOld = true;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.PointerMove(Pixel(e.motion.x, e.motion.y));
                break;
            // With a button held, the pointer keeps its last place and the press goes on. The
            // place sent otherwise, (-1, -1), lies outside the picture.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !Input.PointerIsDown:
                // Else a button at the edge would stay lit.
                Input.PointerMove(-Vector2.One);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when Button(e.button.Button) is { } button:
                // Without a window manager, a click brings no focus. Who clicks here is back all the same.
                SetFocus(true);
                // The press goes on when the pointer leaves the window.
                SDL_CaptureMouse(true);
                Input.PointerDown(Pixel(e.button.x, e.button.y), button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when Button(e.button.Button) is { } button:
                SDL_CaptureMouse(false);
                Input.PointerUp(Pixel(e.button.x, e.button.y), button);
                break;
            // Pixel multiplies by the density, so it is divided out beforehand. A share of 0.25 in
            // a window 1920 wide at scale 0.5 comes to 240, whatever the density.
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                // A finger's place comes as a share of the window.
                Input.TouchDown(Pixel(e.tfinger.x * _width * _target.Scale / _density, e.tfinger.y * _height * _target.Scale / _density));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Wheel(Pixel(e.wheel.mouse_x, e.wheel.mouse_y), e.wheel.y);
                break;
            // Repeats of a held key are left out, so Input hears of one press until the key is let
            // go. F11 switches full screen here and isn't passed on as a press.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat:
                if (e.key.key == SDL_Keycode.SDLK_F11) IsFullScreen = !IsFullScreen;
                else if (KeyOf(e.key.key) is var down and not Key.None) Input.KeyDown(down);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyOf(e.key.key) is var up and not Key.None:
                Input.KeyUp(up);
                break;
        }
    }

    private static void SetFocus(bool focus)
    {
        AppState.SetFocus(focus);
        MindScreenSaver();
    }

    /// <summary>
    /// At density 2, (100, 50) becomes (200, 100). A fixed picture 1280 wide, shown 640 wide from
    /// the corner of the target, then makes (400, 200) of it.
    /// </summary>
    private Vector2 Pixel(float x, float y) => _fixed?.PixelAt(new Vector2(x, y) * _density) ?? new Vector2(x, y) * _density;

    /// <summary>
    /// Null fails the pattern in Take's cases, so other buttons neither capture the mouse nor reach
    /// Input.
    /// </summary>
    private static PointerButton? Button(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => PointerButton.Left,
        SDLButton.SDL_BUTTON_RIGHT => PointerButton.Right,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
        _ => null,
    };

    /// <summary>
    /// The three ranges count on Key listing its letters, digits and function keys in SDL's order
    /// without gaps: SDLK_C is two after SDLK_A and gives Key.A + 2.
    /// </summary>
    private static Key KeyOf(SDL_Keycode code) => code switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(code - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.D0 + (int)(code - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(code - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        _ => Key.None,
    };
}
