#pragma once
#include "engine/ui/UISprite.h"

namespace Diza {

/// Sets the picture of each skull, and calls `mark` with whether it counts. The hard pictures are used when the battle
/// has all skulls.
template <class Mark>
void ShowSkulls(const std::vector<Ref<engine::UISprite>>& skulls, int rating, Mark mark) {
    const bool isHard = rating == static_cast<int>(skulls.size());
    for (const Ref<engine::UISprite>& skull : skulls) {
        skull->SetSpriteName(isHard ? "map_skull_difficulty_hard" : "map_skull_difficulty");
        mark(*skull, rating-- > 0);
    }
}

}  // namespace Diza
