/*
 * Answers the back key query from the Escape key, and searches for the covering views only once it
 * went down.
 */
#include "tutorial/views/backKey.h"
#include "engine/input/Keys.h"
#include "tutorial/views/TutorialTalkingCharacterHandler.h"
#include "tutorial/views/tapViews.h"

namespace Diza {

bool BackKeyWentDown() {
    return engine::Keys::WentDown(engine::Key::Escape) && !engine::FindComponent<TutorialTalkingCharacterHandler>() &&
           !engine::FindComponent<FullscreenBlockerView>();
}

}  // namespace Diza
