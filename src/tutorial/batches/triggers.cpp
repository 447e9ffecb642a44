#include "tutorial/batches/triggers.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "features/army/inventory/InventoryScreenView.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "features/forge/smithy/ForgeView.h"
#include "features/forge/smithy/IForgeService.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/IGameModuleService.h"
#include "frame/features/IFeatureController.h"
#include "frame/tutorial/battleEnds.h"
#include "frame/tutorial/tutorialCommands.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/purchases/ShopItem.h"
#include "meta/recovery/IRegimentsRecoveryService.h"
#include "meta/rewards/Reward.h"
#include "model/GameModel.h"
#include "model/map/IEventService.h"
#include "model/map/PointOfInterest.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/player/IResourceController.h"
#include "model/player/MetaDataController.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/units/BaseUnit.h"
#include "services/settings/SettingsScreenView.h"
#include "tutorial/lookups.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza::TutorialScripts {

namespace {

using Subject = TutorialReference::Kind;
using TutorialLookups::FindService;

/// Other screens and windows hide what lessons point at. The settings report their opening before they count as a
/// popup.
bool IsMapCovered() {
    const auto* screens = FindService<IUIExecutor>();
    const auto* tutorials = FindService<ITutorialService>();
    const auto* popups = FindService<IPopupFactory>();
    return (screens->CurrentState() != State::WorldMap && !(tutorials && IsMoment(tutorials->EntryPoint()))) ||
           (popups && popups->IsPopupActive()) || engine::FindComponent<SettingsScreenView>();
}

/// Returns a trigger that is true if the service exists and passes the test.
template <class Service, class Test>
Trigger Ask(Test test, std::vector<TutorialReference> references = {}, bool isMoment = false) {
    return {[test = std::move(test)]() -> bool {
                Service* service = FindService<Service>();
                return service && test(*service);
            },
            std::move(references), isMoment};
}

Trigger Not(Trigger trigger) {
    return {[holds = trigger.ShouldFireTrigger] { return !holds(); }, trigger.references};
}

Trigger AskPlayer(std::function<bool(const ParsedPlayerState&)> test) {
    return Ask<GameModel>([=](GameModel& model) {
        const Ptr<ParsedUserState> state = model.User().State();
        return state && state->player && test(*state->player);
    });
}

Trigger AskMission(std::function<bool(const APlayableMission&)> test, std::vector<TutorialReference> references = {}) {
    return Ask<IStartNewBattleService>(
        [=](auto& battles) { return battles.ActiveMission() && test(*battles.ActiveMission()); }, references);
}

Trigger AskForge(std::function<bool(const ForgeView&)> test) {
    return {[=] {
        const auto* forge = engine::FindComponent<ForgeView>();
        return forge && test(*forge);
    }};
}

Trigger AskForgedEquipment(std::function<bool(const IForgeService&, const IForgeService::Equipment&)> test) {
    return AskForge([=](const ForgeView& forge) {
        const auto* service = FindService<IForgeService>();
        return service && forge.CurrentEquipment() && test(*service, *forge.CurrentEquipment());
    });
}

}  // namespace

Trigger OneOf(std::vector<Trigger> triggers) {
    Trigger any{[=] { return std::ranges::any_of(triggers, [](auto& one) { return one.ShouldFireTrigger(); }); }};
    for (const Trigger& one : triggers) {
        any.references.insert(any.references.end(), one.references.begin(), one.references.end());
        any.isMoment |= one.isMoment;
    }
    return any;
}

Trigger AllOf(std::vector<Trigger> triggers) {
    std::ranges::transform(triggers, triggers.begin(), Not);
    return Not(OneOf(std::move(triggers)));
}

Trigger ImpossibleCondition() {
    return {[] { return false; }};
}

// The player's location

bool IsMoment(TutorialEntryPoint entryPoint) {
    return entryPoint == TutorialEntryPoint::ProvinceDiscovered ||
           entryPoint == TutorialEntryPoint::LiberationRewardsReceived ||
           entryPoint == TutorialEntryPoint::AllianceJoined;
}

Trigger EntryPoint(TutorialEntryPoint entryPoint, std::string argument) {
    Trigger trigger = Ask<ITutorialService>([=](auto& tutorials) {
        return (entryPoint == TutorialEntryPoint::Any || entryPoint == tutorials.EntryPoint()) &&
               (argument.empty() || argument == tutorials.EntryPointArg());
    });
    if (entryPoint == TutorialEntryPoint::ProvinceDiscovered) trigger.references = {{Subject::Province, argument}};
    if (entryPoint == TutorialEntryPoint::LiberationRewardsReceived) trigger.references = {{Subject::Shire, argument}};
    trigger.isMoment = IsMoment(entryPoint);
    if (std::ranges::count(BattleEnds, entryPoint) > 0)
        trigger.holdsAfterRestart = UiState(State::WorldMap).ShouldFireTrigger;
    return trigger;
}

Trigger ArrivedOnTheMap() {
    return OneOf({EntryPoint(TutorialEntryPoint::ChangedUIState, "WorldMap"),
                  EntryPoint(TutorialEntryPoint::ChangedModule, "WorldMap")});
}

Trigger InModule(GameModule module) {
    return Ask<IGameModuleService>([=](auto& modules) { return modules.CurrentModule() == module; });
}

Trigger UiState(State state) {
    return Ask<IUIExecutor>([=, noPopups = PopupQueueEmpty()](auto& screens) {
        return screens.CurrentState() == state &&
               (state != State::WorldMap || (noPopups.ShouldFireTrigger() && !IsMapCovered()));
    });
}

Trigger HasNoPageOpen() {
    return Ask<IUIExecutor>([](auto& screens) {
        return screens.CurrentState() == State::WorldMap || screens.CurrentState() == State::Init;
    });
}

Trigger UiStateOrSubstate(State state) {
    return Ask<IUIExecutor>(
        [=](auto& screens) { return screens.IsInState(state) && (state != State::WorldMap || !IsMapCovered()); });
}

Trigger PopupQueueEmpty() {
    return Ask<IWorldMapPopupQueue>([](auto& queue) { return queue.QueueIsEmpty(); });
}

Trigger DavorudadLevel() {
    return Ask<TutorialDataProvider>(
        [](auto& data) { return data.GetHasReturnedFromBattleToWorldmap() || data.GetPotionScreenGotClosed(); }, {},
        true);
}

// Other batches

Trigger HasFinishedBatch(std::string batchId) {
    return Ask<ITutorialService>([=](auto& tutorials) { return tutorials.IsTutorialFinished(batchId); },
                                 {{Subject::Batch, batchId}});
}

Trigger SecondOfLiberation(std::string shireId, std::string firstBatchId) {
    return OneOf({EntryPoint(TutorialEntryPoint::LiberationRewardsReceived, std::move(shireId)),
                  HasFinishedBatch(std::move(firstBatchId))});
}

Trigger HasUnfinishedBatch(std::string batchId) { return Not(HasFinishedBatch(std::move(batchId))); }

Trigger MinimumTimeSinceTutorialFinished(std::string batchId, TimeSpan span) {
    return Ask<ITutorialService>(
        [=](auto& tutorials) { return tutorials.GetTimeSinceTutorialCompletion(batchId) > span; },
        {{Subject::Batch, batchId}});
}

Trigger FinishedTutorialBeforeFeatureUnlock(FeatureType feature, std::string batchId) {
    const auto test = [=](ITutorialService& tutorials) {
        const auto* features = FindService<IFeatureController>();
        const TimeSpan since = tutorials.GetTimeSinceTutorialCompletion(batchId);
        return since != TimeSpan::Zero && features && features->IsFeatureUnlocked(feature) &&
               DizaTime::UtcNow() - since < features->GetUnlockTime(feature);
    };
    return Ask<ITutorialService>(test, {{Subject::Batch, batchId}});
}

// The player's progress and possessions

Trigger Progress(int battleCount) {
    return Ask<MetaDataController>([=](auto& metaData) { return metaData.PvEBattleCount() == battleCount; });
}

Trigger HasFeature(FeatureType feature) {
    return Ask<IFeatureController>([=](auto& features) { return features.IsFeatureUnlocked(feature); });
}

Trigger IsMissingFeature(FeatureType feature) { return Not(HasFeature(feature)); }

Trigger MinimumVorgauntLevel(int level) {
    return AskPlayer([=](auto& player) { return player.vorgauntLevel >= level; });
}

Trigger HasResource(std::string type, int minimumAmount) {
    return Ask<IResourceController>(
        [=](auto& resources) { return resources.GetAvailableAmount(type) >= minimumAmount; });
}

Trigger HasGlobalBooster() {
    return Ask<IBoosterService>([](auto& boosters) { return boosters.AreGlobalBoostersActive(); });
}

Trigger IsInAlliance() {
    return AskPlayer([](auto& player) { return !player.allianceId.empty(); });
}

Trigger HasItemSystemCompensationData() {
    return AskPlayer([](auto& player) { return !player.newItemSystemCompensationData.IsEmpty(); });
}

Trigger WorldMapShopItemAvailable(std::string shopItemId) {
    return Ask<ShopController>([=](auto& shop) {
        return !IsMapCovered() && std::ranges::any_of(shop.GetItemsShownOnWorldMap(),
                                                      [&](auto& item) { return item->Id() == shopItemId; });
    });
}

Trigger ReceivedReward(RewardType type, std::string id) {
    const auto test = [=](ITutorialService& tutorials) {
        return std::ranges::any_of(tutorials.Rewards(), [&](const Ptr<Reward>& reward) {
            return (type == RewardType::None || reward->RewardType() == type) && (id.empty() || reward->Id() == id);
        });
    };
    return Ask<ITutorialService>(test, {}, true);
}

Trigger ReceivedMaterial(ForgeMaterialType type) {
    std::vector<Trigger> materials;
    for (const std::string& id : ForgeMaterialSettings::Materials(type))
        materials.push_back(ReceivedReward(RewardType::Resource, id));
    return OneOf(std::move(materials));
}

// The army

Trigger HasRegiment(std::string regimentId) {
    return Ask<IRegimentsModel>([=](auto& regiments) { return regiments.IsRegimentUnlocked(regimentId); },
                                {{Subject::Regiment, regimentId}});
}

Trigger AnyRegimentReachedMaxXP() {
    return Ask<IRegimentsModel>([](auto& army) { return RegimentHelper::IsAnyRegimentAtMaxLevel(army); });
}

Trigger CanAffordANewRegimentWithShards(std::string regimentId) {
    return Ask<IViewPresenter>([=](auto& presenter) {
        return std::ranges::any_of(presenter.GetAllRegiments(), [&](const Ptr<IRegimentPresenter>& regiment) {
            if (regiment->State() != RegimentState::Locked) return false;
            if (!regimentId.empty() && regiment->Id() != regimentId) return false;
            const Ptr<IShopItemPresenter> offer = regiment->ShopItem();
            return offer && offer->Unlocked() && offer->Affordable();
        });
    });
}

Trigger RecoveringUnitsTime(float minimumSeconds) {
    return Ask<IRegimentsRecoveryService>([=](auto& recovery) {
        return std::ranges::any_of(recovery.GetRegimentsCurrentlyRecovering(), [&](auto& regiment) {
            return regiment->GetRemainingRecoveryTime() >= minimumSeconds;
        });
    });
}

Trigger RecoveringUnitsAmount(int minimumSoldiers, int minimumRegiments, int minimumLossesPerRegiment) {
    return Ask<IRegimentsRecoveryService>([=](auto& recovery) {
        int soldiers = 0, regiments = 0;
        for (const auto& regiment : recovery.GetRegimentsCurrentlyRecovering()) {
            const int losses = regiment->FullStackSize() - regiment->StackSize();
            soldiers += losses;
            regiments += losses > minimumLossesPerRegiment;
        }
        return soldiers >= minimumSoldiers && regiments >= minimumRegiments;
    });
}

Trigger InspectedItemHasAttribute(StatType type) {
    return Ask<ITutorialService>([=](auto& tutorials) {
        const Ptr<IStatsPresenter> sheet = tutorials.InspectedItemStats();
        Ptr<IStatPresenter> stat;
        return sheet && sheet->Stats().TryGetValue(type, stat) && stat->Value() > stat->PrevValue();
    });
}

Trigger AnyInventoryItemIsSelected() {
    return {[inInventory = UiState(State::Inventory)] {
        const auto* view = inInventory.ShouldFireTrigger() ? engine::FindComponent<InventoryScreenView>() : nullptr;
        return view && view->Selection();
    }};
}

// The forge

Trigger ForgeState(ForgeViewState state) {
    return AskForge([=](auto& forge) { return forge.State() == state; });
}

Trigger ForgeIsWeapon() {
    return AskForge([](auto& forge) { return forge.CurrentSlot() == Slot::Weapon; });
}

Trigger ForgeRarityUpgradeStatus(bool shouldBeUpgrade) {
    return AskForgedEquipment([=](auto& forge, auto& equipment) {
        return forge.NextImprovementIsRarityUpgrade(equipment) == shouldBeUpgrade;
    });
}

Trigger ForgeItemLacksMaterial() {
    return AskForgedEquipment([](auto& forge, auto& equipment) {
        return !forge.HasEnoughMaterialsToFinishImprovement(equipment,
                                                            forge.GetOptimalMaterialIdForImprovement(equipment));
    });
}

// The world map

Trigger HasMissionOfType(std::string battleType, int minimumNumber) {
    return {[=] { return TutorialLookups::CountReachableMissions(battleType) >= std::max(minimumNumber, 1); }};
}

Trigger HasMissionWithId(std::string missionId) {
    return {[=] { return !TutorialLookups::GetReachableShireIdForMission(missionId).empty(); },
            {{Subject::Mission, missionId}}};
}

Trigger ShireIs(std::string shireId, ShireState state) {
    const auto test = [=](WorldMapController& map) {
        using enum ShireState;
        const Ptr<Shire> shire = map.GetShire(shireId);
        if (!shire) return false;
        if (shire->Reachable) return state == (shire->HasMission() ? ReachableMission : ReachableNoMission);
        return state == (shire->HasMission() ? UnreachableMission : UnreachableNoMission);
    };
    return Ask<WorldMapController>(test, {{Subject::Shire, shireId}});
}

Trigger HasLiberatedSite(std::string shireId) {
    const auto test = [=](WorldMapController& map) {
        const auto site = map.GetPointOfInterestForShire(shireId);
        return site && site->IsMissionDefeated;
    };
    return Ask<WorldMapController>(test, {{Subject::Shire, shireId}});
}

Trigger ReturnedFromMission(std::string missionId, BattleLogic::GameEndReason result) {
    return Ask<ITutorialService>(
        [=](auto& tutorials) {
            return tutorials.LastMissionId() == missionId && tutorials.LastMissionResult() == result;
        },
        {{Subject::Mission, missionId}});
}

Trigger ReturnedFromStronghold(BattleLogic::GameEndReason result) {
    return Ask<ITutorialService>([=](auto& tutorials) {
        const auto* map = FindService<WorldMapController>();
        const auto site = map ? map->GetPointOfInterestForShire(tutorials.LastShireId()) : nullptr;
        return site && site->Type == PointOfInterestType::Stronghold && tutorials.LastMissionResult() == result;
    });
}

// The battle

Trigger BattleOnShire(std::string shireId) {
    return AskMission([=](auto& mission) { return mission.ShireId() == shireId; }, {{Subject::Shire, shireId}});
}

Trigger CurrentMissionId(std::string missionId) {
    return AskMission([=](auto& mission) { return mission.MissionInfo()->MissionId() == missionId; },
                      {{Subject::Mission, missionId}});
}

Trigger CurrentMapId(std::string mapId) {
    return AskMission([=](auto& mission) { return mission.MissionInfo()->MapId() == mapId; });
}

Trigger CurrentMapHasItem(std::string itemId) {
    return {[=] {
        const bool isThere = !TutorialLookups::GetTileCoordsOfItemId(itemId).empty();
        if (!isThere) DebugLog::Info("Tutorial.Triggers: did not find itemId={0}", itemId);
        return isThere;
    }};
}

Trigger CurrentMapHasTerrain(BattleLogic::TileTypes type) {
    return {[=] {
        const bool isThere = TutorialLookups::GetATileOfType(type).has_value();
        DebugLog::Info(isThere ? "Tutorial.Triggers: found terrain type!"
                               : "Tutorial.Triggers: did not find terrain type!");
        return isThere;
    }};
}

Trigger HasAPlacedUnitWithAbility(std::string ability) {
    using enum BattleLogic::AbilityTypes;
    static constexpr BattleLogic::AbilityTypes Usable[] = {
        LanceDance, PushBack,   LightningNova,  Goblinschreck,       Retribution,   RainOfFire,
        DualShot,   UnholyRift, PurifyingLight, IlluminatingCascade, PullOfTheGrave};
    return {[=] {
        const BattleRunnerView* battle = TutorialLookups::FindBattle();
        if (!battle || battle->BattleRunner().IsOver()) return false;
        for (const auto& player : battle->BattleRunner().GetPlayers())
            if (player->IsHumanPlayer())
                return std::ranges::any_of(player->GetUnits(), [&](const auto& object) {
                    return object->AsUnit() && TutorialLookups::HasAbility(*object->AsUnit(), ability, Usable);
                });
        return false;
    }};
}

// Timed events

Trigger EventActive(DavorudadEventType type) {
    return Ask<IEventService>([=](auto& events) { return events.IsEventRunning(type); });
}

Trigger EventAnnouncementActive(DavorudadEventType type) {
    return Ask<IEventService>([=](auto& events) { return events.IsAnnouncementRunning(type); });
}

Trigger EventStatus(DavorudadEventType type, DavorudadEventStatus status) {
    return Ask<IEventService>([=](auto& events) { return events.GetEventStatus(type) == status; });
}

Trigger MinimumTimeSinceEventStarted(DavorudadEventType type, TimeSpan span) {
    return Ask<IEventService>([=](auto& events) {
        return DizaTime::UtcNow() - DateTime::FromUnixSeconds(events.GetEventStartTime(type)) >= span;
    });
}

Trigger MaximumTimeUntilEventEnd(DavorudadEventType type, TimeSpan span) {
    return Ask<IEventService>([=](auto& events) {
        const TimeSpan left = DateTime::FromUnixSeconds(events.GetEventEndTime(type)) - DizaTime::UtcNow();
        return left > TimeSpan::Zero && left < span;
    });
}

}  // namespace Diza::TutorialScripts
