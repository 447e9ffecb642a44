#include "model/registries/GameConfig.h"

#include "foundation/logging/DebugLog.h"
#include "model/map/BattleTypeConfig.h"
#include "rules/definitions/parsers/BattleConfigJsonParser.h"

namespace Diza {

GameConfig::ItemLevelConfig::ItemLevelConfig(const ParsedItemConfig& parsed) {
    for (const auto& entry : parsed.rarities) _rarities.push_back({entry->rarity, entry->minRegimenLevel});
}

int GameConfig::ItemLevelConfig::GetRarityLevel(std::string_view rarity) const {
    const auto found = std::ranges::find(_rarities, rarity, &RarityConfig::Rarity);
    if (found != _rarities.end()) return static_cast<int>(found - _rarities.begin());
    DebugLog::Warning("GameConfig - Trying invalid lookup item_rarity to rarity_level. Invalid rarity.");
    return 0;
}

void GameConfig::LoadFromConfig(const ParsedGameConfig& gameConfig) {
    const auto types = Make<GameConfigBattleConfig::TypesConfig>();
    for (const auto& [battleType, parsed] : gameConfig.battleConfig->typeConfig)
        types->TypeConfigs.Set(battleType, Make<BattleTypeConfig>(*parsed));
    _itemConfig = Make<ItemLevelConfig>(*gameConfig.itemConfig);
    _battleConfig = Make<GameConfigBattleConfig>(GameConfigBattleConfig{types});
    _loadingScreens = gameConfig.newLoadingScreens;
    _minimumPlayerNameLength = gameConfig.minimumPlayerNameLength;
    _maximumPlayerNameLength = gameConfig.maximumPlayerNameLength;
    _leaderboardRefreshCooldown = gameConfig.leaderboardRefreshCooldown;
    _mapConfig = gameConfig.mapConfig;
    _shakeConfig = gameConfig.cameraShakeConfig;
    _challengeDifficultyLimits.assign(gameConfig.challengeDifficultyLimits.begin(),
                                      gameConfig.challengeDifficultyLimits.end());
}

void GameConfig::LoadBattleConfig(const BattleLogic::ParsedBattleConfig& battleconfig) {
    _minUnitsToBringByPlayer = battleconfig.MinUnitsToBringByPlayer;
    _maxUnitsToBringByPlayer = battleconfig.MaxUnitsToBringByPlayer;
    _maxUnitsToBringByPlayerExtended = battleconfig.MaxUnitsToBringByPlayerExtended;
    _extendedSpawnsBattleTypes = battleconfig.ExtendedSpawnsBattleTypes;
}

Ptr<BattleTypeConfig> GameConfig::GetTypeConfig(std::string_view battleType) const {
    const auto type = _battleConfig ? _battleConfig->Types->TypeConfigs.Get(battleType) : nullptr;
    if (!type) DebugLog::Error("GameConfig.GetTypeConfig: battle type not defined: \"{0}\"", battleType);
    return type;
}

}  // namespace Diza
