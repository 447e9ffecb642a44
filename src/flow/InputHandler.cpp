#include "flow/InputHandler.h"

#include "engine/input/GestureKit.h"
#include "engine/input/UICamera.h"

namespace Diza {

void InputHandler::Init() { engine::GestureKit::SetFilter(this, ForwardInputToGestures); }

bool InputHandler::ForwardInputToGestures(int, Vec2 position) { return !engine::UICamera::Raycast(position); }

void InputHandler::OnDestroyed() {
    if (engine::GestureKit::Exists()) engine::GestureKit::RemoveFilter(this);
}

}  // namespace Diza
