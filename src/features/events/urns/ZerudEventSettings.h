#pragma once
#include "assets/settings/ViewSettings.h"
#include "features/events/urns/battle/ZerudEventAbilityConfig.h"

namespace Diza {

/// The templates of the urn event, and its support unit.
class ZerudEventSettings final : public ViewSettings {
public:
    std::vector<AssetReference> Assets() const override {
        return {MainPanel, CurrencyPopupView, RewardPopupView, InfoView};
    }
    AssetReference View() const override { return MainPanel; }

    PrefabAssetReference MainPanel, CurrencyPopupView, RewardPopupView, InfoView;
    Ref<ZerudEventAbilityConfig> AbilityConfig;
    PrefabAssetReference TorchesFX, CurrencyFX;  // each has a ParticleVelocityAttractor

    FIELDS(MainPanel, CurrencyPopupView, RewardPopupView, InfoView, AbilityConfig, TorchesFX, CurrencyFX)
};

}  // namespace Diza
