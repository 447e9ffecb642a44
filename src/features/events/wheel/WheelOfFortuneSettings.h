/*
 * Holds the asset references of the event and hands them out in two ways: as a list of the views
 * through Assets, and one by one through the getters or the public fields.
 */
#pragma once
#include "assets/settings/ViewSettings.h"
#include "features/events/lottery/ParticleSettings.h"
#include "frame/IAudioService.h"

namespace Diza {

/// The templates and sounds of the wheel event.
class WheelOfFortuneSettings final : public ViewSettings {
public:
    PrefabAssetReference MainPanel, InfoPanel, CurrencyPopupView, RewardPopupView, AnnouncementView;
    ::Diza::ParticleSettings ParticleSettings;
    AudioClipAssetReference ViewOpenSound, WheelPrizeSound, WaterSplashSound, CannonFireSound, WheelTurn,
        WheelTurnStopping;
    PrefabAssetReference ConsumablePopup, ItemPopup, ResourcePopup;  // the tooltips

    // Lists the five views only. Sounds, tooltips and particle settings are not part of it.
    std::vector<AssetReference> Assets() const override {
        return {MainPanel, CurrencyPopupView, RewardPopupView, InfoPanel, AnnouncementView};
    }
    AssetReference View() const override { return MainPanel; }
    // This getter and the three below return references into this object, so they must not outlive
    // the settings.
    const IAssetReference& Info() const { return InfoPanel; }
    const IAssetReference& CurrencyPopup() const { return CurrencyPopupView; }
    const IAssetReference& RewardPopup() const { return RewardPopupView; }
    const IAssetReference& Announcement() const { return AnnouncementView; }

    // Names each data member above, so a new one belongs here too.
    FIELDS(MainPanel, InfoPanel, CurrencyPopupView, RewardPopupView, AnnouncementView, ParticleSettings, ViewOpenSound,
           WheelPrizeSound, WaterSplashSound, CannonFireSound, WheelTurn, WheelTurnStopping, ConsumablePopup, ItemPopup,
           ResourcePopup)
};

}  // namespace Diza
