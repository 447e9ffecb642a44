#pragma once
#include "base/Event.h"

union SDL_Event;
struct SDL_Window;

namespace engine {

/// The game's window, or an off-screen picture of the same size, with the context that everything is drawn in. A part
/// of the player; without a display there is neither. A game that is sent to the background minimises its window, and
/// is paused while that lasts.
class Window {
public:
    static Window& Current();

    Window();
    ~Window();
    Window(const Window&) = delete;

    /// False without a display, and where no off-screen picture could be opened: then nothing is drawn and the game
    /// goes on. A window that can't be opened is an error.
    bool CanDraw() const { return _context != nullptr; }
    /// In pixels, as all places in the picture.
    int Width() const { return _width; }
    int Height() const { return _height; }
    SDL_Window* Handle() const { return _window; }

    /// Everything that the system tells: fingers, mouse (in pixels), keys, text. Raised in the frame's News step.
    Event<const SDL_Event&> events;

    void ReadEvents();
    /// Shows what has been drawn.
    void Present();

private:
    void Open();
    void Close();
    void TakeSize();
    void ToPixels(SDL_Event& event) const;

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    int _width = 0;
    int _height = 0;
    Subscription _leaving;
};

}  // namespace engine
