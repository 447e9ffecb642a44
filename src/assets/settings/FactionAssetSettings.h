/*
 * Holds the prefabs, a sound, the colours and the coin icons of the faction campaigns. The getters
 * for a single colour of a faction go through GetFactionColorDefinitions, which picks the
 * faction's row or the default one, and then take their colour from it. A faction without a row
 * therefore gets its colours from one default set, whereas an existing row is used whole, even
 * where one of its colours was not set.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"
#include "model/config/FactionId.h"

namespace Diza {

/// The colours of one faction and of its stages.
class FactionColors {
public:
    ::Diza::FactionId FactionId() const { return _factionId; }
    // The getter Color has the same name as the type, so inside this class the type must be
    // written as base::Color.
    const base::Color& Color() const { return _color; }
    const base::Color& StageLockedColor() const { return _stageLockedColor; }
    const base::Color& StageHighlightColor() const { return _stageHighlightColor; }
    const base::Color& StageLockedHighlightColor() const { return _stageLockedHighlightColor; }

    FIELDS(_factionId, _color, _stageLockedColor, _stageHighlightColor, _stageLockedHighlightColor)

private:
    ::Diza::FactionId _factionId = ::Diza::FactionId::None;
    base::Color _color;
    base::Color _stageLockedColor;
    base::Color _stageHighlightColor;
    base::Color _stageLockedHighlightColor;
};

// The fields are public, so that GetFactionCoinIcon can hand a pointer to _factionId to FindRow.
// FactionColors keeps its id private, and its lookup is a loop that calls the getter instead.
struct FactionIconSpriteNames {
    std::string _spriteName;
    FactionId _factionId = FactionId::None;
    FIELDS(_spriteName, _factionId)
};

/// The views, colours and icons of the faction campaigns.
class FactionAssetSettings final : public SettingsBase {
public:
    // The getters from here to SfxEnergyPurchase return references to fields of this object, so
    // don't keep them longer than the settings exist.
    const PrefabAssetReference& BattleResultPrefab() const { return _battleResultPrefab; }
    const PrefabAssetReference& MainScreen() const { return _mainScreen; }
    const PrefabAssetReference& FactionInfoPopup() const { return _factionInfoPopup; }
    const PrefabAssetReference& FactionCheatStatus() const { return _factionCheatStatus; }
    const PrefabAssetReference& BattleBriefing() const { return _battleBriefing; }
    // Differs in name from its field, _factionStageConnectionAnimation; the FIELDS list uses the
    // name of the field.
    const PrefabAssetReference& FactionArmyConnectionAnimation() const { return _factionStageConnectionAnimation; }
    const PrefabAssetReference& Tavern() const { return _tavern; }
    const PrefabAssetReference& TavernFactionInfo() const { return _tavernFactionInfo; }
    const PrefabAssetReference& MilestoneRewardWidget() const { return _milestoneRewardWidget; }
    const PrefabAssetReference& EnergyPurchasePopup() const { return _energyPurchasePopup; }
    const PrefabAssetReference& RewardsScreen() const { return _rewardsScreen; }
    const PrefabAssetReference& Story() const { return _story; }
    const PrefabAssetReference& MerchantPanel() const { return _merchantPanel; }
    const PrefabAssetReference& MerchantItemWidget() const { return _merchantItemWidget; }
    const PrefabAssetReference& EnergyFX() const { return _energyFX; }
    const AudioClipAssetReference& SfxEnergyPurchase() const { return _sfxEnergyPurchase; }

    /// Returns the default colours for a faction without colours of its own.
    const FactionColors& GetFactionColorDefinitions(FactionId faction) const;
    // Returns a copy, unlike GetFactionColorDefinitions, so the result doesn't depend on the life
    // of the settings.
    Color GetFactionColor(FactionId faction) const { return GetFactionColorDefinitions(faction).Color(); }
    Color GetFactionStageHighlightColor(FactionId faction) const {
        return GetFactionColorDefinitions(faction).StageHighlightColor();
    }
    Color GetFactionStageLockedColor(FactionId faction) const {
        return GetFactionColorDefinitions(faction).StageLockedColor();
    }
    Color GetFactionStageLockedHighlightColor(FactionId faction) const {
        return GetFactionColorDefinitions(faction).StageLockedHighlightColor();
    }
    /// Returns an empty string for a faction without an icon.
    std::string GetFactionCoinIcon(FactionId faction) const;

    // A new setting has to be added to this list as well as declared below.
    FIELDS(_battleResultPrefab, _mainScreen, _factionInfoPopup, _factionCheatStatus, _battleBriefing,
           _factionStageConnectionAnimation, _tavern, _tavernFactionInfo, _milestoneRewardWidget, _energyPurchasePopup,
           _rewardsScreen, _story, _merchantPanel, _merchantItemWidget, _sfxEnergyPurchase, _defaultFactionColors,
           _factionColors, _factionCoinIconNames, _energyFX)

private:
    PrefabAssetReference _battleResultPrefab;
    PrefabAssetReference _mainScreen;
    PrefabAssetReference _factionInfoPopup;
    PrefabAssetReference _factionCheatStatus;
    PrefabAssetReference _battleBriefing;
    PrefabAssetReference _factionStageConnectionAnimation;
    PrefabAssetReference _tavern;
    PrefabAssetReference _tavernFactionInfo;
    PrefabAssetReference _milestoneRewardWidget;
    PrefabAssetReference _energyPurchasePopup;
    PrefabAssetReference _rewardsScreen;
    PrefabAssetReference _story;
    PrefabAssetReference _merchantPanel;
    PrefabAssetReference _merchantItemWidget;
    AudioClipAssetReference _sfxEnergyPurchase;
    // Returned without a check of its own faction id, which may therefore stay None.
    FactionColors _defaultFactionColors;
    // A second row for the same faction has no effect.
    std::vector<FactionColors> _factionColors;
    std::vector<FactionIconSpriteNames> _factionCoinIconNames;
    PrefabAssetReference _energyFX;
};

}  // namespace Diza
