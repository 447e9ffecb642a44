#pragma once
#include "assets/references/AssetReference.h"
#include "engine/animation/Animator.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/quests/cards/cardViewData.h"
#include "frame/Callback.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IRegimentPresenter;
class MasterAssetSettings;

struct AllianceQuestNotificationViewData {
    AllianceQuestNotificationViewData(const ParsedAllianceQuestStaticData& definition,
                                      const ParsedAllianceQuestDynamicData& quest,
                                      const AllianceQuestCardBonusObjectiveViewData& bonus,
                                      const IRegimentPresenter& regiment);

    std::string RegimentID;
    int ProgressCurrent;
    int ProgressTotal;
    AllianceQuestCondition Condition;
    std::string RegimentNameLocaKey;
    AssetReference PortraitAtlasPath;
    std::string PortraitIcon;
    AllianceQuestCardBonusObjectiveViewData BonusObjective;
};

/// Tells the player, on top of a battle's results, that a quest has progressed. It closes at a tap or after some time,
/// and destroys itself.
class AllianceQuestNotificationView final : public engine::Component, public IView<AllianceQuestNotificationViewData> {
public:
    /// Called when the panel has left the screen.
    Callback OnDismiss;

    void Initialize(AllianceQuestNotificationViewData viewData) override;
    engine::Transform& Transform() const override { return Component::Transform(); }
    void PerformDismiss();

    FIELDS(_headerLabel, _progressLabel, _characterSprite, _progressBar, _questFinishedEffect, _animator,
           _bonusContainer, _bonusTitleLabel, _bonusSprite, _bonusPointLabel, _bonusGoldLabel, _exitDuration)
    ACTIONS(PerformDismiss)

private:
    void ShowBonus(const AllianceQuestCardBonusObjectiveViewData& bonus);
    engine::Routine FillProgressBar(float target, float duration, bool isFinished);

    engine::Service<MasterAssetSettings> _settings{this};
    Ref<engine::UILabel> _headerLabel, _progressLabel, _bonusTitleLabel, _bonusPointLabel, _bonusGoldLabel;
    Ref<engine::UISprite> _characterSprite, _bonusSprite;
    Ref<engine::UIProgressBar> _progressBar;
    Ref<engine::SceneObject> _questFinishedEffect, _bonusContainer;
    Ref<engine::Animator> _animator;
    float _exitDuration = 1;  // in seconds
    bool _isDismissed = false;
};

}  // namespace Diza
