#pragma once
#include "base/Ptr.h"
#include "meta/rewards/Reward.h"
#include "model/map/Shire.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IStartNewBattleService;
class ITutorialService;
class IViewPresenter;
class IWorldMapPopupQueue;
class RewardTokenController;
class UpdateVorgauntLevelModelCommand;
class WorldMapController;
struct VorgauntLevelModel;

/// What the last battle has changed, for the arrival on the map. The shire is stored, so that it outlasts a restart.
class LastBattle final : public base::Object {
public:
    static constexpr std::string_view LAST_PLAYED_MISSION_PLAYER_PREFS = Shire::LastPlayedKey;

    LastBattle(WorldMapController& world, RewardTokenController& rewardTokens, IStartNewBattleService& battles,
               ITutorialService& tutorials, GameModel& gameModel, VorgauntLevelModel& levelModel,
               UpdateVorgauntLevelModelCommand& levelUpdate, IViewPresenter& presenters,
               IWorldMapPopupQueue& popupQueue, engine::SignalBus& signals, const Reward::Factory& rewardFactory)
        : _world(world),
          _rewardTokens(rewardTokens),
          _battles(battles),
          _tutorials(tutorials),
          _gameModel(gameModel),
          _levelModel(levelModel),
          _levelUpdate(levelUpdate),
          _presenters(presenters),
          _popupQueue(popupQueue),
          _signals(signals),
          _rewardFactory(rewardFactory) {}

    /// Only the next arrival uses the stored shire.
    static void SaveShireAsLastPlayedMission(const Shire& shire) { shire.SaveAsLastPlayed(); }
    static void CleanPlayerPrefs();

    /// Returns null unless the player comes from a battle.
    Ptr<Shire> PlayedShire() const;
    bool WasLastLevelWon() const;
    /// Returns null unless the last battle was won.
    Ptr<Shire> WonShire() const { return WasLastLevelWon() ? PlayedShire() : nullptr; }

    /// Shows the spoils of the site that the last battle has freed, until the player has seen them.
    void HandleShireLiberation();
    /// Also celebrates a level that comes during the visit, because the player has reached it on another device.
    void CelebrateLevels(const base::Object& visit);
    void QueueFactionScreenIfNeccessary();

private:
    void QueueLevelUpIfNecessary();

    WorldMapController& _world;
    RewardTokenController& _rewardTokens;
    IStartNewBattleService& _battles;
    ITutorialService& _tutorials;
    GameModel& _gameModel;
    VorgauntLevelModel& _levelModel;
    UpdateVorgauntLevelModelCommand& _levelUpdate;
    IViewPresenter& _presenters;
    IWorldMapPopupQueue& _popupQueue;
    engine::SignalBus& _signals;
    const Reward::Factory& _rewardFactory;
};

}  // namespace Diza
