#pragma once
#include "assets/references/AssetReference.h"
#include "assets/settings/SettingsRef.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

class AllianceQuestSettings;
class AllianceSettings;
class AudioSettings;
class BarracksSettings;
class BattleConfigSettings;
class BattleVisualConfigSettings;
class BoosterSettings;
class BrigandStrongholdSettings;
class CampaignAssetSettings;
class CharacterSettings;
class ChatSettings;
class DailyOfferRegimentBackgroundSettings;
class DewHarborSettings;
class DrillSergeantSettings;
class EventlogSettings;
class FactionAssetSettings;
class ForgeAssetSettings;
class GenericPopupSettings;
class InventorySettings;
class LoadingConstantsSettings;
class LoadingScreenSettings;
class MovieSettings;
class ProjectListSettings;
class RegimentGridSettings;
class SceneSettings;
class ShopSettings;
class StrongholdSettings;
class TooltipSettings;
class UltraProgressionSettings;
class WheelOfFortuneSettings;
class WorldMapSettings;
class ZerudEventSettings;

/// The root of the authored settings, with one field for each feature. It is bound in the root container. Include the
/// header of the settings that you use.
class MasterAssetSettings final : public SettingsBase {
public:
    struct Factory {
        Ref<MasterAssetSettings> Create() const;
    };

    static ObjectAssetReference Reference() { return ObjectAssetReference("0b107c44f7b9eda47b9bff960edcaea2"); }

    /// Returns the override as long as it exists, and otherwise the packaged settings.
    template <class Settings = BattleConfigSettings>
    Settings& BattleSettings() const {
        const SettingsRef<Settings>& settings = _battleSettingsOverride ? _battleSettingsOverride : _battleSettings;
        return *settings;
    }
    /// Refers to battle settings in the downloaded content that replace the packaged ones.
    const DataAssetReference& BattleSettingsOverrideReference() const { return _battleSettingsOverrideReference; }
    template <class Settings = BattleConfigSettings>
    void SetBattleSettingsOverride(std::type_identity_t<Ref<Settings>> settings) {
        _battleSettingsOverride = settings;
        BattleConfigSettingsOverrideLoaded = true;
    }

    SettingsRef<::Diza::BrigandStrongholdSettings> BrigandStrongholdSettings;
    SettingsRef<::Diza::BrigandStrongholdSettings> ZerudStrongholdSettings;
    SettingsRef<::Diza::CharacterSettings> CharacterSettings;
    SettingsRef<::Diza::DailyOfferRegimentBackgroundSettings> DailyOfferRegimentBackgroundSettings;
    SettingsRef<::Diza::ShopSettings> ShopSettings;
    SettingsRef<::Diza::SceneSettings> SceneSettings;
    SettingsRef<::Diza::AudioSettings> AudioSettings;
    SettingsRef<::Diza::MovieSettings> MovieSettings;
    SettingsRef<::Diza::LoadingScreenSettings> LoadingScreenSettings;
    SettingsRef<::Diza::TooltipSettings> TooltipSettings;
    SettingsRef<::Diza::EventlogSettings> EventlogSettings;
    SettingsRef<::Diza::AllianceSettings> AllianceSettings;
    SettingsRef<::Diza::AllianceQuestSettings> AllianceQuestSettings;
    SettingsRef<::Diza::FactionAssetSettings> FactionAssetSettings;
    SettingsRef<::Diza::ChatSettings> ChatSettings;
    SettingsRef<::Diza::StrongholdSettings> StrongholdSettings;
    SettingsRef<::Diza::LoadingConstantsSettings> LoadingConstantsSettings;
    SettingsRef<::Diza::BattleVisualConfigSettings> BattleVisualConfigSettings;
    SettingsRef<::Diza::BoosterSettings> BoosterSettings;
    SettingsRef<::Diza::CampaignAssetSettings> CampaignAssetSettings;
    SettingsRef<::Diza::InventorySettings> InventoryAssetSettings;
    SettingsRef<::Diza::BarracksSettings> BarracksAssetSettings;
    SettingsRef<::Diza::RegimentGridSettings> RegimentGridAssetSettings;
    SettingsRef<::Diza::ForgeAssetSettings> ForgeAssetSettings;
    SettingsRef<::Diza::DrillSergeantSettings> DrillSergeantSettings;
    SettingsRef<::Diza::WheelOfFortuneSettings> WheelOfFortuneSettings;
    SettingsRef<::Diza::WorldMapSettings> WorldMapSettings;
    SettingsRef<::Diza::DewHarborSettings> DewHarborSettings;
    SettingsRef<::Diza::GenericPopupSettings> GenericPopupSettings;
    SettingsRef<::Diza::ProjectListSettings> ProjectListSettings;
    SettingsRef<::Diza::ZerudEventSettings> ZerudEventSettings;
    SettingsRef<::Diza::UltraProgressionSettings> UltraProgression;
    bool BattleConfigSettingsOverrideLoaded = false;

    FIELDS(BrigandStrongholdSettings, ZerudStrongholdSettings, CharacterSettings, DailyOfferRegimentBackgroundSettings,
           ShopSettings, SceneSettings, AudioSettings, MovieSettings, LoadingScreenSettings, TooltipSettings,
           EventlogSettings, AllianceSettings, AllianceQuestSettings, FactionAssetSettings, ChatSettings,
           StrongholdSettings, LoadingConstantsSettings, BattleVisualConfigSettings, BoosterSettings,
           CampaignAssetSettings, InventoryAssetSettings, BarracksAssetSettings, RegimentGridAssetSettings,
           ForgeAssetSettings, DrillSergeantSettings, WheelOfFortuneSettings, WorldMapSettings, DewHarborSettings,
           GenericPopupSettings, ProjectListSettings, ZerudEventSettings, UltraProgression, _battleSettings,
           _battleSettingsOverrideReference)

private:
    SettingsRef<BattleConfigSettings> _battleSettings;
    DataAssetReference _battleSettingsOverrideReference;
    SettingsRef<BattleConfigSettings> _battleSettingsOverride;
};

}  // namespace Diza
