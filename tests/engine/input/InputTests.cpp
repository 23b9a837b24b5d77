/*
 * Feeds hand-made SDL events to an input object and checks what a frame then reports about
 * pointer, touches, keys and typed text. The fixture's helpers hand each event to Take. Sample
 * then moves on by one frame, so events taken between two samples compete for the same frame, and
 * most tests are about how they are spread. Pointer samples by itself while Touches only reads, so
 * Touches called after Pointer describes the same frame.
 */
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"

#include <SDL2/SDL.h>

namespace engine {
namespace {

class Inputs : public testing::Test {
protected:
    // The two sides differ and are small, so that a swapped or unflipped axis shows: SDL counts y
    // downwards, the results upwards, and 20 becomes 100 - 20 = 80.
    Inputs() { Screen.SetSize({200, 100}); }

    void Mouse(uint32_t type, int x, int y, uint8_t button = SDL_BUTTON_LEFT, uint32_t which = 0) {
        SDL_Event event{.type = type};
        // SDL_Event is a union, so the fields have to be written through the member that belongs
        // to the type.
        if (type == SDL_MOUSEMOTION) {
            event.motion.which = which;
            event.motion.x = x;
            event.motion.y = y;
        } else {
            event.button.which = which;
            event.button.button = button;
            event.button.x = x;
            event.button.y = y;
        }
        Input.Take(event);
    }
    // SDL gives fingers as fractions of the window, from its top left: (0.25, 0.25) becomes (50,
    // 75) on this screen.
    void Finger(uint32_t type, int64_t finger, float x = 0.5f, float y = 0.5f) {
        SDL_Event event{.type = type};
        event.tfinger.touchId = 1;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        Input.Take(event);
    }
    void Press(SDL_Keycode key, bool repeat = false) {
        SDL_Event event{.type = SDL_KEYDOWN};
        // The scancode stays unset, so these keys can be recognised by their symbol alone.
        event.key.keysym.sym = key;
        event.key.repeat = repeat;
        Input.Take(event);
    }
    void LoseFocus() {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
        Input.Take(event);
    }
    /// One letter a frame: d(own), u(p), h(eld) or "-"; two if several hold.
    std::string Pointer(int frames = 1) {
        std::string log;
        for (int i = 0; i < frames; ++i) {
            // Each round uses up one frame, and the object stays in the last one for the checks
            // that follow.
            Input.Sample();
            if (Input.PointerDown()) log += 'd';
            if (Input.PointerUp()) log += 'u';
            // Without the second condition, a frame that has both a press and a held pointer would
            // be logged as "dh".
            if (Input.PointerHeld() && !Input.PointerDown()) log += 'h';
            if (!Input.PointerHeld() && !Input.PointerUp()) log += '-';
        }
        return log;
    }
    /// Such as "0b 1m": id and first letter of the phase.
    std::string Touches() {
        std::string log;
        for (int i = 0; i < Input.TouchCount(); ++i) {
            const Touch touch = Input.TouchAt(i);
            // The phase is used as an index into the letters, so their order has to match the
            // values of the enum.
            log += (i ? " " : "") + std::to_string(touch.FingerId) + "bmsec"[static_cast<int>(touch.Phase)];
        }
        return log;
    }

    // Declared before Input, which takes it in its initializer: members are built in the order of
    // their declaration.
    engine::Screen Screen;
    engine::Input Input{Screen};
};

TEST_F(Inputs, SpreadsFastClicksOverFrames) {
    Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
    Mouse(SDL_MOUSEBUTTONUP, 10, 20);
    Mouse(SDL_MOUSEMOTION, 50, 20);
    Mouse(SDL_MOUSEBUTTONDOWN, 50, 20);
    // The first press fills this frame alone. The release, the move and the second press wait,
    // hence position 10 and not 50, and the next four frames read up, down, held, held.
    Input.Sample();
    EXPECT_TRUE(Input.PointerDown());
    EXPECT_EQ(Input.PointerPosition(), (Vector2{10, 80}));
    EXPECT_EQ(Pointer(4), "udhh");
    EXPECT_EQ(Input.PointerPosition(), (Vector2{50, 80}));
    EXPECT_EQ(Input.TouchCount(), 0) << "the mouse is no touch";
}

TEST_F(Inputs, AQuickFlickBeginsWhereItWasPressed) {
    Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
    Mouse(SDL_MOUSEMOTION, 50, 20);
    Input.Sample();
    EXPECT_EQ(Input.PointerPosition(), (Vector2{10, 80}));
    Input.Sample();
    EXPECT_EQ(Input.PointerPosition(), (Vector2{50, 80}));
    Mouse(SDL_MOUSEBUTTONUP, 50, 20);
    // A move behind the release is not part of the drag any more, so the release is reported at 50
    // and not at 90.
    Mouse(SDL_MOUSEMOTION, 90, 20);
    EXPECT_EQ(Pointer(), "u");
    EXPECT_EQ(Input.PointerPosition(), (Vector2{50, 80}));

    Finger(SDL_FINGERDOWN, 70, 0.25f, 0.25f);
    Finger(SDL_FINGERMOTION, 70, 0.5f, 0.25f);
    Input.Sample();
    EXPECT_EQ(Input.TouchAt(0).Position, (Vector2{50, 75}));
    Input.Sample();
    EXPECT_EQ(Input.TouchAt(0).Position, (Vector2{100, 75}));
}

TEST_F(Inputs, TheFirstFingerIsThePointerToo) {
    Finger(SDL_FINGERDOWN, 70, 0.25f, 0.25f);
    // SDL also sends mouse events made from touches, marked with this id. If this one counted, the
    // pointer would jump to (0, 100) instead of staying with the finger at (50, 75).
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_LEFT, SDL_TOUCH_MOUSEID);
    Input.Sample();
    EXPECT_TRUE(Input.PointerDown());
    EXPECT_EQ(Input.PointerPosition(), (Vector2{50, 75}));
    EXPECT_EQ(Touches(), "0b");

    Finger(SDL_FINGERDOWN, 71);
    Finger(SDL_FINGERMOTION, 70, 0.5f, 0.25f);
    EXPECT_EQ(Pointer(), "h");
    EXPECT_EQ(Touches(), "0m 1b");
    EXPECT_EQ(Input.PointerPosition(), (Vector2{100, 75}));

    Finger(SDL_FINGERUP, 70);
    EXPECT_EQ(Pointer(), "u");
    EXPECT_EQ(Touches(), "0e 1s");
    // Finger 71 is still down, but the pointer doesn't pass on to it: it stays up until a new
    // finger comes.
    EXPECT_EQ(Pointer(), "-");
    EXPECT_EQ(Touches(), "1s") << "the id stays with its finger";
    EXPECT_EQ(Input.PointerPosition(), (Vector2{100, 75})) << "the last known place";

    // Id 0 is free again by now and is given out once more. The list keeps the older finger in
    // front, so ids are not positions in it.
    Finger(SDL_FINGERDOWN, 70);
    EXPECT_EQ(Pointer(), "d");
    EXPECT_EQ(Touches(), "1s 0b");
}

TEST_F(Inputs, SpreadsATapOfAFinger) {
    Finger(SDL_FINGERDOWN, 5);
    Finger(SDL_FINGERUP, 5);
    // The same finger comes back before anything was sampled. The first touch needs two frames to
    // begin and end, and only then can the second begin with the same id.
    Finger(SDL_FINGERDOWN, 5);
    std::string log;
    for (int i = 0; i < 4; ++i) log += Pointer() + ":" + Touches() + " ";
    EXPECT_EQ(log, "d:0b u:0e d:0b h:0s ");
}

TEST_F(Inputs, WithoutMultiTouchOnlyTheFirstFingerExists) {
    Finger(SDL_FINGERDOWN, 1);
    Finger(SDL_FINGERDOWN, 2);
    Input.Sample();
    EXPECT_EQ(Touches(), "0b 1b");
    // Takes effect with the next sample: the second finger is cancelled rather than dropped
    // silently, and the first goes on. Finger 3, which comes later, leaves no trace, not even when
    // it is lifted.
    Input.SetMultiTouch(false);
    Input.Sample();
    EXPECT_EQ(Touches(), "0s 1c");
    Finger(SDL_FINGERDOWN, 3);
    Finger(SDL_FINGERUP, 1);
    Finger(SDL_FINGERUP, 3);
    Input.Sample();
    EXPECT_EQ(Touches(), "0e");
    Input.Sample();
    EXPECT_EQ(Touches(), "");
}

TEST_F(Inputs, LosingTheFocusReleasesEverything) {
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
    EXPECT_EQ(Pointer(), "d");
    LoseFocus();
    Mouse(SDL_MOUSEBUTTONUP, 0, 0);  // some systems send it all the same
    // The loss of focus has already released the button, so the late event must not give a second
    // "u".
    EXPECT_EQ(Pointer(2), "u-");

    Finger(SDL_FINGERDOWN, 1);
    Input.Sample();
    // Not sampled before the focus goes, so this finger still gets its beginning, and its
    // cancellation one frame later. Whoever saw it begin also sees it end.
    Finger(SDL_FINGERDOWN, 2);
    LoseFocus();
    EXPECT_EQ(Pointer(), "u");
    EXPECT_EQ(Touches(), "0c 1b");
    EXPECT_EQ(Pointer(), "-");
    EXPECT_EQ(Touches(), "1c");
}

TEST_F(Inputs, KeysGoDownForOneFrameUnlessSomebodyTypes) {
    Press(SDLK_n);
    // The right button has a state of its own and must not press the pointer.
    Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_RIGHT);
    Input.Sample();
    EXPECT_TRUE(Input.KeyDown(Key::N));
    EXPECT_TRUE(Input.SecondaryDown());
    EXPECT_FALSE(Input.PointerDown());
    Press(SDLK_n, true);
    Input.Sample();
    EXPECT_FALSE(Input.KeyDown(Key::N)) << "held, not pressed again";
    EXPECT_FALSE(Input.SecondaryDown());

    Input.SetTyping(true);
    Press(SDLK_n);
    SDL_Event typed{.type = SDL_TEXTINPUT};
    std::strcpy(typed.text.text, "ñ");
    Input.Take(typed);
    Input.Sample();
    EXPECT_FALSE(Input.KeyDown(Key::N));
    EXPECT_EQ(Input.TypedText(), "ñ");
    // For editing, repeats count: a held Backspace goes on deleting, whereas KeyDown above ignores
    // them.
    Press(SDLK_BACKSPACE, true);
    Input.Sample();
    EXPECT_EQ(Input.TypedText(), "");
    EXPECT_TRUE(Input.TypedKey(Key::Backspace));
}

TEST_F(Inputs, LettersAreWhereTheyLieOnAnEnglishKeyboard) {
    constexpr SDL_Keycode CyrillicTse = 0x446, French = SDLK_z;
    // Both symbols come from the key that writes W on an English keyboard, so for letters the
    // scancode has to win over the symbol.
    for (const SDL_Keycode writes : {CyrillicTse, French}) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.scancode = SDL_SCANCODE_W;
        event.key.keysym.sym = writes;
        Input.Take(event);
        // Held keys change as soon as the event is taken, with no sample in between.
        EXPECT_TRUE(Input.KeyHeld(Key::W)) << writes;
        event.type = SDL_KEYUP;
        Input.Take(event);
        EXPECT_FALSE(Input.KeyHeld(Key::W)) << writes;
    }
}

}  // namespace
}  // namespace engine
