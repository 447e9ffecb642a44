#pragma once
#include "battle/ui/portraits/BattleResultsPortrait.h"
#include "battle/view/steps/VisualSteps.h"
#include "engine/ui/UIGrid.h"
#include "ui/cards/ConsumableWidget.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/regiments/LevelProgress.h"
#include "ui/presenters/regiments/RegimentHelper.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class ConsumablesController;
class IAudioService;
class IPopupFactory;
class IViewPresenter;

/// Applies potions to a regiment, either one at a time or all that its next rank needs, and animates its XP bar.
class ConsumablesPopupWidget final : public PopupView {
public:
    static Held<IPopup> Open(const ConsumablePopupRequest& request);

    /// `onClose` receives whether the regiment's XP has changed.
    void Show(Ptr<IRegimentPresenter> regiment, FlagCallback onClose);
    void Close() override;
    bool IsShown() const override { return PopupView::IsShown() && Object().IsActive(); }
    bool CanCloseWithBackButton() const override { return !_isCurrentlyApplyingConsumable; }

    void HandleOnApplyConsumableButtonClicked();
    void HandleOnApplyAllNeededConsumableButtonClicked();
    void HandleOnCloseClicked();

    FIELDS_OF(PopupView, _grid, ConsumableNameLabel, ConsumableDescriptionLabel, ConsumeButton,
              ConsumeAllNeedToRankButton, NoConsumables, RegimentPortrait, XpSlider, XpPreviewSlider, XpTextLabel,
              RegimentNameLabel, RegimentRankLabel, RankUpSound)
    ACTIONS(HandleOnApplyConsumableButtonClicked, HandleOnApplyAllNeededConsumableButtonClicked, HandleOnCloseClicked)

private:
    /// The player's level, which no regiment exceeds, and how many of each potion he owns.
    std::vector<int> Stock() const;
    void ShowStock();
    void ShowPortrait();
    std::string RankText(int level) const;
    void SelectConsumableWithWidget(Ptr<IConsumablePresenter> potion, ConsumableWidget& widget);
    void SelectConsumable(Ptr<IConsumablePresenter> potion);
    /// Updates the potion's amount, and selects the potion.
    void RefreshWidgetsOf(const std::string& potionId);
    void UpdateRankUpButton();
    void DisableButtons();

    int XpOfBag() const;
    /// If some of this experience would be lost, asks the player first and returns true.
    bool AsksAboutLoss(int xp);
    void OnLostXpConfirmationPopupClose(bool confirmed);
    void TrackAndApply();
    void ApplyBag();
    void OnAnswered();
    engine::Routine AllowClosingAfterTimeOut();
    void CheckConsumeConfirmationAndApply(const std::vector<LevelProgress>& steps);
    void QueueProgress(const std::vector<LevelProgress>& steps);
    /// True from a tap until its request is answered and its animation has ended.
    bool IsBusy() const { return _isAwaitingAnswer || _isAnimating; }
    void ReturnToChoosing();

    Ref<engine::UIGrid> _grid;
    Ref<engine::UILabel> ConsumableNameLabel, ConsumableDescriptionLabel, XpTextLabel, RegimentNameLabel,
        RegimentRankLabel;
    Ref<engine::UIButton> ConsumeButton, ConsumeAllNeedToRankButton;
    Ref<engine::SceneObject> NoConsumables;
    Ref<BattleResultsPortrait> RegimentPortrait;
    Ref<engine::UIProgressBar> XpSlider, XpPreviewSlider;
    AudioClipAssetReference RankUpSound;

    engine::Service<IAudioService> _audio{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<ConsumablesController> _potions{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<engine::SignalBus> _signals{this};
    Ptr<IRegimentPresenter> _regiment;
    std::vector<Ref<ConsumableWidget>> _consumableWidgets;
    Ptr<IConsumablePresenter> _currentlySelectedConsumable;
    RegimentHelper::Bag<IConsumablePresenter> _neededConsumablesToRankUp;
    FlagCallback _onClose;
    Ptr<VisualSteps> _visualSteps = Make<VisualSteps>();
    bool _didRegimentChangeXp = false;
    bool _isCurrentlyApplyingConsumable = false;  // keeps the popup open until a single potion is answered
    bool _isAwaitingAnswer = false;
    bool _isAnimating = false;
    bool _consumeConfirmed = false;        // whether the player has accepted to lose XP
    bool _useNeededPotionsToRank = false;  // whether the question was about the potions for the next rank
    engine::RoutineHandle _patience;
};

}  // namespace Diza
