#include "engine/Player.h"
#include "engine/drawing/Window.h"
#include "engine/input/ComesUnasked.h"
#include "engine/input/FastTaps.h"
#include "engine/input/GestureInput.h"
#include "engine/input/KeyInput.h"
#include "engine/input/SceneLink.h"
#include "engine/input/TouchInput.h"
#include "engine/input/UICamera.h"
#include "engine/subsystems.h"

namespace engine {
void OpenInput(Player& player) {
    ListClasses<BoxCollider, MeshCollider, UICamera, TapRecognizer, DragRecognizer, PinchRecognizer, TouchGestures,
                SceneLink, FastTaps, ComesUnasked>();
    KeyInput& keys = player.Part<KeyInput>();
    TouchInput& touches = player.Part<TouchInput>();
    GestureInput& gestures = player.Part<GestureInput>();
    Event<const SDL_Event&>& events = player.Part<Window>().events;
    events.Add(&keys, &KeyInput::Read);
    events.Add(&touches, &TouchInput::Read);
    touches.passed.Add(&gestures, &GestureInput::Take);
    touches.wheelPassed.Add(&gestures, &GestureInput::TakeWheel);
    player.At(FrameStep::Input).Add(&keys, &KeyInput::Run);
    player.At(FrameStep::Input).Add(&touches, &TouchInput::Run);
    player.At(FrameStep::Input).Add(&gestures, &GestureInput::Run);
    player.At(FrameStep::Input).Add(&gestures, &GestureInput::RunWheel);
}

}  // namespace engine
