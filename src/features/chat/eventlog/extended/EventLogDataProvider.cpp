#include "features/chat/eventlog/extended/EventLogDataProvider.h"
#include "features/chat/eventlog/extended/eventLogRows.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/time/DizaTime.h"
#include "model/GameModel.h"
#include "model/map/IMissionCacheService.h"
#include "model/map/PointOfInterest.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/rewardRecords.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/world/IBossPresenter.h"
#include "ui/presenters/world/IMissionPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"

namespace Diza {

namespace {

constexpr int SecondsPerDay = 24 * 3600;

Ptr<ParsedEventlogItem> PvEItem(ItemSubType subType, std::string shireId, std::string identifier, int timeStamp) {
    return MakeEventlogItem(EventlogType::pve, timeStamp,
                            {.shireId = std::move(shireId),
                             .identifier = std::move(identifier),
                             .missionType = std::string(NameOf(subType))});
}

int StoredTime(const EventLogPersistentItemList& stored, std::string_view shireId) {
    const EventLogPersistentItemData* known = stored.Find(shireId);
    return known ? known->TimeStamp : DizaTime::UtcNowUnix();
}

}  // namespace

Ptr<ParsedEventlogItem> MakeEventlogItem(EventlogType type, int createdAt, ParsedEventlogDetails details) {
    return Make<ParsedEventlogItem>(
        ParsedEventlogItem{type, createdAt, Make<ParsedEventlogDetails>(std::move(details))});
}

ParsedEventlogItems EventLogDataProvider::GetPvEItems(const Stored& stored, const ParsedEventlogItems& serverEntries,
                                                      const std::set<std::string>& kept) const {
    ParsedEventlogItems items;
    AddSkyArcItem(items, stored);
    AddBosses(items, stored);
    AddVazUrez(items);
    AddStrongholds(items, stored, kept);
    AddRaiders(items, serverEntries, "Bandits");
    AddBrigand(items, stored);
    AddBrigandStrongholdEvent(items);
    AddRaiders(items, serverEntries, "Invaders");
    return items;
}

void EventLogDataProvider::AddSkyArcItem(ParsedEventlogItems& items, const Stored& stored) const {
    const auto site = _worldMap.GetExpeditionsPoi();
    if (!site || !site->IsMissionDefeated) return;
    const auto expeditions = _viewPresenter.GetExpeditions();
    const ExpeditionState state = expeditions->State();
    if (state != ExpeditionState::Claimable && state != ExpeditionState::Available) return;
    const int since = state == ExpeditionState::Claimable ? expeditions->EndTime() : StoredTime(stored, site->ShireId);
    items.push_back(PvEItem(ItemSubType::SkyArc, site->ShireId, site->Id, since));
}

void EventLogDataProvider::AddBosses(ParsedEventlogItems& items, const Stored& stored) const {
    for (const auto& [shireId, site] : _worldMap.PointOfInterests()) {
        if (site->Type != PointOfInterestType::Boss && site->Type != PointOfInterestType::FinalBoss) continue;
        if (!_worldMap.IsPoiUnlocked(*site) || GetDefeated(shireId)) continue;
        const auto boss = _viewPresenter.GetBossForShire(shireId);
        if (!boss || !boss->IsActive()) continue;
        const int since = boss->NextBattle() > 0 ? boss->NextBattle() : StoredTime(stored, shireId);
        items.push_back(PvEItem(ItemSubType::Boss, shireId, site->Id, since));
    }
}

void EventLogDataProvider::AddVazUrez(ParsedEventlogItems& items) const {
    const auto harbour = _worldMap.GetHarbourPoi();
    if (!harbour) return;
    for (const auto& ship : _viewPresenter.GetUnlockedShopItemsOfType("gatcha"))
        if (ship->Unlocked() && ship->IsFree())
            return items.push_back(
                PvEItem(ItemSubType::Vazurez, harbour->ShireId, ship->ArtPackage(), ship->ValidFrom()));
}

void EventLogDataProvider::AddStrongholds(ParsedEventlogItems& items, const Stored& stored,
                                          const std::set<std::string>& kept) const {
    for (const auto& [shireId, detail] : _gameModel.User().State()->world->strongholdDetails) {
        const auto site = _worldMap.GetPointOfInterestForShire(shireId);
        const EventLogPersistentItemData* known = stored.Find(shireId);
        if (site && _worldMap.IsPoiUnlocked(*site) && (!known || !known->Seen || kept.contains(shireId)))
            items.push_back(PvEItem(ItemSubType::Stronghold, shireId, site->Id, LastResetOf(*detail)));
    }
}

int EventLogDataProvider::LastResetOf(const ParsedStrongholdDetail& detail) {
    const int now = DizaTime::UtcNowUnix(), late = (now - detail.resetAt) % SecondsPerDay;
    return now - (late < 0 ? late + SecondsPerDay : late);
}

void EventLogDataProvider::AddRaiders(ParsedEventlogItems& items, const ParsedEventlogItems& serverEntries,
                                      std::string_view type) const {
    for (const auto& entry : serverEntries)
        if (entry->historyType == EventlogType::battle && entry->details->missionType == type &&
            !GetDefeated(entry->details->shireId))
            items.push_back(entry);
}

void EventLogDataProvider::AddBrigand(ParsedEventlogItems& items, const Stored& stored) const {
    const auto site = _worldMap.GetPVSEPoi();
    const auto island = _viewPresenter.PVSEPresenter();
    if (!site || !island->IsFeatureUnlocked() || !island->IsBrigandIslandOpen()) return;
    if (island->AccessState() != PVSEAccessState::Open) return;
    for (int level = 0; level < island->NumLevels(); ++level)
        if (!island->GetLevel(level)->IsGold())
            return items.push_back(
                PvEItem(ItemSubType::BrigandIsland, site->ShireId, site->Id, StoredTime(stored, island->ShireId())));
}

void EventLogDataProvider::AddBrigandStrongholdEvent(ParsedEventlogItems& items) const {
    const auto daily = _gameModel.User().State()->claimables.Get("dazerudEventCurrencyClaimable");
    const int now = DizaTime::UtcNowUnix(), today = now - now % SecondsPerDay;  // a later time would make it new again
    if (daily && daily->amount > 0) items.push_back(PvEItem(ItemSubType::BrigandStrongholdDaily, "", "", today));
}

Ptr<PointOfInterest> EventLogDataProvider::FirstSite(PointOfInterestType type) const {
    for (const auto& [shireId, site] : _worldMap.PointOfInterests())
        if (site->Type == type) return site;
    return nullptr;
}

int EventLogDataProvider::GetSkullRating(const std::string& shireId) const {
    const auto mission = _missionCache.GetMission(shireId);
    return mission ? mission->Difficulty() : 0;
}

bool EventLogDataProvider::GetDefeated(const std::string& shireId) const { return !_missionCache.GetMission(shireId); }

std::string EventLogDataProvider::GetDescription(const std::string& shireId) const {
    const auto mission = _missionCache.GetMission(shireId);
    return mission ? mission->EnemyPVPName() : std::string();
}

}  // namespace Diza
