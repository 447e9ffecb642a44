#pragma once
#include "battle/definitions/IBattleDefinition.h"
#include "features/worldmap/events/DavorudadEventType.h"
#include "features/worldmap/view/ShireState.h"
#include "foundation/enumerations.h"
#include "meta/features/FeatureType.h"
#include "tutorial/ITutorialService.h"
#include "tutorial/batches/TutorialScript.h"

namespace Diza {
enum class ForgeMaterialType;
enum class ForgeViewState;
}  // namespace Diza

/// The conditions under which batches start. One whose service, scene or record is missing does not hold.
namespace Diza::TutorialScripts {

using Trigger = TutorialTrigger;

Trigger OneOf(std::vector<Trigger> triggers);
Trigger AllOf(std::vector<Trigger> triggers);
Trigger ImpossibleCondition();

// Where the player is
/// The one that was reported last. An empty argument fits all.
Trigger EntryPoint(TutorialEntryPoint entryPoint, std::string argument = {});
/// From another screen or another module. After a load, the module's entry point has replaced the screen's.
Trigger ArrivedOnTheMap();
Trigger InModule(GameModule module);
/// Exactly this state; the world map only while no popup waits for it.
Trigger UiState(State state);
Trigger UiStateOrSubstate(State state);
Trigger PopupQueueEmpty();
/// The player has come back from a battle or has closed the potion screen, since the program started.
Trigger DavorudadLevel();

// Other batches
Trigger HasFinishedBatch(std::string batchId);
/// For the second batch of one liberation: the return to the map replaces the entry point while the first one runs.
Trigger SecondOfLiberation(std::string shireId, std::string firstBatchId);
Trigger HasUnfinishedBatch(std::string batchId);
Trigger MinimumTimeSinceTutorialFinished(std::string batchId, TimeSpan span);
Trigger FinishedTutorialBeforeFeatureUnlock(FeatureType feature, std::string batchId);

// What the player has
/// Exactly so many battles of the story are won.
Trigger Progress(int battleCount);
Trigger HasFeature(FeatureType feature);
Trigger IsMissingFeature(FeatureType feature);
Trigger MinimumVorgauntLevel(int level);
Trigger HasResource(std::string type, int minimumAmount);
Trigger HasGlobalBooster();
Trigger HasItemSystemCompensationData();
Trigger WorldMapShopItemAvailable(std::string shopItemId);
/// Among the last rewards. None and the empty texts fit all.
Trigger ReceivedReward(RewardType type, std::string id = {}, std::string supplyType = {});
Trigger ReceivedMaterial(ForgeMaterialType type);

// The army
Trigger HasRegiment(std::string regimentId);
Trigger AnyRegimentReachedMaxXP();
/// Any regiment for the empty id.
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
/// Any that the player can use, for the empty name.
Trigger HasAPlacedUnitWithAbility(std::string ability);

// Timed events
Trigger EventActive(DavorudadEventType type);
Trigger EventAnnouncementActive(DavorudadEventType type);
Trigger EventStatus(DavorudadEventType type, DavorudadEventStatus status);
Trigger MinimumTimeSinceEventStarted(DavorudadEventType type, TimeSpan span);
Trigger MaximumTimeUntilEventEnd(DavorudadEventType type, TimeSpan span);

}  // namespace Diza::TutorialScripts
