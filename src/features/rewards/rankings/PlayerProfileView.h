/*
 * Declares the popup that shows one player's profile. Open creates it from the template and starts
 * the setup, which requests the profile and keeps a subscription that requests it again. The
 * replies switch the popup between loading, profile and error.
 */
#pragma once
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "features/rewards/seasons/seasonViews.h"
#include "ui/kit/Held.h"

namespace Diza {

class IUltraProgressionService;
class LeaderboardsController;
class ScreenServices;
struct PlayerProfilePopupRequest;

// A medal's widget and the label for its amount. ShowMedals hides Root if its name differs from
// the configured id at the same position.
struct MedalReward {
    Ref<engine::SceneObject> Root;  // its name is the medal's id
    Ref<engine::UILabel> Amount;

    FIELDS(Root, Amount)
};

/// The popup with a player's rank, army and medals.
class PlayerProfileView final : public LeaderboardPopupView {
public:
    // Creates the popup and sends the first request at once. The caller gets it in its loading
    // state.
    static Held<IPopup> Open(const PlayerProfilePopupRequest& request);

    /// Requests the profile from the server.
    void SetupPlayerProfileView(const std::string& requestedUserId, const std::string& playerName);
    // Leaves a profile that is already visible in place and logs the failure in either case.
    void ShowError(const std::string& userId);
    void ShowRegiments(const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments);
    static std::string PrintArmyScore(double score);

    void CloseButtonClicked() override { Close(); }

    Ref<engine::SceneObject> PlayerInfo, Error, LoadingTicker, isPlayer, isEnemy;
    Ref<engine::UILabel> AllianceTag, PlayerPointsLabel, PlayerRank, ArmyScore, ParagonLevel;
    Ref<engine::UIGrid> RegimentGrid, MedalGrid;
    // Has to be in the order of MetaGameConstants::MedalTypes, because the two are paired by
    // index.
    std::vector<MedalReward> Medals;

    FIELDS_OF(LeaderboardPopupView, PlayerInfo, Error, LoadingTicker, isPlayer, isEnemy, AllianceTag, PlayerPointsLabel,
              PlayerRank, ArmyScore, ParagonLevel, _playerName, RegimentGrid, MedalGrid, Medals)

private:
    void RequestProfile(const std::string& requestedUserId);
    void ShowProfile(const PlayerProfile& profile, const std::string& userId);
    void ShowMedals(const PlayerProfile& profile);

    engine::Service<LeaderboardsController> _leaderboards{this};
    engine::Service<IUltraProgressionService> _paragon{this};
    engine::Service<ScreenServices> _screenServices{this};
    Ref<engine::UILabel> _playerName;
    // Its callback holds the requested id, so each setup has to replace it along with the player.
    Subscription _merits;
};

}  // namespace Diza
