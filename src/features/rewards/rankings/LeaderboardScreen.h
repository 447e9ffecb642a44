#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "ui/screens/TransitioningScreen.h"

namespace Diza {

class GameConfig;
class ICrashlyticsService;
class LeaderboardScreenView;
class LeaderboardsController;

/// The screen of the leaderboards. It caches each reply for some time, even while it is closed.
class LeaderboardScreen final : public TransitioningScreen, public IUIStateHandler<AnimationInformation> {
public:
    LeaderboardScreen(LeaderboardsController& controller, IUIExecutor& executor, GameConfig& gameConfig,
                      ICrashlyticsService& crashlyticsService);

    void OnEntry() override { OnEntryWithArguments({}); }
    void OnEntryWithArguments(AnimationInformation info) override;
    void OnExit(bool isReentry) override;
    void Dispose() override { _view = nullptr; }

    void RefreshRanking(LeaderboardRankingType type);

private:
    /// The cached reply of one ranking. `season` is used for the monthly ranking, `allTime` for the others.
    struct Slot {
        bool isFetching = false;
        Ptr<RankingResults> allTime;
        Ptr<MonthlyRankings> season;
        double cachedAt = 0;  // in Unix seconds
    };

    Ref<engine::Tween> transitionInTween() const override;
    Ref<engine::Tween> transitionOutTween() const override;
    void OnTransitionInAnimFinished() override;
    void OnTransitionOutFinished() override;

    void Show(float delay);
    void FetchAnew();
    Slot& SlotOf(LeaderboardRankingType type) { return _slots.at(static_cast<size_t>(type)); }
    void Fetch(LeaderboardRankingType type);
    /// Null replies mean that the request has failed.
    void OnFetched(LeaderboardRankingType type, Ptr<RankingResults> allTime, Ptr<MonthlyRankings> season);
    void ShowRanking(const Ptr<RankingResults>& results);
    void ShowLeaderboard(const Ptr<MonthlyRankings>& rankings);

    LeaderboardsController& _controller;
    IUIExecutor& _executor;
    double _refreshTime;  // in seconds
    ICrashlyticsService& _crashlyticsService;
    std::array<Slot, 6> _slots;
    Ref<LeaderboardScreenView> _view;
    Subscription _phase;  // of the season
    Subscription _merits;
    bool _isEntered = false;
};

}  // namespace Diza
