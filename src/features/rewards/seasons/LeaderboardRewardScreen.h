#pragma once
#include "ui/screens/BaseUI.h"

namespace Diza {

class IViewPresenter;
class ResourceController;
class SeasonRewardView;

/// Shows the rewards of a season or of a new bracket, and then opens their chest, which ends the popup.
class LeaderboardRewardScreen final : public BaseUI,
                                      public IUIStateHandler<Ptr<LeaderboardRewardsViewData>>,
                                      public IUIStateHandler<Ptr<LeaderboardRewardsViewData>, Callback> {
public:
    LeaderboardRewardScreen(IUIExecutor& executor, IViewPresenter& viewPresenter,
                            ResourceController& resourceController)
        : _executor(executor), _viewPresenter(viewPresenter), _resourceController(resourceController) {}

    void OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data) override;
    void OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data, Callback onExit) override;
    void OnExit(bool isReentry) override;
    bool CloseRequest() override;

private:
    void Show(const SeasonRewardView& source);
    void Track() const;
    void OpenChest();

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    ResourceController& _resourceController;
    Ptr<LeaderboardRewardsViewData> _data;  // null once the chest is opened or the screen is closed
    Ref<SeasonRewardView> _view;
    Callback _onExit;
};

}  // namespace Diza
