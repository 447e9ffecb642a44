#pragma once
#include "rules/definitions/IBattleDefinition.h"

namespace Diza {

class APlayableMission;
struct ParsedCampaignRegiment;
struct ParsedConfigItem;
struct ParsedUserState;

/// One side of a battle before it is loaded. Each subclass defines where its units come from.
struct MonoPlayerConfiguration : BattleLogic::IPlayerDefinition {
    MonoPlayerConfiguration()
        : IPlayerDefinition{BattleLogic::PlayerTypes::Human, BattleLogic::PlacementTypes::Auto, {}} {}
    virtual ~MonoPlayerConfiguration() = default;

    std::string PlayerId;
};

/// The sides of a battle in turn order, as bound in the battle's container.
struct PlayerConfigurations {
    std::vector<Ptr<MonoPlayerConfiguration>> Players;
};

/// A side with one of the packaged armies, for developers' battles.
struct ArmyPlayerConfiguration : MonoPlayerConfiguration {
    std::string ArmyName = "army_002";
};

/// A side with the regiments of a stored session, for developers' battles.
struct JsonStatePlayerConfiguration : MonoPlayerConfiguration {
    std::string JsonState;
};

/// A side with the player's own regiments.
struct JsonStatePlayerServerConfiguration : MonoPlayerConfiguration {
    Ptr<ParsedUserState> UserState;
    std::vector<Ptr<ParsedConfigItem>> Items;
    Ptr<APlayableMission> MissionData;
};

/// A side with the army that holds a shire.
struct ShirePlayerConfiguration : MonoPlayerConfiguration {
    std::string ShireId;
};

/// A side with another player's army, taken from the invasions in the player's state.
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
