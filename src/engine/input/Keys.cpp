#include "engine/input/Keys.h"
#include "engine/Player.h"
#include "engine/input/KeyInput.h"
#include <SDL2/SDL_clipboard.h>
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

bool Pastes(const SDL_Keysym& key) {
    return key.sym == SDLK_v && (key.mod & (KMOD_CTRL | KMOD_GUI)) && !(key.mod & KMOD_ALT);
}

std::string Clipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

}  // namespace

KeyInput& KeyInput::Current() { return Player::Current().Part<KeyInput>(); }

void KeyInput::Read(const SDL_Event& event) {
    if (event.type == SDL_TEXTINPUT) {
        Write(event.text.text);
    } else if (event.type == SDL_KEYDOWN && Pastes(event.key.keysym)) {
        Write(Clipboard());
    } else if (event.type == SDL_KEYDOWN) {
        const Key key = KeyOf(event.key.keysym.sym);
        if (!event.key.repeat || Repeats(key)) Press(key);
    }
}

void KeyInput::Press(Key key) {
    if (key != Key::None) _waiting.push_back({key, {}});
}

void KeyInput::Write(std::string_view text) {
    if (!text.empty()) _waiting.push_back({Key::None, std::string(text)});
}

void KeyInput::Run() {
    _strokes.swap(_waiting);
    _waiting.clear();
    _frame = Player::Clock().FrameCount();
}

/// Returns false early in the next frame, before Run has replaced the keys.
bool KeyInput::IsNow() const { return _frame == Player::Clock().FrameCount(); }

bool KeyInput::WentDown(Key key) const {
    return IsNow() && key != Key::None && std::ranges::count(_strokes, key, &Stroke::key) > 0;
}

bool KeyInput::Take(Key key) {
    return WentDown(key) && std::erase_if(_strokes, [key](const Stroke& stroke) { return stroke.key == key; }) > 0;
}

std::vector<Stroke> KeyInput::TakeAll() { return IsNow() ? std::exchange(_strokes, {}) : std::vector<Stroke>(); }

bool Keys::WentDown(Key key) { return KeyInput::Current().WentDown(key); }

bool Keys::Take(Key key) { return KeyInput::Current().Take(key); }

std::vector<Stroke> Keys::TakeAll() { return KeyInput::Current().TakeAll(); }

void Keys::Press(Key key) { KeyInput::Current().Press(key); }

void Keys::Write(std::string_view text) { KeyInput::Current().Write(text); }

}  // namespace engine
