#pragma once
#include "base/Event.h"

union SDL_Event;
struct SDL_Window;

namespace engine {

/// The game's window, or an off-screen picture of the same size, with its OpenGL context. Without a display there is
/// neither. A window opens as the player left it. A game that is sent to the background minimises its window, and is
/// paused while it is minimised. A part of the player.
class Window {
public:
    static Window& Current();
    /// Shows the text in a small window of its own until the player closes it. Needs no player.
    static void ShowMessage(const std::string& text);

    Window();
    ~Window();
    Window(const Window&) = delete;

    /// Returns false without a display, and when no off-screen picture could be created: the game then runs without
    /// drawing. A window that can't be opened is an error.
    bool CanDraw() const { return _context != nullptr; }
    /// The size in pixels, as all screen positions.
    int Width() const { return _width; }
    int Height() const { return _height; }
    SDL_Window* Handle() const { return _window; }

    /// Raised for each SDL event, in the frame's News step: touches, mouse (in pixels), keys and text.
    Event<const SDL_Event&> events;

    void ReadEvents();
    /// Shows the finished picture in the window.
    void Present();

private:
    void Open();
    void Close();
    void StoreSize() const;
    void TakeSize();
    void ToPixels(SDL_Event& event) const;

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    int _width = 0;
    int _height = 0;
    Subscription _leaving;
};

}  // namespace engine
