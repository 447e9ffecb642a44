#pragma once
#include "ui/screens/BaseUI.h"

namespace Diza {

class SeasonRewardView;

/// Tells what a season or a new bracket has paid, and goes on to its chest, which then ends the popup.
class LeaderboardRewardScreen final : public BaseUI,
                                      public IUIStateHandler<Ptr<LeaderboardRewardsViewData>>,
                                      public IUIStateHandler<Ptr<LeaderboardRewardsViewData>, Callback> {
public:
    explicit LeaderboardRewardScreen(IUIExecutor& executor) : _executor(executor) {}

    void OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data) override;
    void OnEntryWithArguments(Ptr<LeaderboardRewardsViewData> data, Callback onExit) override;
    void OnExit(bool isReentry) override;
    bool CloseRequest() override;

private:
    void Show(const SeasonRewardView& source);
    void Track() const;
    void OpenChest();

    IUIExecutor& _executor;
    Ptr<LeaderboardRewardsViewData> _data;  // while entered
    Ref<SeasonRewardView> _view;
    Callback _onExit;
};

}  // namespace Diza
