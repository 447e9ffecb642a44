#pragma once
#include "engine/ui/UIButton.h"

namespace Diza {

/// The pictures of a button that is one of several.
struct ChoiceLook {
    const char* chosen;
    const char* other;
};
/// Tabs on the upper edge of their page.
inline constexpr ChoiceLook TabLook{"tab_active", "tab"};
/// Tabs beside their page, and other options.
inline constexpr ChoiceLook OptionLook{"tab_selected", "tab_unselected"};

inline void ShowAsChosen(engine::UIButton& button, bool isChosen, const ChoiceLook& look) {
    button.SetNormalSprite(isChosen ? look.chosen : look.other);
}
/// Highlights the chosen one of these buttons, and no other.
inline void ShowChosen(const std::vector<Ref<engine::UIButton>>& buttons, size_t chosen, const ChoiceLook& look) {
    for (size_t i = 0; i < buttons.size(); ++i) ShowAsChosen(*buttons[i], i == chosen, look);
}

}  // namespace Diza
