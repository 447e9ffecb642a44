#include "features/rewards/dailylogin/DailyLoginRewardsScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UIScrollView.h"
#include "features/rewards/dailylogin/IDailyLoginRewardsPresenterSource.h"
#include "frame/Follow.h"
#include "meta/rewards/DailyLoginRewardPresenter.h"
#include "meta/rewards/Reward.h"
#include "ui/cards/displayOptions.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/rewards/widgets/DailyLoginRewardWidget.h"
#include "ui/rewards/widgets/DetailedRewardInformationWidget.h"
#include "ui/rewards/widgets/RewardWidget.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/UIStateHandlerFactory.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/UIScrollViewExtensions.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/teardown.h"
#include "ui/views/ScreenViewManager.h"

namespace Diza {

void DailyLoginRewardsScreenView::Hide() {
    Object().SetActive(false);
    ShowDetails(false);
}

void DailyLoginRewardsScreenView::ShowDetails(bool shown) {
    SelectedState->SetActive(shown);
    UnselectedState->SetActive(!shown);
}

Held<IUIStateBaseHandler> DailyLoginRewardsScreen::CreateHandler(UIStateHandlerFactory& factory) {
    return Make<DailyLoginRewardsScreen>(factory.TooltipManager(), factory.Executor(), factory.ViewPresenter(),
                                         factory.Services().Resolve<ScreenViewManager>());
}

engine::Routine DailyLoginRewardsScreen::OnPreEntry() {
    const LoadingConstantsSettings& templates = UiUtils::Templates();
    return UiUtils::ResourcesManager().PreloadAssetBundlesForAssetsEnum({templates.DAILY_LOGIN_REWARDS_PANEL,
                                                                         templates.DAILY_LOGIN_REWARD_WIDGET,
                                                                         templates.UI.GetPath<RewardWidget>()});
}

void DailyLoginRewardsScreen::OnEntryWithArguments(Ptr<IDailyLoginRewardPresenter>, Callback onExitCallback) {
    _onExitCallback = std::move(onExitCallback);
    OnEntry();
}

void DailyLoginRewardsScreen::OnEntry() {
    CreateViewIfNull();
    _view->Show();
    ShowTransitionInAnimation(0);
    // Another device may collect the day's reward, or begin the next month.
    _calendar = Follow(
        _view.Get(), [this] { return Calendar(); }, [this] { SetupGrid(); });
}

std::pair<std::string, std::vector<DailyLoginRewardStatus>> DailyLoginRewardsScreen::Calendar() const {
    IDailyLoginRewardsPresenterSource& source = _viewPresenter.DailyLoginRewardsPresenterSource();
    std::vector<DailyLoginRewardStatus> days;
    for (const auto& [day, reward] : source.GetLoginRewardsForThisMonth()) days.push_back(reward->Status());
    return {source.LocalizedTitle(), days};
}

void DailyLoginRewardsScreen::CreateViewIfNull() {
    if (_view) return;
    _view = CreateHiddenView<DailyLoginRewardsScreenView>(UiUtils::Templates().DAILY_LOGIN_REWARDS_PANEL);
    _view->DetailedInfoWidget->ItemDisplayOptionsDelegate = [] {
        return ItemDisplayOptions{.NewItem = NewItemEffect::NoEffect};
    };
    _view->DetailedInfoWidget->TrainingCardDisplayOptionsDelegate = [] {
        return TrainingCardDisplayOptions{.NewCard = NewItemEffect::NoEffect};
    };
    _view->OnCloseRequest = Guard(this, [this] { _uiExecutor.CloseState(); });
}

void DailyLoginRewardsScreen::SetupGrid() {
    DisposeAll(_rewardWidgets);
    _view->TitleLabel->SetText(_viewPresenter.DailyLoginRewardsPresenterSource().LocalizedTitle());
    _view->ShowDetails(false);
    const auto onClick = Guard(this, [this](Ptr<IDailyLoginRewardPresenter> reward, DailyLoginRewardWidget& widget) {
        HandleOnRewardWidgetClicked(reward, widget);
    });
    Ref<DailyLoginRewardWidget> collected, collectable;
    for (const auto& [day, reward] : _viewPresenter.DailyLoginRewardsPresenterSource().GetLoginRewardsForThisMonth()) {
        const auto widget = UiUtils::ResourcesManager().CreateInstanceFromPath<DailyLoginRewardWidget>(
            UiUtils::Templates().DAILY_LOGIN_REWARD_WIDGET, _view->Grid->Object());
        widget->Rename("DailyLoginRewardWidget_" + std::to_string(day));
        widget->Show(_tooltipManager, reward, onClick);
        _rewardWidgets.push_back(widget);
        if (reward->Status() == DailyLoginRewardStatus::Collected) collected = widget;
        if (reward->Status() == DailyLoginRewardStatus::Collectable) collectable = widget;
    }
    _view->Grid->Reposition();

    if (collectable) HandleOnRewardWidgetClicked(collectable->Reward(), *collectable);
    _view->CollectLabel->SetText(
        collectable ? Localized("DailyLoginRewards_RewardPopup_CollectButton", collectable->Reward()->Day())
                    : Localized("close"));

    _view->ScrollView->ResetPosition();  // the last month may have been scrolled to its end
    if (collected) UIScrollViewExtensions::ScrollToCenter(*_view->ScrollView, collected->Transform().Position(), true);
}

void DailyLoginRewardsScreen::HandleOnRewardWidgetClicked(const Ptr<IDailyLoginRewardPresenter>& reward,
                                                          DailyLoginRewardWidget& widget) {
    _view->ShowDetails(true);
    const auto show = [this](const auto& presenter) { _view->DetailedInfoWidget->Show(presenter); };
    const Ptr<Reward> prize = reward->Reward();
    prize->CreateRewardPresenter(_viewPresenter, show, show, show, show, show);
    for (const auto& day : _rewardWidgets) day->Deselect();
    widget.Select();
}

void DailyLoginRewardsScreen::OnExit(bool isReentry) {
    if (isReentry) return;
    _calendar.End();  // the page leaves as the player has seen it
    _viewPresenter.CollectDailyLoginReward();
    _screenView.ToggleWorldMapCam(true);
    ShowTransitionOutAnimation();
}

void DailyLoginRewardsScreen::Dispose() { DestroyView(_view); }

Ref<engine::Tween> DailyLoginRewardsScreen::transitionInTween() const { return _view ? _view->BuildUpTween : nullptr; }

Ref<engine::Tween> DailyLoginRewardsScreen::transitionOutTween() const {
    return _view ? _view->BuildDownTween : nullptr;
}

void DailyLoginRewardsScreen::OnTransitionInAnimFinished() {
    TransitioningScreen::OnTransitionInAnimFinished();
    _screenView.ToggleWorldMapCam(false);
}

void DailyLoginRewardsScreen::OnTransitionOutFinished() {
    if (_view) _view->Hide();
    CallIfSet(std::exchange(_onExitCallback, nullptr));
    TransitioningScreen::OnTransitionOutFinished();
}

}  // namespace Diza
