#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/madeup/pictures.h"
#include "frame/naming/Assets.h"
#include "rules/definitions/unitTypes.h"
#include "support/game/VisualsStage.h"
#include "visuals/behaviours/FadeAnimator.h"
#include "visuals/behaviours/alphaScripts.h"
#include "visuals/lines/lightning.h"
#include "visuals/scenery/BattleVisualConfigSettings.h"
#include "visuals/scenery/MaterialSwitcher.h"

namespace Diza {
namespace {

class Materials : public VisualsStage {
protected:
    engine::Renderer& AddPainted(engine::SceneObject* parent = nullptr) {
        auto& renderer = engine.Add<engine::MeshRenderer>("Painted", parent);
        renderer.SetSharedMaterial(grass);
        return renderer;
    }

    Ptr<engine::Material> grass = Make<engine::Material>(engine::Shader::Lit, "Grass");
};

TEST_F(Materials, FadeOnPrivateCopies) {
    engine::Renderer& renderer = AddPainted();
    bool hasFaded = false;
    renderer.Object().AddComponent<FadeAnimator>().Fade(
        0.5f, 1, [&] { hasFaded = true; }, true);
    Wait(0.75);
    EXPECT_NEAR(renderer.SharedMaterial()->Color().a, 0.75f, 0.05f);
    EXPECT_EQ(grass->Color().a, 1);
    Wait(0.85);
    EXPECT_TRUE(hasFaded);

    auto& flash = renderer.Object().AddComponent<AlphaPingPong>();
    for (const float alphaAfter : {0.0f, 1.0f}) {  // only the first flash returns to the old alpha
        flash.StartWhiteFlash();
        Wait(1.5);
        EXPECT_EQ(renderer.SharedMaterial()->Color().a, alphaAfter);
    }
}

TEST_F(Materials, OfAMapAreSwappedInEveryActiveSlot) {
    services.Resolve<MasterAssetSettings>().BattleVisualConfigSettings->Continents = {
        {"C01", {{"night", {{"Grass", MaterialAssetReference("fx/Bright")}}}}}};
    engine::Renderer& ground = AddPainted();
    const auto stone = Make<engine::Material>(engine::Shader::Lit, "Stone");
    ground.SetSharedMaterials({grass, nullptr, grass, stone});
    engine::Renderer& hidden = AddPainted(&ground.Object());
    hidden.Object().SetActive(false);

    MaterialSwitcher::LookForSwap("C01", "day", &ground.Object(), "Map");
    EXPECT_EQ(ground.SharedMaterial(), grass.Get());
    MaterialSwitcher::LookForSwap("C01", "night", &ground.Object(), "Map");
    engine.Step();
    for (const size_t slot : {0, 2}) EXPECT_EQ(ground.SharedMaterials()[slot]->Name(), "Bright");
    EXPECT_EQ(ground.SharedMaterials()[3]->Name(), "Stone");
    EXPECT_EQ(hidden.SharedMaterial(), grass.Get());
}

TEST_F(Materials, OfLightningPlayTheirFramesAndRestWhenTheirHolderEnds) {
    engine.Add<BatchUVAnimationManager>();
    auto& lightning = engine.Add<LightningUVAnimation>();
    lightning.MeshFrames = {AddPainted(&lightning.Object()).Object(), AddPainted(&lightning.Object()).Object()};
    lightning.Speed = 10;
    lightning.IdleTimeMin = lightning.IdleTimeMax = 1;
    std::string shown;
    for (int frame = 0; frame < 55; ++frame) {
        engine.Step();
        const char now = lightning.MeshFrames[0]->IsActive() ? '0' : lightning.MeshFrames[1]->IsActive() ? '1' : '-';
        if (!shown.ends_with(now)) shown += now;
    }
    EXPECT_EQ(shown, "-01-");
    lightning.Object().Destroy();
    Wait(2);
    EXPECT_EQ(grass->TextureScale(), Vec2::One);
    EXPECT_EQ(grass->TextureOffset(), Vec2::Zero);
}

TEST(PictureNames, OfTheNamingConventionsHaveLooks) {
    namespace Names = NamingConventions::Assets;
    SteppedEngine engine;
    std::vector<std::string> names{Names::AbilityBackground(), Names::BrigandIslandMedalSprite("gold"),
                                   Names::RegimentTokenResourceIcon("HCAV_2")};
    for (int level = 1; level <= 23; ++level) names.push_back(Names::RankIcon(level));
    for (int bracket = 1; bracket <= 6; ++bracket) names.push_back(Names::LeaderboardBracketSprite(bracket));
    for (int number = 1; number <= 7; ++number) {
        const auto type = static_cast<UnitType>(number);
        names.insert(names.end(), {Names::ClassIcon(type), Names::RegimentPlaceholderIcon(type),
                                   Names::RegimentUpgradeStackSizeIcon(type)});
    }
    for (int stat = 0; stat <= 29; ++stat)
        if (stat != 9) names.push_back(Names::StatsIcon(static_cast<StatType>(stat)));
    for (int part = 0; part <= 28; ++part)
        names.push_back(Names::DamageBonusIcon(static_cast<BattleLogic::DamagePartType>(part)));
    for (const std::string& name : names) EXPECT_TRUE(engine::Pictures::IsKnown(name)) << name;
}

}  // namespace
}  // namespace Diza
