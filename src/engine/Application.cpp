#include "engine/Application.h"
#include "engine/Player.h"

namespace engine {
namespace {

struct Events {
    Event<> sendToBackground;
    Event<> lowMemory;
};

Events& CurrentEvents() { return Player::Current().Part<Events>(); }

}  // namespace

void Application::SetTargetFrameRate(int framesPerSecond) { Player::Current().SetTargetFrameRate(framesPerSecond); }

void Application::Quit() { Player::Current().Quit(); }

bool Application::IsQuitting() { return !Player::Exists() || Player::Current().IsQuitting(); }

void Application::SendToBackground() { OnSendToBackground().Raise(); }

Event<>& Application::OnSendToBackground() { return CurrentEvents().sendToBackground; }

Event<>& Application::OnLowMemory() { return CurrentEvents().lowMemory; }

}  // namespace engine
