#pragma once

#include "engine/input/Input.h"
#include "engine/screen/Screen.h"

#include <SDL2/SDL.h>

namespace engine {

/// Fingers on the screen, as the window system reports them. Places are pixels from the bottom left. The
/// next frame sees what they did.
class TestHand {
public:
    explicit TestHand(Screen& screen) : TestHand(screen, New<Input>(screen)) {}
    TestHand(Screen& screen, Ptr<Input> sees) : _screen(screen), Sees(std::move(sees)) {}

    void Press(Vector2 place, int finger = 1) { Send(SDL_FINGERDOWN, place, finger); }
    void Move(Vector2 place, int finger = 1) { Send(SDL_FINGERMOTION, place, finger); }
    void Release(Vector2 place, int finger = 1) { Send(SDL_FINGERUP, place, finger); }
    /// Over that place, by so many notches; away from the player counts up.
    void TurnWheel(Vector2 place, float notches) {
        SDL_Event event{.type = SDL_MOUSEMOTION};
        event.motion.x = static_cast<int>(place.X);
        event.motion.y = _screen.Size().Y - static_cast<int>(place.Y);
        Sees->Take(event);
        event = {.type = SDL_MOUSEWHEEL};
        event.wheel.preciseY = notches;
        Sees->Take(event);
    }
    void PressKey(SDL_Keycode key) { SendKey(SDL_KEYDOWN, key); }
    void ReleaseKey(SDL_Keycode key) { SendKey(SDL_KEYUP, key); }

private:
    void SendKey(uint32_t kind, SDL_Keycode key) {
        SDL_Event event{.type = kind};
        event.key.keysym.sym = key;
        Sees->Take(event);
    }
    void Send(uint32_t kind, Vector2 place, int finger) {
        SDL_Event event{.type = kind};
        event.tfinger.touchId = 1;
        event.tfinger.fingerId = finger;
        event.tfinger.x = place.X / static_cast<float>(_screen.Size().X);
        event.tfinger.y = 1 - place.Y / static_cast<float>(_screen.Size().Y);
        Sees->Take(event);
    }

    Screen& _screen;

public:
    Ptr<Input> Sees;
};

}  // namespace engine
