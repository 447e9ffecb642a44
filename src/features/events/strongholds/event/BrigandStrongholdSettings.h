#pragma once
#include "assets/settings/ViewSettings.h"

namespace Diza {

/// The templates for the stronghold screen of a live event. Each event has its own settings.
class BrigandStrongholdSettings final : public ViewSettings {
public:
    std::vector<AssetReference> Assets() const override { return {MainPanel, RegimentPortraitView, RewardView}; }
    AssetReference View() const override { return MainPanel; }

    PrefabAssetReference MainPanel, RegimentPortraitView, RewardView;

    FIELDS(MainPanel, RegimentPortraitView, RewardView)
};

}  // namespace Diza
