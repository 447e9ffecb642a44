#pragma once
#include "assets/settings/ViewSettings.h"

namespace Diza {

/// The views of the regiment grid.
class RegimentGridSettings final : public ViewSettings {
public:
    std::vector<AssetReference> Assets() const override { return {REGIMENT_GRID_PANEL, REGIMENT_GRID_PORTRAIT_WIDGET}; }
    AssetReference View() const override { return REGIMENT_GRID_PANEL; }
    bool HasEffect(std::string_view regimentId) const {
        return std::ranges::count(_regimentWithEffect, regimentId) > 0;
    }

    PrefabAssetReference REGIMENT_GRID_PANEL;
    PrefabAssetReference REGIMENT_GRID_PORTRAIT_WIDGET;

    FIELDS(REGIMENT_GRID_PANEL, REGIMENT_GRID_PORTRAIT_WIDGET, _regimentWithEffect)

private:
    std::vector<std::string> _regimentWithEffect;
};

}  // namespace Diza
