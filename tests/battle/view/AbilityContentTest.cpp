#include "assets/settings/CharacterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/BattleFactory.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/pictures.h"
#include "foundation/json/JsonMapper.h"
#include "frame/naming/Assets.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/IAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/SteppedEngine.h"
#include "support/game/EveryAbility.h"
#include "support/game/VisualsStage.h"
#include "visuals/effects/GeoFxTrigger.h"
#include <fstream>
#include <gmock/gmock.h>
#include <set>

namespace Diza {
namespace {

using namespace BattleLogic;

class AbilityContent : public VisualsStage {};

TEST_F(AbilityContent, EveryEffectLoadsAndHasALookOfItsOwn) {
    std::vector<AssetReference> assets;
    for (const auto& config : services.Resolve<MasterAssetSettings>().BattleSettings().ViewConfigs())
        std::ranges::copy(config->GetRequiredAssets(), std::back_inserter(assets));
    IResourcesManager& resources = services.Resolve<IResourcesManager>();
    for (const auto& row : resources.Get<GeoFxTrigger>(AssetReference("characters/Figure"))->FXList)
        assets.push_back(row.Fx);
    ASSERT_THAT(assets, testing::Not(testing::IsEmpty()));

    std::map<std::string, std::string> owners;  // by look
    for (const AssetReference& asset : assets) {
        SCOPED_TRACE(asset.GUID);
        if (asset.GUID.starts_with("sounds/")) {
            EXPECT_TRUE(engine::Looks::Current().Find(engine::LookKind::Sound, asset.GUID));
        } else if (const auto look = engine::Looks::Current().Find(engine::LookKind::Effect, asset.GUID)) {
            EXPECT_TRUE(resources.Get<engine::SceneObject>(asset));
            if (!look->Has("symbol")) continue;
            const std::string key =
                Format("{0} {1} {2}", {look->Text("template"), look->Text("color"), look->Text("symbol")});
            EXPECT_TRUE(owners.emplace(key, asset.GUID).second) << "looks like " << owners[key];
        } else {
            EXPECT_TRUE(resources.Get<engine::Material>(asset)) << "is neither a material nor a known effect";
        }
    }
}

TEST_F(AbilityContent, WhatAbilitiesPlantHasAModelOfItsOwn) {
    EveryAbility battles;
    BattleFactory factory(battles.Regiments());
    BattleRunner runner;
    const auto definition = battles.Definition(1);
    runner.Init(definition, factory);
    const CharacterSettings& models = *services.Resolve<MasterAssetSettings>().CharacterSettings;
    std::map<AbilityTypes, std::string> planted;
    for (const IPlayerDefinition& player : definition->Players)
        for (const Link<BaseUnit> unit : runner.GetAllUnitsOfPlayerDef(player))
            for (const auto ability : unit->Abilities)
                if (const auto planter = ability.As<ISpawnAbilityView>())
                    planted[ability->Type()] = models.GetPrefabGuidForEnvironmentPropID(planter->AssetName()).GUID;

    EXPECT_EQ(planted[AbilityTypes::TreeOfHealing], "props/HealingTree");
    EXPECT_EQ(planted[AbilityTypes::TreeOfCorruption], "props/CorruptTree");
    EXPECT_EQ(planted[AbilityTypes::Slaughter], "characters/Scarab");
}

TEST(AbilityTexts, ThatLackTheirNumbersAreReported) {
    SteppedEngine engine;
    engine.Expect("no numbers for its description: Deals {0}% damage");
    DescribeAbility("Deals {0}% damage", nullptr);
    EXPECT_EQ(DescribeAbility("Moves through enemies.", nullptr), "Moves through enemies.");
}

TEST_F(AbilityContent, EveryAbilityHasATitleAndADescriptionWithAllItsNumbers) {
    std::ifstream file("content/texts/en/abilities.json");
    const auto texts = JsonMapper::ToObject<OrderedMap<std::string, std::string>>(
        std::string(std::istreambuf_iterator<char>(file), {}));
    const auto translate = [&](std::string_view key) {
        const std::string* text = texts.Find(key);
        EXPECT_TRUE(text) << key;
        return text ? *text : "";
    };
    std::set<AbilityTypes> seen;
    const auto check = [&](const IAbility& ability) {
        EXPECT_EQ(ability.Type(), AbilitiesManager::GetAbilityEnum(typeid(ability)))
            << "its ABILITY(…) has another type";
        if (!seen.insert(ability.Type()).second) return;
        EXPECT_NE(ability.GetLocalizedTitle(), "");
        EXPECT_THAT(ability.GetLocalizedDescription(), testing::Not(testing::ContainsRegex("[{}]|[ -]0%|-[0-9]")));
    };

    EveryAbility battles;
    BattleFactory factory(battles.Regiments());
    BattleRunner runner(BattleServices{translate});
    const auto definition = battles.Definition(1);
    runner.Init(definition, factory);
    for (const IPlayerDefinition& player : definition->Players)
        for (const Link<BaseUnit> unit : runner.GetAllUnitsOfPlayerDef(player)) {
            for (const auto ability : unit->Abilities) check(*ability);
            for (const auto ability : unit->PassiveAbilities) check(*ability);
        }
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes())
        if (type != AbilityTypes::None && !seen.contains(type))
            EXPECT_THAT(translate(std::string(NameOf(type)) + "_description"), testing::Not(testing::HasSubstr("{")));
}

TEST_F(AbilityContent, EveryAbilityHasAnIcon) {
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes()) {
        if (type == AbilityTypes::None) continue;
        const std::string icon = NamingConventions::Assets::AbilityIcon(*AbilitiesManager::IconNumber(type));
        EXPECT_TRUE(engine::Pictures::IsKnown(icon))
            << "content/looks/icons.json lacks " << icon << " of " << NameOf(type);
    }
}

}  // namespace
}  // namespace Diza
