#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "features/rewards/seasons/seasonViews.h"
#include "ui/kit/Held.h"

namespace Diza {

class ITooltipManager;
class LeaderboardsController;
struct PlayerProfilePopupRequest;

struct MedalReward {
    Ref<engine::SceneObject> Root;  // its name is the medal's id
    Ref<engine::UILabel> Amount;

    FIELDS(Root, Amount)
};

/// The popup with a player's rank, army and medals.
class PlayerProfileView final : public LeaderboardPopupView {
public:
    static Held<IPopup> Open(const PlayerProfilePopupRequest& request);

    void Init(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    /// Requests the profile from the server.
    void SetupPlayerProfileView(LeaderboardsController& controller, const std::string& requestedUserId,
                                const std::string& playerName);
    void ShowError(const std::string& userId);
    void ShowRegiments(const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments);
    static std::string PrintArmyScore(double score);

    void CloseButtonClicked() override { Close(); }

    Ref<engine::SceneObject> PlayerInfo, Error, LoadingTicker, isPlayer, isEnemy;
    Ref<engine::UILabel> AllianceTag, PlayerPointsLabel, PlayerRank, ArmyScore, ParagonLevel;
    Ref<engine::UIGrid> RegimentGrid, MedalGrid;
    std::vector<MedalReward> Medals;

    FIELDS_OF(LeaderboardPopupView, PlayerInfo, Error, LoadingTicker, isPlayer, isEnemy, AllianceTag, PlayerPointsLabel,
              PlayerRank, ArmyScore, ParagonLevel, _playerName, RegimentGrid, MedalGrid, Medals)

private:
    void ShowProfile(const PlayerProfile& profile, const std::string& userId);
    void ShowMedals(const PlayerProfile& profile);

    Ref<engine::UILabel> _playerName;
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
