#include "engine/drawing/Window.h"
#include "engine/Application.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Gpu.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/ui/Style.h"
#include <SDL2/SDL.h>
#include <epoxy/gl.h>

namespace engine {
namespace {

constexpr const char* Title = "Diza";

constexpr std::string_view WidthKey = "window_width";
constexpr std::string_view HeightKey = "window_height";
constexpr std::string_view MaximizedKey = "window_isMaximized";

constexpr int SmallestWidth = 480;
constexpr int SmallestHeight = 320;

bool IsWindowEvent(const SDL_Event& event, std::initializer_list<SDL_WindowEventID> kinds) {
    return event.type == SDL_WINDOWEVENT && std::ranges::count(kinds, event.window.event) > 0;
}

/// On a desktop, minimising the window counts as entering the background.
bool EntersBackground(const SDL_Event& event) {
    return event.type == SDL_APP_DIDENTERBACKGROUND || IsWindowEvent(event, {SDL_WINDOWEVENT_MINIMIZED});
}

/// Some desktops don't report that a window was restored, but all of them report its focus.
bool EntersForeground(const SDL_Event& event) {
    return event.type == SDL_APP_DIDENTERFOREGROUND ||
           IsWindowEvent(event, {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED});
}

/// Returns the place on the desktop for a window of this size. One that is too large becomes smaller, so that all of it
/// and its title bar are in reach.
SDL_Rect PlaceOnScreen(int width, int height) {
    constexpr int TitleBar = 40;
    width = std::max(width, SmallestWidth);
    height = std::max(height, SmallestHeight);
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(0, &free) != 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
    free.h -= TitleBar;
    width = std::min(width, free.w);
    height = std::min(height, free.h);
    return {free.x + (free.w - width) / 2, free.y + (free.h - height) / 2, width, height};
}

}  // namespace

Window& Window::Current() { return Player::Current().Part<Window>(); }

void Window::ShowMessage(const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, Title, text.c_str(), nullptr);
}

Window::Window() {
    const PlayerSettings& settings = Player::Current().Settings();
    _width = std::max(settings.width, 1);
    _height = std::max(settings.height, 1);
    if (settings.display == Display::None) return;
    try {
        Open();
    } catch (...) {
        Close();
        if (settings.display == Display::Window) throw;  // there is no point in a game that can't be seen
        Errors::ReportCurrent();
    }
}

Window::~Window() {
    if (Player::Current().Settings().display != Display::None) Close();
}

void Window::Open() {
    const bool isOffScreen = Player::Current().Settings().display == Display::OffScreen;
    if (isOffScreen) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // The threads of Mesa's software renderer sometimes write to memory that it has already freed. Only a window
        // needs them for its frame rate.
        setenv("LP_NUM_THREADS", "0", false);
    }
    const auto check = [](bool isGood, const char* what) {
        const std::string reason = SDL_GetError();
        if (!isGood) throw GameError(what + (reason.empty() ? reason : " (" + reason + ")"));
    };
    const bool isOpen = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    const std::string_view driver = isOpen ? SDL_GetCurrentVideoDriver() : "";
    if (isOpen) SDL_ClearError();
    check(isOpen && (isOffScreen || (driver != "offscreen" && driver != "dummy")),  // SDL may have chosen these itself
          "there is no display to open a window on; with SDL_VIDEODRIVER=offscreen the game runs without one");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    constexpr const char* NoDriver = "the graphics driver has no OpenGL ES 3; LIBGL_ALWAYS_SOFTWARE=1 draws without it";
    Uint32 flags =
        SDL_WINDOW_OPENGL | (isOffScreen ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!isOffScreen && !Player::Current().Settings().hasFixedSize) {
        _width = KeyValueStore::GetInt(WidthKey, _width);
        _height = KeyValueStore::GetInt(HeightKey, _height);
        if (KeyValueStore::GetInt(MaximizedKey)) flags |= SDL_WINDOW_MAXIMIZED;
    }
    const SDL_Rect place = isOffScreen ? SDL_Rect{0, 0, _width, _height} : PlaceOnScreen(_width, _height);
    _window = SDL_CreateWindow(Title, place.x, place.y, place.w, place.h, flags);
    check(_window, NoDriver);
    _context = SDL_GL_CreateContext(_window);
    check(_context, NoDriver);
    SDL_GL_SetSwapInterval(isOffScreen ? 0 : 1);
    if (!isOffScreen) {
        SDL_SetWindowMinimumSize(_window, SmallestWidth, SmallestHeight);
        _leaving = Application::OnSendToBackground().Listen([this] { SDL_MinimizeWindow(_window); });
        TakeSize();
        glClearColor(Style::Night.r, Style::Night.g, Style::Night.b, 1);  // shown until the first scene is loaded
        glClear(GL_COLOR_BUFFER_BIT);
        Present();
    }
    Gpu::Begin();
}

void Window::Close() {
    const PlayerSettings& settings = Player::Current().Settings();
    if (_window && settings.display == Display::Window && !settings.hasFixedSize) StoreSize();
    if (_context) {
        Gpu::End();
        SDL_GL_DeleteContext(std::exchange(_context, nullptr));
    }
    if (_window) SDL_DestroyWindow(std::exchange(_window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

/// Stores how the player leaves the window. One that is maximised keeps the size that was stored before.
void Window::StoreSize() const {
    const bool isMaximized = SDL_GetWindowFlags(_window) & SDL_WINDOW_MAXIMIZED;
    KeyValueStore::SetInt(MaximizedKey, isMaximized);
    if (isMaximized) return;
    int width = 0, height = 0;
    SDL_GetWindowSize(_window, &width, &height);
    KeyValueStore::SetInt(WidthKey, width);
    KeyValueStore::SetInt(HeightKey, height);
}

void Window::TakeSize() {
    SDL_GL_GetDrawableSize(_window, &_width, &_height);
    _width = std::max(_width, 1);
    _height = std::max(_height, 1);
}

/// Converts a position from the units of the window system to pixels. High-resolution displays have several pixels per
/// unit.
void Window::ToPixels(SDL_Event& event) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_window, &width, &height);
    const auto scale = [&](Sint32& x, Sint32& y) {
        x = x * _width / std::max(width, 1);
        y = y * _height / std::max(height, 1);
    };
    if (event.type == SDL_MOUSEMOTION) {
        scale(event.motion.x, event.motion.y);
        scale(event.motion.xrel, event.motion.yrel);
    } else if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP) {
        scale(event.button.x, event.button.y);
    }
}

void Window::ReadEvents() {
    if (!_window) return;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        Player& player = Player::Current();
        if (event.type == SDL_QUIT)
            player.Quit();
        else if (EntersBackground(event))
            player.SetPaused(true);
        else if (EntersForeground(event))
            player.SetPaused(false);
        else if (event.type == SDL_APP_LOWMEMORY)
            player.Post([] { Application::OnLowMemory().Raise(); });
        else if (IsWindowEvent(event, {SDL_WINDOWEVENT_SIZE_CHANGED}))
            TakeSize();
        ToPixels(event);
        Errors::Try(nullptr, [&] { events.Raise(event); });
    }
}

void Window::Present() {
    if (_context && Player::Current().Settings().display == Display::Window) SDL_GL_SwapWindow(_window);
}

}  // namespace engine
