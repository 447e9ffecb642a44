#include "flow/InputHandler.h"

#include "engine/input/GestureKit.h"
#include "engine/input/UICamera.h"

namespace Diza {

void InputHandler::Init() { engine::GestureKit::SetFilter(this, ForwardInputToGestures); }

// The UI also covers the world while a request keeps all touches from it.
bool InputHandler::ForwardInputToGestures(int, Vec2 position) { return !engine::UICamera::CoversSceneAt(position); }

void InputHandler::OnDestroyed() {
    if (engine::GestureKit::Exists()) engine::GestureKit::RemoveFilter(this);
}

}  // namespace Diza
