#pragma once
#include "foundation/enumerations.h"
#include "frame/features/FeatureType.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/config/DavorudadEventType.h"
#include "model/map/ShireState.h"
#include "rules/definitions/IBattleDefinition.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {
enum class ForgeMaterialType;
enum class ForgeViewState;
}  // namespace Diza

/// The conditions for starting batches. A condition is false if its service, scene or record is missing.
namespace Diza::TutorialScripts {

using Trigger = TutorialTrigger;

Trigger OneOf(std::vector<Trigger> triggers);
Trigger AllOf(std::vector<Trigger> triggers);
Trigger ImpossibleCondition();

// The player's location
/// Whether it is reported when the player closes what has told of it, while that is still the current screen.
bool IsMoment(TutorialEntryPoint entryPoint);
/// Tests the last entry point that was reported. An empty argument matches all.
Trigger EntryPoint(TutorialEntryPoint entryPoint, std::string argument = {});
/// True if the player has come to the world map from another screen or another module. After a load, the entry point of
/// the module replaces that of the screen.
Trigger ArrivedOnTheMap();
Trigger InModule(GameModule module);
/// True only for exactly this state. For the world map, there must also be no waiting popup.
Trigger UiState(State state);
Trigger UiStateOrSubstate(State state);
/// For a lesson that leads elsewhere. It would close what the player has just opened, such as the spoils of a
/// liberation or the site at which another lesson has pointed.
Trigger HasNoPageOpen();
Trigger PopupQueueEmpty();
/// True if the player has returned from a battle or closed the potion screen since the start of the program.
Trigger DavorudadLevel();

// Other batches
Trigger HasFinishedBatch(std::string batchId);
/// For the second batch after a liberation. While the first batch is running, the return to the map replaces the entry
/// point.
Trigger SecondOfLiberation(std::string shireId, std::string firstBatchId);
Trigger HasUnfinishedBatch(std::string batchId);
Trigger MinimumTimeSinceTutorialFinished(std::string batchId, TimeSpan span);
Trigger FinishedTutorialBeforeFeatureUnlock(FeatureType feature, std::string batchId);

// The player's progress and possessions
/// True if the player has won exactly this number of story battles.
Trigger Progress(int battleCount);
Trigger HasFeature(FeatureType feature);
Trigger IsMissingFeature(FeatureType feature);
Trigger MinimumVorgauntLevel(int level);
Trigger HasResource(std::string type, int minimumAmount);
Trigger HasGlobalBooster();
Trigger IsInAlliance();
Trigger HasItemSystemCompensationData();
Trigger WorldMapShopItemAvailable(std::string shopItemId);
/// Tests the rewards that were received last. None and an empty id match all.
Trigger ReceivedReward(RewardType type, std::string id = {});
Trigger ReceivedMaterial(ForgeMaterialType type);

// The army
Trigger HasRegiment(std::string regimentId);
Trigger AnyRegimentReachedMaxXP();
/// An empty id stands for any regiment.
Trigger CanAffordANewRegimentWithShards(std::string regimentId = {});
Trigger RecoveringUnitsTime(float minimumSeconds);
Trigger RecoveringUnitsAmount(int minimumSoldiers, int minimumRegiments = 0, int minimumLossesPerRegiment = 0);
Trigger InspectedItemHasAttribute(StatType type);
Trigger AnyInventoryItemIsSelected();

// The forge
Trigger ForgeState(ForgeViewState state);
Trigger ForgeIsWeapon();
Trigger ForgeRarityUpgradeStatus(bool shouldBeUpgrade);
Trigger ForgeItemLacksMaterial();

// The world map
Trigger HasMissionOfType(std::string battleType, int minimumNumber);
Trigger HasMissionWithId(std::string missionId);
Trigger ShireIs(std::string shireId, ShireState state);
Trigger HasLiberatedSite(std::string shireId);
Trigger ReturnedFromMission(std::string missionId, BattleLogic::GameEndReason result);
Trigger ReturnedFromStronghold(BattleLogic::GameEndReason result);

// The battle
Trigger BattleOnShire(std::string shireId);
Trigger CurrentMissionId(std::string missionId);
Trigger CurrentMapId(std::string mapId);
Trigger CurrentMapHasItem(std::string itemId);
Trigger CurrentMapHasTerrain(BattleLogic::TileTypes type);
/// An empty name stands for any ability that the player can use.
Trigger HasAPlacedUnitWithAbility(std::string ability);

// Timed events
Trigger EventActive(DavorudadEventType type);
Trigger EventAnnouncementActive(DavorudadEventType type);
Trigger EventStatus(DavorudadEventType type, DavorudadEventStatus status);
Trigger MinimumTimeSinceEventStarted(DavorudadEventType type, TimeSpan span);
Trigger MaximumTimeUntilEventEnd(DavorudadEventType type, TimeSpan span);

}  // namespace Diza::TutorialScripts
