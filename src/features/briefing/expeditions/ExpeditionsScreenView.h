#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class Tween;
class UIButton;
}  // namespace engine

namespace Diza {

class ButtonWithCostWidget;
class ExpeditionButton;
class ExpeditionsSlotsGrid;
class ExpeditionsTabsWidget;
class IExpeditionDataPresenter;
class IExpeditionPresenter;
class IExpeditionSlotPresenter;
class IPopupFactory;
class IPurchaseService;
class IRegimentPresenter;
class IRegimentsModel;
class IViewPresenter;
class RewardsGridWidget;

/// Shows the expedition that is being planned, is away, or has come back. The device remembers the last plan.
class ExpeditionsScreenView final : public ScreenViewAggregate {
public:
    Callback OnClose, OnConfirm, OnCancel;

    void Init();
    void UpdateExpeditionState();
    void RefreshTime();
    /// Null only while there are no expeditions.
    const Ptr<IExpeditionPresenter>& SelectedExpedition() const { return _selectedExpedition; }
    void SelectExpedition(const Ptr<IExpeditionPresenter>& expedition);
    void UnLock() override;

    void OnCloseClicked() { CallIfSet(OnClose); }
    void OnConfirmClicked() { CallIfSet(OnConfirm); }
    void OnCancelClicked() { CallIfSet(OnCancel); }
    void OnResetClicked();

    Ref<engine::UILabel> RegimentsHeading, ExperienceRewardLabel, TimeLeftLabel;
    Ref<engine::Tween> ExperienceFlash;
    Ref<ExpeditionsSlotsGrid> SlotsGrid;
    Ref<RewardsGridWidget> RewardsGrid;
    Ref<ExpeditionsTabsWidget> ExpeditionButtonsGrid;
    Ref<engine::SceneObject> Road, TimerObject;
    Ref<ButtonWithCostWidget> ConfirmButton, ResetButton;
    Ref<engine::UIButton> CancelButton;

    FIELDS_OF(BaseScreenView, RegimentsHeading, Road, ExperienceRewardLabel, TimeLeftLabel, ExperienceFlash, SlotsGrid,
              RewardsGrid, ExpeditionButtonsGrid, TimerObject, ConfirmButton, ResetButton, CancelButton)
    ACTIONS(OnCloseClicked, OnConfirmClicked, OnCancelClicked, OnResetClicked)

private:
    void OnHide() override;
    void ShowAvailableState();
    void ShowRunningState();
    void ShowClaimableState();
    void ShowRoad(bool isShown, std::string_view heading);
    void ShowCountdown(bool isRunning);
    void EnableButtons();
    void ShowExpeditionRewards(const IExpeditionPresenter& expedition);
    Ptr<IExpeditionPresenter> GetPreselectedExpedition() const;
    void SetRegimentsFromSettings();
    void HandleTabSelectionChanged(ExpeditionButton& tab);
    void HandleRegimentPutInSlot(int slotId, const Ptr<IRegimentPresenter>& regiment);
    void HandleOnBuySlotTapped(const Ptr<IExpeditionSlotPresenter>& slot);
    void UnlockSlot(const std::string& slotId);

    engine::Service<IPopupFactory> _popups{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IPurchaseService> _purchases{this};
    engine::Service<IRegimentsModel> _regiments{this};
    Ptr<IExpeditionDataPresenter> _expeditions;
    Ptr<IExpeditionPresenter> _selectedExpedition;
};

}  // namespace Diza
