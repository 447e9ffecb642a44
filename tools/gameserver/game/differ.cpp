#include "gameserver/game/differ.h"
#include "base/text.h"

namespace gameserver {

namespace {

/// A section that the client always replaces as a whole.
struct WholeSection {
    std::string_view path;
    std::string_view toldAs = path;
};

constexpr WholeSection WholeSections[] = {
    {"player"},
    {"metaData"},
    {"queues"},
    {"unlocks"},
    {"loginRewards"},
    {"expeditionData"},
    {"dailyOffer"},
    {"eventLog"},
    {"boosterData"},
    {"allianceQuest"},
    {"factions"},
    {"ingameEvents"},
    {"claimables"},
    {"world.nextProvinces"},
    {"world.pvseBattleMode"},
    {"transientState.pvseMetaData"},
    {"shop.vouchers", "shop.newVouchersValues"},
};

/// A map or a list whose entries the client replaces individually.
struct KeyedSection {
    std::string_view path;
    std::string_view removals = {};  // empty if the client doesn't support removals here
    std::string_view key = {};       // the member that names an entry of a list; empty for a map
    std::string_view toldAs = path;
};

constexpr KeyedSection KeyedSections[] = {
    {"itemStates", "removedItemStates"},
    {"bosses", "removedBosses"},
    {"invasions", "removedInvasions"},
    {"transientState.lockedRegiments", "transientState.removedLockedRegiments"},
    {"inventory.consumables", "inventory.removedConsumables", "id"},
    {"inventory.regimentUpgrades", "inventory.removedRegimentUpgrades", "id"},
    {"shop.products", "shop.removedProducts", "id", "shop.newProductValues"},
    {"resources"},
    {"pendingActions", {}, "uuid"},
    {"merchants"},
    {"tutorialStates"},
    {"subscriptions"},
    {"world.shires", {}, "id"},
    {"world.strongholdDetails"},
    {"world.missionTypeMetaData"},
    {"leaderboard.global.seasons"},
    {"transientState.shopItemDetails"},
    {"transientState.shopItemValidity"},
    {"transientState.lockedRegimentItems"},
};

constexpr std::string_view RegimentFields[] = {"availableAt",
                                               "items",
                                               "level",
                                               "xp",
                                               "recoveryStartedAt",
                                               "recoveryPerUnit",
                                               "onExpedition",
                                               "availableInRaidAt",
                                               "lastRaidHeal",
                                               "upgradeSetStates",
                                               "starLevel",
                                               "stackSize",
                                               "stats",
                                               "score",
                                               "afterItemUpgradeScore",
                                               "equipment",
                                               "dust"};

constexpr std::string_view RaidFields[] = {"mission", "canCollectReward", "unlockedRaidUuid", "unlockedRaidAllianceId"};

/// Returns null if the document has no such section.
const Json& SectionOf(const Json& document, std::string_view path) {
    static const Json none;
    const Json* section = Find(document, path);
    return section ? *section : none;
}

Json& PlaceIn(Json& diff, std::string_view path) {
    Json* place = &diff;
    for (const std::string& step : base::Split(path, '.')) place = &(*place)[step];
    return *place;
}

base::OrderedMap<std::string, const Json*> EntriesOf(const Json& section, std::string_view key) {
    base::OrderedMap<std::string, const Json*> entries;
    for (auto entry = section.begin(); entry != section.end(); ++entry)
        entries.Set(key.empty() ? entry.key() : entry->at(key).get_ref<const std::string&>(), &*entry);
    return entries;
}

void DiffEntries(const KeyedSection& section, const Json& known, const Json& present, Json& diff) {
    if (known == present) return;
    const auto before = EntriesOf(known, section.key);
    const auto after = EntriesOf(present, section.key);
    for (const auto& [id, entry] : after) {
        if (const Json* old = before.Get(id); old && *old == *entry) continue;
        Json& told = PlaceIn(diff, section.toldAs);
        if (section.key.empty())
            told[id] = *entry;
        else
            told.push_back(*entry);
    }
    for (const auto& [id, entry] : before) {
        if (after.Has(id)) continue;
        if (!section.removals.empty())
            PlaceIn(diff, section.removals).push_back(id);
        else if (section.path == "resources")
            diff["resources"][id]["stock"] = 0;
    }
}

/// Returns null if none of the fields has changed. A text that was removed is sent as "".
Json DiffFields(std::span<const std::string_view> fields, const Json& known, const Json& present) {
    Json changes;
    for (const std::string_view field : fields) {
        const Json& before = SectionOf(known, field);
        const Json& after = SectionOf(present, field);
        if (before == after) continue;
        if (!after.is_null())
            changes[field] = after;
        else if (before.is_string())
            changes[field] = "";
    }
    return changes;
}

void DiffRegiments(const Json& known, const Json& present, Json& diff) {
    for (const auto& [id, regiment] : EntriesOf(present, {})) {
        const auto old = known.find(id);
        if (old == known.end())
            diff["newRegiments"][id] = *regiment;
        else if (*old != *regiment)
            if (Json changes = DiffFields(RegimentFields, *old, *regiment); !changes.is_null())
                diff["regiments"][id] = std::move(changes);
    }
}

}  // namespace

Json Diff(const Json& known, const Json& present) {
    Json diff = Json::object();
    for (const WholeSection& section : WholeSections)
        if (const Json& now = SectionOf(present, section.path); !now.is_null() && now != SectionOf(known, section.path))
            PlaceIn(diff, section.toldAs) = now;
    for (const KeyedSection& section : KeyedSections)
        DiffEntries(section, SectionOf(known, section.path), SectionOf(present, section.path), diff);
    DiffRegiments(SectionOf(known, "regiments"), SectionOf(present, "regiments"), diff);
    Json raid = DiffFields(RaidFields, SectionOf(known, "allianceRaid"), SectionOf(present, "allianceRaid"));
    if (!raid.is_null()) diff["allianceRaid"] = std::move(raid);
    return diff;
}

}  // namespace gameserver
