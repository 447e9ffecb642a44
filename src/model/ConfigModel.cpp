#include "model/ConfigModel.h"

#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/mapRecords.h"
#include "model/regiments/Regiment.h"

namespace Diza {

namespace {

template <class T>
Ptr<T> FindById(std::optional<OrderedMap<std::string, Ptr<T>>>& lookup, const Ptr<ParsedConfigFile>& file,
                std::vector<Ptr<T>> ParsedConfigFile::*section, std::string_view id) {
    if (!file) return nullptr;
    if (!lookup) {
        lookup.emplace();
        for (const Ptr<T>& record : (*file).*section) lookup->Set(record->id, record);
    }
    return lookup->Get(id);
}

}  // namespace

void ConfigModel::LoadFile(Ptr<ParsedConfigFile> config, std::string hash) {
    _configFile = std::move(config);
    _loadedConfigHash = std::move(hash);
    _lookups = {};
}

Ptr<ParsedShireConfig> ConfigModel::GetShire(std::string_view shireId) const {
    return FindById(_lookups.shires, _configFile, &ParsedConfigFile::shires, shireId);
}

Ptr<Regiment> ConfigModel::GetRegimentConfig(std::string_view regimentId) const {
    return FindById(_lookups.regiments, _configFile, &ParsedConfigFile::regiments, regimentId);
}

Ptr<ParsedRegimentTemplate> ConfigModel::GetRegimentTemplate(std::string_view templateId) const {
    return FindById(_lookups.templates, _configFile, &ParsedConfigFile::regiment_templates, templateId);
}

Ptr<ParsedRegimentUpgrade> ConfigModel::GetUpgradeConfig(std::string_view upgradeId) const {
    return FindById(_lookups.upgrades, _configFile, &ParsedConfigFile::regimentUpgrades, upgradeId);
}

Ptr<ParsedRegimentUpgradeSets> ConfigModel::GetUpgradeSets(std::string_view setId) const {
    return FindById(_lookups.upgradeSets, _configFile, &ParsedConfigFile::regimentUpgradeSets, setId);
}

std::string ConfigModel::GetUpgradeRarity(std::string_view upgradeIcon) const {
    if (!_configFile) return {};
    auto& rarities = _lookups.upgradeRarities;
    if (!rarities) {
        rarities.emplace();
        for (const auto& upgrade : _configFile->regimentUpgrades) rarities->TryAdd(upgrade->artId, upgrade->quality);
    }
    return rarities->Get(upgradeIcon);
}

int ConfigModel::GetRarityIndex(std::string_view rarity) const {
    if (!_configFile) return 0;
    if (!_rarityIndexes) {
        const auto& rarities = _configFile->gameconfig->itemConfig->rarities;
        _rarityIndexes.emplace();
        for (int index = 0; const auto& entry : rarities) _rarityIndexes->Set(entry->rarity, index++);
    }
    return _rarityIndexes->Get(rarity);
}

}  // namespace Diza
