#include "engine/input/Keys.h"
#include "engine/Player.h"
#include "engine/input/KeyInput.h"
#include <SDL2/SDL_events.h>

namespace engine {
namespace {

Key KeyOf(SDL_Keycode code) {
    if (code >= 'a' && code <= 'z') return static_cast<Key>(code - 'a' + 'A');
    switch (code) {
    case SDLK_AC_BACK:
        return Key::Escape;
    case SDLK_KP_ENTER:
        return Key::Return;
    case SDLK_LEFT:
        return Key::Left;
    case SDLK_RIGHT:
        return Key::Right;
    case SDLK_UP:
        return Key::Up;
    case SDLK_DOWN:
        return Key::Down;
    case SDLK_HOME:
        return Key::Home;
    case SDLK_END:
        return Key::End;
    default:
        return code < 128 ? static_cast<Key>(code) : Key::None;
    }
}

/// Returns whether a key repeats while it is held. Other keys count once, so that one long press closes only one
/// window.
bool Repeats(Key key) {
    switch (key) {
    case Key::Backspace:
    case Key::Delete:
    case Key::Left:
    case Key::Right:
    case Key::Up:
    case Key::Down:
        return true;
    default:
        return false;
    }
}

}  // namespace

KeyInput& KeyInput::Current() { return Player::Current().Part<KeyInput>(); }

void KeyInput::Read(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) {
        Write(event.text.text);
    } else if (event.type == SDL_KEYDOWN) {
        const Key key = KeyOf(event.key.keysym.sym);
        if (!event.key.repeat || Repeats(key)) Press(key);
    }
}

void KeyInput::Press(Key key) {
    if (key != Key::None) _waiting.push_back(key);
}

void KeyInput::Run() {
    _down.swap(_waiting);
    _waiting.clear();
    _text.swap(_waitingText);
    _waitingText.clear();
    _frame = Player::Clock().FrameCount();
}

/// Returns false early in the next frame, before Run has replaced the keys.
bool KeyInput::IsNow() const { return _frame == Player::Clock().FrameCount(); }

bool KeyInput::WentDown(Key key) const {
    return !_down.empty() && IsNow() && std::ranges::find(_down, key) != _down.end();
}

std::string_view KeyInput::Text() const { return IsNow() ? std::string_view(_text) : std::string_view(); }

bool Keys::WentDown(Key key) { return KeyInput::Current().WentDown(key); }

std::string_view Keys::Text() { return KeyInput::Current().Text(); }

void Keys::Press(Key key) { KeyInput::Current().Press(key); }

void Keys::Write(std::string_view text) { KeyInput::Current().Write(text); }

}  // namespace engine
