#include "engine/drawing/Window.h"
#include "engine/Application.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/drawing/Gpu.h"
#include <SDL2/SDL.h>
#include <epoxy/gl.h>

namespace engine {

Window& Window::Current() {
    return Player::Current().Part<Window>();
}

Window::Window() {
    const PlayerSettings& settings = Player::Current().Settings();
    _width = std::max(settings.width, 1);
    _height = std::max(settings.height, 1);
    if (settings.display != Display::None)
        Errors::Try(nullptr, [this] { Open(); });
}

Window::~Window() {
    if (_context) {
        Gpu::End();
        SDL_GL_DeleteContext(_context);
    }
    if (_window)
        SDL_DestroyWindow(_window);
    if (Player::Current().Settings().display != Display::None)
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Open() {
    const bool isOffScreen = Player::Current().Settings().display == Display::OffScreen;
    if (isOffScreen)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const auto check = [](bool isGood, const char* what) {
        if (!isGood)
            throw GameError(std::string(what) + ": " + SDL_GetError() + ". Nothing is drawn");
    };
    check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "there is no display");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    const Uint32 flags = SDL_WINDOW_OPENGL | (isOffScreen ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE);
    _window = SDL_CreateWindow("Diza", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, _width, _height, flags);
    check(_window, "no window could be opened");
    _context = SDL_GL_CreateContext(_window);
    check(_context, "the graphics driver has no OpenGL ES 3");
    SDL_GL_SetSwapInterval(isOffScreen ? 0 : 1);
    if (!isOffScreen)
        SDL_GL_GetDrawableSize(_window, &_width, &_height);
    Gpu::Begin();
}

void Window::ReadEvents() {
    if (!_window)
        return;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        Player& player = Player::Current();
        if (event.type == SDL_QUIT)
            player.Quit();
        else if (event.type == SDL_APP_DIDENTERBACKGROUND)
            player.SetPaused(true);
        else if (event.type == SDL_APP_DIDENTERFOREGROUND)
            player.SetPaused(false);
        else if (event.type == SDL_APP_LOWMEMORY)
            player.Post([] { Application::OnLowMemory().Raise(); });
        else if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            SDL_GL_GetDrawableSize(_window, &_width, &_height);
        Errors::Try(nullptr, [&] { events.Raise(event); });
    }
}

void Window::Present() {
    if (_context && Player::Current().Settings().display == Display::Window)
        SDL_GL_SwapWindow(_window);
}

} // namespace engine
