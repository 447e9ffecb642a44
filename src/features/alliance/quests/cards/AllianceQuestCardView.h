#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/quests/cards/AllianceQuestCardButtonView.h"
#include "features/alliance/quests/cards/BaseAllianceQuestCardView.h"
#include "features/factions/screens/FactionIconViewExtensions.h"
#include "ui/table/IUITableViewCell.h"
#include <deque>

namespace Diza {

class IAutoFitTooltipManager;
class IRegimentsModel;
class MasterAssetSettings;

struct CharacterIllustrationOffset {
    std::string Name;
    Vec3 Offset;

    FIELDS(Name, Offset)
};

/// The card of one quest slot. When it gets another quest, it fades out its buttons and flips over to show the new
/// quest.
class AllianceQuestCardView final : public BaseAllianceQuestCardView,
                                    public IUITableViewCell,
                                    public IFactionButtonView {
public:
    void Initialize(AllianceQuestCardViewData viewData) override;
    /// Data that arrives during a flip is shown after it.
    void SetData(AllianceQuestCardViewData viewData);
    /// Called in the middle of a flip, when the card is seen edge-on.
    void UpdateView();
    void AnimationEventFlipComplete() { _buttonView->FadeIn(); }
    void ResetUpdateInProgressAnimation();
    bool IsRerollFree() const;
    void HideTooltips();

    void OnRerollButton();
    void OnBonusButton();
    void OnFactionButton();

    std::string ReuseIdentifier() const override { return _reuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    engine::UISprite& FactionBanner() const override { return *_factionBanner; }
    engine::UISprite& FactionBannerBackground() const override { return *_factionBannerBackground; }
    engine::UIButton& FactionButton() const override { return *_factionButton; }
    engine::UISprite* FactionProgressBar() const override { return nullptr; }

    void OnStarted() override;
    void OnDisabled() override;

    FIELDS_OF(BaseAllianceQuestCardView, _descriptionLabel, _goldRewardLabel, _questPointsLabel, _progressLabel,
              _rerollCostLabel, _completionLabel, _bonusPointsLabel, _bonusGoldLabel, _bonusTextLabel,
              _freeRerollButton, _premiumRerollButton, _factionButton, _progressBarContainer, _progressBarContent,
              _bonusDivider, _bonusIcon, _characterSprite, _characterShadowSprite, _factionBanner,
              _factionBannerBackground, _checkMarkContainer, _bonusContainer, _animator, _buttonView,
              _descriptionTextBaseOffsetY, _descriptionTextBaseHeight, _descriptionTextBonusHeight,
              _illustrationOffsets, _questTypeWinLocalizationKey, _questTypePlayLocalizationKey)
    ACTIONS(UpdateView, AnimationEventFlipComplete, OnRerollButton, OnBonusButton, OnFactionButton)

private:
    FactionId Faction() const;
    void UpdateBonusObjective();
    void UpdateRerollButtons();
    void UpdateProgress();
    void UpdateIllustration();

    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<IAutoFitTooltipManager> _tooltips{this};
    Ref<engine::UILabel> _descriptionLabel, _goldRewardLabel, _questPointsLabel, _progressLabel, _rerollCostLabel,
        _completionLabel, _bonusPointsLabel, _bonusGoldLabel, _bonusTextLabel;
    Ref<engine::UIButton> _freeRerollButton, _premiumRerollButton, _factionButton;
    Ref<engine::UISprite> _progressBarContainer, _progressBarContent, _bonusDivider, _bonusIcon, _characterSprite,
        _characterShadowSprite, _factionBanner, _factionBannerBackground;
    Ref<engine::SceneObject> _checkMarkContainer, _bonusContainer;
    Ref<engine::Animator> _animator;
    Ref<AllianceQuestCardButtonView> _buttonView;
    Subscription _rerollFollowed;
    int _descriptionTextBaseOffsetY = 0;
    int _descriptionTextBaseHeight = 0;
    int _descriptionTextBonusHeight = 0;  // the additional height of the description when there is no bonus objective
    std::vector<CharacterIllustrationOffset> _illustrationOffsets;
    std::string _questTypeWinLocalizationKey, _questTypePlayLocalizationKey;

    std::string _reuseIdentifier;
    std::string _illustrationName;
    Ref<engine::SceneObject> _illustration;  // null for a regiment without an illustration
    bool _isUpdating = false;
    std::deque<AllianceQuestCardViewData> _pending;
};

}  // namespace Diza
