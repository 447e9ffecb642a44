#include "ui/tutorial/backKey.h"
#include "engine/input/Keys.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/tapViews.h"

namespace Diza {

bool BackKeyWentDown() {
    return engine::Keys::WentDown(engine::Key::Escape) && !engine::FindComponent<TutorialTalkingCharacterHandler>() &&
           !engine::FindComponent<FullscreenBlockerView>();
}

}  // namespace Diza
