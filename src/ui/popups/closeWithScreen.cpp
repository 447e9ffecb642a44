#include "ui/popups/closeWithScreen.h"
#include "engine/scene/Component.h"
#include "frame/Follow.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

void CloseWithScreen(engine::Component& popup, Ref<IUIExecutor> screens, Callback close) {
    if (!screens || screens->CurrentState() == State::Init) return;
    const auto hasLeft = [screens, screen = screens->CurrentState()] {
        return !screens || !screens->IsInState(screen);
    };
    Follow(&popup, hasLeft, [close](bool left) {
        if (left) close();
    });
}

}  // namespace Diza
