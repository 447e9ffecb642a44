/*
 * Checks a configuration that has been read, before other code relies on it. Check first demands
 * the required records, then refuses empty entries, and last matches the ids that records use to
 * refer to each other. The later steps follow pointers without testing them, so this order has to
 * stay. The first problem found ends the check with a GameError.
 */
#include "model/config/ParsedConfigFile.h"

#include "foundation/json/emptyEntries.h"
#include "model/config/allConfigRecords.h"
#include <unordered_set>

namespace Diza {

namespace {

// The name is the path of the section in the configuration, and it goes into the message as given.
template <class T>
void RequireSection(const Ptr<T>& section, std::string_view name) {
    if (!section) throw GameError("The configuration lacks \"" + std::string(name) + "\"");
}

/// The ids of one section, which records of other sections refer to.
class KnownIds {
public:
    // Follows each record without a null test, so it may only run after empty entries were
    // refused. Two records with the same id become one entry and raise no error.
    template <class T>
    KnownIds(const std::vector<Ptr<T>>& records, std::string_view what) : _what(what) {
        for (const Ptr<T>& record : records) _ids.insert(record->id);
    }

    // The owner kind and owner only serve the message, which tells the reader which record holds
    // the bad reference.
    void Require(const std::string& id, std::string_view ownerKind, const std::string& owner) const {
        if (!_ids.contains(id))
            throw GameError("The " + std::string(ownerKind) + " " + owner + " of the configuration names the unknown " +
                            std::string(_what) + " " + id);
    }
    // An empty list passes, as there is nothing to look up.
    void Require(const std::vector<std::string>& ids, std::string_view ownerKind, const std::string& owner) const {
        for (const std::string& id : ids) Require(id, ownerKind, owner);
    }

private:
    // Views into the ids of the records, not copies. The records must stay alive and keep their
    // ids unchanged while this object is used, which holds within Check.
    std::unordered_set<std::string_view> _ids;
    std::string_view _what;
};

}  // namespace

void ParsedConfigFile::Check() const {
    RequireSection(gameconfig, "gameconfig");
    // Follows gameconfig, so the line that demands gameconfig itself has to come first. The same
    // goes for conversionRates below.
    RequireSection(gameconfig->battleConfig, "gameconfig.battleConfig");
    RequireSection(gameconfig->itemConfig, "gameconfig.itemConfig");
    RequireSection(gameconfig->mapConfig, "gameconfig.mapConfig");
    RequireSection(gameconfig->regimentUpgrades, "gameconfig.regimentUpgrades");
    RequireSection(conversionRates, "conversionRates");
    RequireSection(conversionRates->itemUpgrade, "conversionRates.itemUpgrade");
    RequireSection(conversionRates->instantFinish, "conversionRates.instantFinish");
    RequireSection(conversionRates->instantBuy, "conversionRates.instantBuy");
    RequireSection(conversionRates->regimentRecovery, "conversionRates.regimentRecovery");
    RequireSection(conversionRates->regimentXp, "conversionRates.regimentXp");
    RequireSection(battleconfig, "battleconfig");
    RequireSection(factions, "factions");
    RequireSection(i18n, "i18n");
    RefuseEmptyEntries(KindOf<ParsedConfigFile>(), this, "configuration",
                       "regimentItems");  // a regiment that can't wear items may have a null entry

    // Each set of ids is built once, so that a reference costs one hash lookup rather than a walk
    // through the section.
    const KnownIds templates(regiment_templates, "template");
    const KnownIds sets(regimentUpgradeSets, "upgrade set");
    const KnownIds upgrades(regimentUpgrades, "upgrade");
    for (const auto& regiment : regiments) {
        templates.Require(regiment->templateId, "regiment", regiment->id);
        sets.Require(regiment->availableUpgradeSets, "regiment", regiment->id);
        // A regiment may have null promotions, which are skipped here.
        for (const auto& promotion : regiment->promotions)
            if (promotion) upgrades.Require(promotion->upgrades, "regiment", regiment->id);
    }
    for (const auto& set : regimentUpgradeSets) {
        upgrades.Require(set->upgrades, "upgrade set", set->id);
        upgrades.Require(set->completionBonus, "upgrade set", set->id);
    }
    const KnownIds knownProvinces(provinces, "province");
    const KnownIds knownShires(shires, "shire");
    // Goes one level at a time: a shire must name a known province, and a point of interest below
    // must name a known shire.
    for (const auto& shire : shires) knownProvinces.Require(shire->provinceId, "shire", shire->id);
    for (const auto& site : poi) knownShires.Require(site->shire_id, "point of interest", site->id);
    // The result isn't used here.
    for (const auto& item : items) item->ListedStats();
}

}  // namespace Diza
