#pragma once
#include "battle/definitions/IBattleDefinition.h"

namespace Diza {

class APlayableMission;
struct ParsedCampaignRegiment;
struct ParsedConfigItem;
struct ParsedUserState;

/// One side of a battle before it is loaded. Each subclass says where its units come from.
struct MonoPlayerConfiguration : BattleLogic::IPlayerDefinition {
    MonoPlayerConfiguration()
        : IPlayerDefinition{BattleLogic::PlayerTypes::Human, BattleLogic::PlacementTypes::Auto, {}} {}
    virtual ~MonoPlayerConfiguration() = default;

    std::string PlayerId;
};

/// The army that holds a shire.
struct ShirePlayerConfiguration : MonoPlayerConfiguration {
    std::string ShireId;
};

/// Another player's army, from the invasions in the player's own state.
struct JsonStateInvasionPlayerServerConfiguration : MonoPlayerConfiguration {
    Ptr<ParsedUserState> UserState;
    std::vector<Ptr<ParsedConfigItem>> Items;
    std::string InvasionId;
};

struct FactionEnemyConfiguration : MonoPlayerConfiguration {
    explicit FactionEnemyConfiguration(std::vector<Ptr<ParsedCampaignRegiment>> army) : Army(std::move(army)) {}

    std::vector<Ptr<ParsedCampaignRegiment>> Army;
};

struct RaidEnemyConfiguration : FactionEnemyConfiguration {
    using FactionEnemyConfiguration::FactionEnemyConfiguration;

    int BossHP = 0;
    Ptr<APlayableMission> Mission;
};

}  // namespace Diza
