#include "engine/Player.h"
#include "engine/drawing/Window.h"
#include "engine/input/TouchInput.h"
#include "engine/input/UICamera.h"
#include "engine/view.h"

namespace engine {

void OpenInput(Player& player) {
    Class::List(Class::Of<BoxCollider>());
    Class::List(Class::Of<MeshCollider>());
    Class::List(Class::Of<UICamera>());
    TouchInput& touches = player.Part<TouchInput>();
    player.Part<Window>().events.Add(&touches, &TouchInput::Read);
    player.At(FrameStep::Input).Add(&touches, &TouchInput::Run);
}

} // namespace engine
