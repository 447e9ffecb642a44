#pragma once
#include "ui/kit/ViewSettings.h"

namespace Diza {

/// The templates of a live event's stronghold screen; each event has its own.
class BrigandStrongholdSettings final : public ViewSettings {
public:
    std::vector<AssetReference> Assets() const override { return {MainPanel, RegimentPortraitView, RewardView}; }
    AssetReference View() const override { return MainPanel; }

    PrefabAssetReference MainPanel, RegimentPortraitView, RewardView;

    FIELDS(MainPanel, RegimentPortraitView, RewardView)
};

}  // namespace Diza
