#include "gameserver/game/differ.h"
#include "base/text.h"

namespace gameserver {

namespace {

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

/// A part of a section that has keyed parts, too. The client always replaces it as a whole.
struct WholePart {
    std::string_view path;
    std::string_view toldAs = path;
};

constexpr WholePart WholeParts[] = {
    {"world.nextProvinces"},
    {"world.pvseBattleMode"},
    {"transientState.pvseMetaData"},
    {"shop.vouchers", "shop.newVouchersValues"},
};

constexpr std::string_view ToldByMembers[] = {"regiments", "allianceRaid"};

/// A login tells these, except for the server's own.
constexpr std::string_view NeverTold[] = {"server",     "settings",     "lastLogin",
                                          "lastUpdate", "futureEvents", "marketingCampaigns"};

/// The client replaces every other section as a whole, so a new one needs no entry here.
bool IsWhole(std::string_view section) {
    const auto isOfSection = [&](const KeyedSection& keyed) {
        return keyed.path.substr(0, keyed.path.find('.')) == section;
    };
    return std::ranges::none_of(KeyedSections, isOfSection) && !std::ranges::count(ToldByMembers, section) &&
           !std::ranges::count(NeverTold, section);
}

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

/// Returns null if no member has changed. A text that was removed is sent as "".
Json DiffMembers(const Json& known, const Json& present) {
    Json changes;
    for (const auto& [name, value] : present.items())
        if (!value.is_null() && value != SectionOf(known, name)) changes[name] = value;
    for (const auto& [name, value] : known.items())
        if (value.is_string() && SectionOf(present, name).is_null()) changes[name] = "";
    return changes;
}

void DiffRegiments(const Json& known, const Json& present, Json& diff) {
    for (const auto& [id, regiment] : EntriesOf(present, {})) {
        const auto old = known.find(id);
        if (old == known.end())
            diff["newRegiments"][id] = *regiment;
        else if (*old != *regiment)
            if (Json changes = DiffMembers(*old, *regiment); !changes.is_null())
                diff["regiments"][id] = std::move(changes);
    }
}

}  // namespace

Json Diff(const Json& known, const Json& present) {
    Json diff = Json::object();
    for (const auto& [name, section] : present.items())
        if (IsWhole(name) && !section.is_null() && section != SectionOf(known, name)) diff[name] = section;
    for (const WholePart& part : WholeParts)
        if (const Json& now = SectionOf(present, part.path); !now.is_null() && now != SectionOf(known, part.path))
            PlaceIn(diff, part.toldAs) = now;
    for (const KeyedSection& section : KeyedSections)
        DiffEntries(section, SectionOf(known, section.path), SectionOf(present, section.path), diff);
    DiffRegiments(SectionOf(known, "regiments"), SectionOf(present, "regiments"), diff);
    Json raid = DiffMembers(SectionOf(known, "allianceRaid"), SectionOf(present, "allianceRaid"));
    if (!raid.is_null()) diff["allianceRaid"] = std::move(raid);
    return diff;
}

void AddDiff(Json& diff, const Json& other) {
    if (diff.is_null()) {
        diff = other;
    } else if (other.is_object()) {
        for (const auto& [name, value] : other.items()) AddDiff(diff[name], value);
    } else if (other.is_array()) {
        for (const Json& entry : other)
            if (!std::ranges::count(diff, entry)) diff.push_back(entry);
    }
}

}  // namespace gameserver
