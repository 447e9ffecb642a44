/*
 * Gathers the prefabs, sound, text colour and durations used to show alliance quests. The fields
 * are private and can be read through getters but not set through them, and the FIELDS list names
 * each field. A reference that was given no value is empty, which its IsNone tells.
 */
#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The views of alliance quests.
class AllianceQuestSettings final : public SettingsBase {
public:
    // The getters of references and of the colour make no copy, so the result must not outlive
    // this settings object.
    const PrefabAssetReference& MainScreen() const { return _mainScreen; }
    const PrefabAssetReference& QuestCard() const { return _questCard; }
    const PrefabAssetReference& Notification() const { return _notification; }
    const PrefabAssetReference& RewardInfoPopup() const { return _rewardInfoPopup; }
    const PrefabAssetReference& RewardInfoPopupReward() const { return _rewardInfoPopupReward; }
    const PrefabAssetReference& RewardInfoPopupRewardMythical() const { return _rewardInfoPopupRewardMythical; }
    const PrefabAssetReference& BonusObjectiveTooltip() const { return _bonusObjectiveTooltip; }
    const AudioClipAssetReference& RewardShipLandingSfx() const { return _rewardShipLandingSfx; }
    const Color& RegimentTextHighlightColor() const { return _regimentTextHighlightColor; }
    float NotificationVfxDuration() const { return _notificationVfxDuration; }
    float NotificationDuration() const { return _notificationDuration; }

    // A new setting needs an entry here besides its field and getter.
    FIELDS(_mainScreen, _questCard, _notification, _rewardInfoPopup, _rewardInfoPopupReward,
           _rewardInfoPopupRewardMythical, _bonusObjectiveTooltip, _rewardShipLandingSfx, _regimentTextHighlightColor,
           _notificationVfxDuration, _notificationDuration)

private:
    PrefabAssetReference _mainScreen;
    PrefabAssetReference _questCard;
    PrefabAssetReference _notification;
    PrefabAssetReference _rewardInfoPopup;
    PrefabAssetReference _rewardInfoPopupReward;
    PrefabAssetReference _rewardInfoPopupRewardMythical;
    PrefabAssetReference _bonusObjectiveTooltip;
    AudioClipAssetReference _rewardShipLandingSfx;
    Color _regimentTextHighlightColor;
    float _notificationVfxDuration = 1;  // in seconds
    // By default twice the value of the effect duration, but nothing here ties the two together.
    float _notificationDuration = 2;
};

}  // namespace Diza
