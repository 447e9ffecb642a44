#pragma once
#include "engine/ui/UIButton.h"
#include "meta/presenters/observers.h"
#include "ui/cards/stats/RegimentStatWidget.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IUpgradeFinderService;
class IViewPresenter;
class RegimentPortraitWidget;

/// Describes the card of one slot. It offers to train the regiment with the card or to go where the card can be won, or
/// explains why neither is possible. Closing only hides it, because the popup factory reuses it for the next slot.
class TrainingCardPopupWidget final : public UIWidget<TrainingCardPopupWidget>,
                                      public IRegimentUpgradeObserver,
                                      public IPopup {
public:
    static Held<IPopup> Open(const TrainingCardPopupRequest& request);

    void Show(const TrainingCardPopupRequest& request);
    void Close() override;
    bool IsShown() const override { return Object().IsActiveInHierarchy(); }

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        SetUpgrading(true);
    }
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        SetUpgrading(false);
    }
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override {}

    void OnFindClicked();
    void OnDestroyed() override;

    FIELDS_OF(DizaUIWidget, _title, _quality, _quantity, _description, _exception, _upgradeButton, _findButton,
              _trainingCard, _trainingCardRarity, _regimentStats, _trainee)
    ACTIONS(Close, OnFindClicked)

private:
    void ShowStats(const IUpgradePresenter& card);
    /// The slot as it is now: news of the regiment replaces its slots.
    Ptr<IRegimentUpgradeSetItemPresenter> Slot() const;
    bool IsFindable() const;
    int Owned() const;
    void SetUpgrading(bool isUpgrading);
    void RefreshButtons();
    void OnUpgradeClicked();

    engine::Service<IUpgradeFinderService> _finder{this};
    engine::Service<IViewPresenter> _presenter{this};
    Ref<engine::UILabel> _title, _quality, _quantity, _description, _exception;
    Ref<ButtonWithCostWidget> _upgradeButton;
    Ref<engine::UIButton> _findButton;
    Ref<engine::UISprite> _trainingCard, _trainingCardRarity;
    std::vector<Ref<RegimentStatWidget>> _regimentStats;  // further statistics of a card are not shown
    Ref<RegimentPortraitWidget> _trainee;

    Ptr<IUpgradePresenter> _upgrade;  // the player's cards of this kind; may be null
    Ptr<IRegimentPresenter> _regiment;
    std::string _setId, _slotId;
    Callback _onUpgrade, _onClose;
    bool _isUpgrading = false;
    Subscription _following;
};

}  // namespace Diza
