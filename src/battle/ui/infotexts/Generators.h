#pragma once
#include "base/Link.h"
#include "battle/ui/infotexts/BITQueue.h"
#include <vector>

namespace BattleLogic {
class DamageReceivedEvent;
class ITile;
class TerrainEffect;
class UnitAttackedEvent;
enum class AbilityTypes;
enum class InvalidActionType;
}  // namespace BattleLogic

namespace Diza {

class IResourcePresenter;

/// Appends the texts for a game event to a queue. The caller then starts the queue.
struct Generators {
    /// Adds the damage, then each bonus.
    static void AddAttackToQueue(const BattleLogic::UnitAttackedEvent& attack, BITQueue& queue);
    /// Adds the reason why a move ended on this tile, if something stopped it.
    static void AddMovementHinderedToQueue(BattleLogic::ITile& tile,
                                           const std::vector<Link<BattleLogic::TerrainEffect>>& effects,
                                           BITQueue& queue);
    static void AddRecoveredUnits(int units, BITQueue& queue);
    static void AddLootCollected(const std::string& titleKey, BITQueue& queue);
    static void AddLootFailed(BITQueue& queue);
    static void AddMortarCharging(BITQueue& queue);
    static void AddDamageToQueue(const BattleLogic::DamageReceivedEvent& damage, BITQueue& queue);
    static void AddInvalidActionRuleToQueue(BattleLogic::InvalidActionType reason, BITQueue& queue);
    static void AddRuleToQueue(const std::string& ruleKey, BITQueue& queue);
    static void AddResourceToQueue(const Ptr<IResourcePresenter>& resource, bool grant, BITQueue& queue);
    static void AddUsedAbilityToQueue(BattleLogic::AbilityTypes ability, BITQueue& queue);
    /// Adds nothing for 0 or less.
    static void AddXPToQueue(int xp, BITQueue& queue);
    static void AddPortraitStacksize(int unitsLost, BITQueue& queue);
    static void AddPortraitRecover(int unitsRecovered, BITQueue& queue);
};

}  // namespace Diza
