#pragma once
#include "engine/ui/UISprite.h"

namespace Diza {

/// Shows how hard a battle is, and calls `mark` for each skull with whether it counts. The hardest battles have all
/// skulls, in red. On the map, the layout of the BattleIndicator has them like this.
template <class Mark>
void ShowSkulls(const std::vector<Ref<engine::UISprite>>& skulls, int rating, Mark mark) {
    const bool isHardest = rating == std::ssize(skulls);
    for (const Ref<engine::UISprite>& skull : skulls) {
        skull->SetSpriteName(isHardest ? "map_skull_difficulty_hard" : "map_skull_difficulty");
        mark(*skull, rating-- > 0);
    }
}

/// Shows only the skulls that count.
inline void ShowSkulls(const std::vector<Ref<engine::UISprite>>& skulls, int rating) {
    ShowSkulls(skulls, rating, [](engine::UISprite& skull, bool counts) { skull.Object().SetActive(counts); });
}

}  // namespace Diza
