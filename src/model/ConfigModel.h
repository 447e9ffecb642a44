#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include <optional>

namespace Diza {

struct ParsedConfigFile;
struct ParsedRegimentTemplate;
struct ParsedRegimentUpgrade;
struct ParsedRegimentUpgradeSets;
struct ParsedShireConfig;
struct Regiment;

/// The configuration file and its lookups, which return null for an unknown id. Of two entries with the same id the
/// later one counts.
class ConfigModel final : public base::Object {
public:
    bool IsInitialized() const { return static_cast<bool>(_configFile); }
    /// Null until a configuration is loaded.
    const Ptr<ParsedConfigFile>& ConfigFile() const { return _configFile; }
    const std::string& LoadedConfigHash() const { return _loadedConfigHash; }

    void LoadFile(Ptr<ParsedConfigFile> config, std::string hash);
    void Clear() { LoadFile(nullptr, {}); }

    Ptr<ParsedShireConfig> GetShire(std::string_view shireId) const;
    Ptr<Regiment> GetRegimentConfig(std::string_view regimentId) const;
    Ptr<ParsedRegimentTemplate> GetRegimentTemplate(std::string_view templateId) const;
    Ptr<ParsedRegimentUpgrade> GetUpgradeConfig(std::string_view upgradeId) const;
    Ptr<ParsedRegimentUpgradeSets> GetUpgradeSets(std::string_view setId) const;
    /// Returns the rarity of the first upgrade with this icon; empty when there is none.
    std::string GetUpgradeRarity(std::string_view upgradeIcon) const;
    /// Returns the index among the item rarities, 0 for an unknown one. The order is read at the first call and then
    /// kept.
    int GetRarityIndex(std::string_view rarity) const;

private:
    template <class T>
    using Lookup = std::optional<OrderedMap<std::string, T>>;  // made when needed
    struct Lookups {
        Lookup<Ptr<ParsedShireConfig>> shires;
        Lookup<Ptr<Regiment>> regiments;
        Lookup<Ptr<ParsedRegimentTemplate>> templates;
        Lookup<Ptr<ParsedRegimentUpgrade>> upgrades;
        Lookup<Ptr<ParsedRegimentUpgradeSets>> upgradeSets;
        Lookup<std::string> upgradeRarities;
    };

    Ptr<ParsedConfigFile> _configFile;
    std::string _loadedConfigHash;
    mutable Lookups _lookups;
    mutable Lookup<int> _rarityIndexes;
};

}  // namespace Diza
