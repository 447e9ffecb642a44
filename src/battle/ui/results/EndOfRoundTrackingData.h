#pragma once
#include "battle/ui/results/BattleResultsTrackingInfo.h"
#include "frame/tracking/IParameterProvider.h"
#include "services/tracking/IEndOfRoundTrackingData.h"
#include <optional>

namespace Diza {

class APlayableMission;
class BattleResultsInfo;
class GameModel;
enum class BattleSide;
class Reward;
struct BaseBattlePayload;
struct ParsedSeasonState;

/// Created for a single call of TrackingController::TrackEndOfRound. It keeps references to its arguments.
class EndOfRoundTrackingData final : public IEndOfRoundTrackingData {
public:
    static constexpr int OUTCOME_LOST = 0;
    static constexpr int OUTCOME_WON = 1;
    static constexpr int OUTCOME_SURRENDERED = 2;

    /// The season and the game model may be null.
    EndOfRoundTrackingData(const BattleResultsInfo& battleResultsInfo,
                           const BattleResultsTrackingInfo& battleResultsTrackingInfo,
                           const BaseBattlePayload& finishBattlePayload, APlayableMission& mission,
                           const std::vector<Ptr<Reward>>& rewards, Ptr<ParsedSeasonState> currentSeason,
                           Ref<GameModel> gameModel);

    TrackingData Values() const override;
    std::optional<std::string> ShireId() const override;
    bool TrackEndOfRoundFunnel() const override { return Outcome() == OUTCOME_WON; }

    int Outcome() const;
    /// Returns the condition for a crushing victory and its limit.
    std::pair<std::string, int> GetCrushingInfo() const;
    std::string ArmyId() const;
    std::string Region() const;
    int PvpPoints() const;
    std::string BestBrigandIslandMedal() const;

private:
    std::vector<std::string> UnitIds(BattleSide side) const;
    /// Returns the first regiment that has collected such an item, or an empty string.
    std::string HolderOf(const std::function<bool(const std::string& itemId)>& isWanted) const;
    std::string MedalHolder(const char* medal) const;
    std::string LootItem(size_t place) const { return place < _filteredRewards.size() ? _filteredRewards[place] : ""; }

    const BattleResultsInfo& _results;
    BattleResultsTrackingInfo _counters;
    std::string _battleId;
    APlayableMission& _mission;
    Ptr<ParsedSeasonState> _currentSeason;
    Ref<GameModel> _gameModel;

    // The rewards by type
    int _hardCurrency = 0;
    int _softCurrency = 0;
    std::optional<std::string> _shardType;  // from the loot wagon
    int _shardAmount = 0;
    std::vector<std::string> _filteredRewards;  // ids of all other rewards
};

}  // namespace Diza
