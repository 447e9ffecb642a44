#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"

namespace BattleLogic {
struct ParsedBattleConfig;
}

namespace Diza {

struct BattleTypeConfig;
struct ParsedCameraShakeConfig;
struct ParsedGameConfig;
struct ParsedItemConfig;
struct ParsedMapConfig;

/// The general settings of the game as it runs. Each load replaces what the last one has set.
class GameConfig final : public base::Object {
public:
    struct GameConfigBattleConfig {
        struct TypesConfig {
            OrderedMap<std::string, Ptr<BattleTypeConfig>> TypeConfigs;  // by battle type
        };

        Ptr<TypesConfig> Types;
    };

    /// The item rarities, the lowest first.
    class ItemLevelConfig {
    public:
        struct RarityConfig {
            std::string Rarity;
            int MinRegimentStarLevel = 0;
        };

        explicit ItemLevelConfig(const ParsedItemConfig& parsed);

        const std::vector<RarityConfig>& Rarities() const { return _rarities; }
        /// Returns the rarity's first index in the list. Logs a warning and returns 0 for an unknown rarity.
        int GetRarityLevel(std::string_view rarity) const;

    private:
        std::vector<RarityConfig> _rarities;
    };

    /// The names of loading screens, by battle type, screen type and set.
    using LoadingScreenTable =
        OrderedMap<std::string, OrderedMap<std::string, OrderedMap<std::string, std::vector<std::string>>>>;

    void LoadFromConfig(const ParsedGameConfig& gameConfig);
    void LoadBattleConfig(const BattleLogic::ParsedBattleConfig& battleconfig);

    /// Logs an error and returns null for an unknown type.
    Ptr<BattleTypeConfig> GetTypeConfig(std::string_view battleType) const;

    // The records are null before the first load.
    const Ptr<GameConfigBattleConfig>& BattleConfig() const { return _battleConfig; }
    const Ptr<ItemLevelConfig>& ItemConfig() const { return _itemConfig; }
    const Ptr<ParsedMapConfig>& MapConfig() const { return _mapConfig; }
    const Ptr<ParsedCameraShakeConfig>& ShakeConfig() const { return _shakeConfig; }
    const LoadingScreenTable& LoadingScreens() const { return _loadingScreens; }
    const std::vector<float>& ChallengeDifficultyLimits() const { return _challengeDifficultyLimits; }
    int MinimumPlayerNameLength() const { return _minimumPlayerNameLength; }
    int MaximumPlayerNameLength() const { return _maximumPlayerNameLength; }
    int LeaderboardRefreshCooldown() const { return _leaderboardRefreshCooldown; }
    int MinUnitsToBringByPlayer() const { return _minUnitsToBringByPlayer; }
    int MaxUnitsToBringByPlayer() const { return _maxUnitsToBringByPlayer; }
    int MaxUnitsToBringByPlayerExtended() const { return _maxUnitsToBringByPlayerExtended; }
    const std::vector<std::string>& ExtendedSpawnsBattleTypes() const { return _extendedSpawnsBattleTypes; }

private:
    Ptr<GameConfigBattleConfig> _battleConfig;
    Ptr<ItemLevelConfig> _itemConfig;
    Ptr<ParsedMapConfig> _mapConfig;
    Ptr<ParsedCameraShakeConfig> _shakeConfig;
    LoadingScreenTable _loadingScreens;
    std::vector<float> _challengeDifficultyLimits;
    int _minimumPlayerNameLength = 0;
    int _maximumPlayerNameLength = 0;
    int _leaderboardRefreshCooldown = 0;
    int _minUnitsToBringByPlayer = 0;
    int _maxUnitsToBringByPlayer = 0;
    int _maxUnitsToBringByPlayerExtended = 0;
    std::vector<std::string> _extendedSpawnsBattleTypes;
};

}  // namespace Diza
