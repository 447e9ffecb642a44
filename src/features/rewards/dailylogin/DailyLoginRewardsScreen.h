#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"

namespace engine {
class Tween;
class UIGrid;
class UIScrollView;
}  // namespace engine

namespace Diza {

enum class DailyLoginRewardStatus;
class DailyLoginRewardWidget;
class DetailedRewardInformationWidget;
class IDailyLoginRewardPresenter;
class ITooltipManager;
class IUIExecutor;
class IViewPresenter;
class ScreenViewManager;
class UIStateHandlerFactory;

/// The month's calendar, and the details of one day.
class DailyLoginRewardsScreenView final : public engine::Component {
public:
    Callback OnCloseRequest;

    void Show() { Object().SetActive(true); }
    void Hide();
    void ShowDetails(bool shown);
    void OnCloseClicked() { CallIfSet(OnCloseRequest); }

    Ref<engine::UILabel> TitleLabel, CollectLabel;
    Ref<engine::UIGrid> Grid;
    Ref<engine::UIScrollView> ScrollView;
    Ref<DetailedRewardInformationWidget> DetailedInfoWidget;
    Ref<engine::SceneObject> SelectedState, UnselectedState;
    Ref<engine::Tween> BuildUpTween, BuildDownTween;

    FIELDS(TitleLabel, CollectLabel, Grid, ScrollView, DetailedInfoWidget, SelectedState, UnselectedState, BuildUpTween,
           BuildDownTween)
    ACTIONS(OnCloseClicked)
};

/// The state of the login calendar. Leaving it claims the day's reward.
class DailyLoginRewardsScreen final : public TransitioningScreen,
                                      public IUIStateHandler<Ptr<IDailyLoginRewardPresenter>>,
                                      public IUIStateHandler<Ptr<IDailyLoginRewardPresenter>, Callback> {
public:
    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    DailyLoginRewardsScreen(Ptr<ITooltipManager> tooltipManager, IUIExecutor& uiExecutor, IViewPresenter& viewPresenter,
                            ScreenViewManager& screenView)
        : _tooltipManager(std::move(tooltipManager)),
          _uiExecutor(uiExecutor),
          _viewPresenter(viewPresenter),
          _screenView(screenView) {}

    engine::Routine OnPreEntry() override;
    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IDailyLoginRewardPresenter>) override { OnEntry(); }
    void OnEntryWithArguments(Ptr<IDailyLoginRewardPresenter> reward, Callback onExitCallback) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    Ref<engine::Tween> transitionInTween() const override;
    Ref<engine::Tween> transitionOutTween() const override;
    void OnTransitionInAnimFinished() override;
    void OnTransitionOutFinished() override;
    void CreateViewIfNull();
    /// Its title, and how far the days are.
    std::pair<std::string, std::vector<DailyLoginRewardStatus>> Calendar() const;
    void SetupGrid();
    void HandleOnRewardWidgetClicked(const Ptr<IDailyLoginRewardPresenter>& reward, DailyLoginRewardWidget& widget);

    Ptr<ITooltipManager> _tooltipManager;
    IUIExecutor& _uiExecutor;
    IViewPresenter& _viewPresenter;
    ScreenViewManager& _screenView;
    Ref<DailyLoginRewardsScreenView> _view;
    std::vector<Ref<DailyLoginRewardWidget>> _rewardWidgets;
    Subscription _calendar;
    Callback _onExitCallback;
};

}  // namespace Diza
