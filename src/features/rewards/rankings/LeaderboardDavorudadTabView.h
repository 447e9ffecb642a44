#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

enum class DavorudadTabState { fetching, empty, running, closed, error };

/// Shows the parts of the leaderboard screen that match the state of its list and the selected board.
class LeaderboardDavorudadTabView final : public engine::Component {
public:
    DavorudadTabState CurrentState() const { return _state; }
    void Show(DavorudadTabState state);
    void ToggleSeasonPanel(Season state);
    /// Starts the countdown of the empty or the closed board. The time is in Unix seconds.
    void SetSeasonEnding(int timeStamp);

    Ref<engine::SceneObject> Spinner;  // set by the view
    Ref<engine::SceneObject> SeasonEmpty, SeasonRunning, NoSeasonAvailable, ErrorPanel, BottomPanel;
    Ref<engine::SceneObject> AllTimeTitle, SeasonsTitle, AllTimePanel, SeasonsPanel;
    Ref<engine::UILabel> NoSeasonTitle;
    Ref<TimerWidget> EmptySeasonEndingTime, ClosedSeasonEndingTime;

    FIELDS(SeasonEmpty, SeasonRunning, NoSeasonAvailable, ErrorPanel, BottomPanel, AllTimeTitle, SeasonsTitle,
           AllTimePanel, SeasonsPanel, NoSeasonTitle, EmptySeasonEndingTime, ClosedSeasonEndingTime)

private:
    DavorudadTabState _state = DavorudadTabState::fetching;
};

}  // namespace Diza
