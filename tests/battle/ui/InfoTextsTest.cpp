#include "assets/templates/UiUtils.h"
#include "battle/ui/flyouts/FlyoutTextManager.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/infotexts/BITViewer.h"
#include "battle/ui/infotexts/Generators.h"
#include "battle/ui/infotexts/infoTypes.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "rules/events/AttackEvents.h"
#include "support/game/PlayedGame.h"
#include "support/rules/SmallBattle.h"

namespace Diza {

namespace {

TEST(InfoTexts, AnAttackShowsItsDamageAndThenEachBonus) {
    using BattleLogic::DamagePart;
    using enum BattleLogic::DamagePartType;
    using enum BattleLogic::DamagePartApplyType;
    BattleLogic::SmallBattle battle;
    BattleLogic::UnitAttackedEvent attack(battle.Unit(battle.first, 0, 0), battle.Unit(battle.second, 0, 1), 120,
                                          BattleLogic::DamageType::Physical, false, 0);
    attack.DamageParts = {
        DamagePart(80),
        DamagePart::Exact(Critical, 40, AdditiveAmount),
        DamagePart::Exact(Final, 120, NotApply),
        DamagePart::Exact(Class, 15, AdditiveAmount),
        DamagePart::Exact(Evasion, 10, AdditiveAmount),
        DamagePart::Exact(ProtectedFlanks, -5, AdditiveAmount),
        DamagePart::Exact(Downhill, 0, AdditiveAmount),
        DamagePart::Exact(EmbraceThePain, 7, AdditiveAmount),
        DamagePart::Share(Forest, -0.25f, AdditivePercentage),
        DamagePart::Share(Weakness, 1.5f, PostMultiplicative),
    };
    attack.PostMultipliers = {{Rush, 0.7}, {MasterOfPlains, 1}, {MasterOfPlains, 1.2}};

    BITQueue queue;
    Generators::AddAttackToQueue(attack, queue);
    EXPECT_EQ(queue.Current().RendererKey, "UnitCritDamage");
    EXPECT_EQ(queue.Current().DisplayInfo.As<BITCritDamageInfo>()->BaseDamage.DamageString(), "120");
    std::vector<std::string> numbers;
    while (!queue.IsEmpty()) numbers.push_back(queue.Dequeue().DisplayInfo.As<BITDamageInfo>()->DamageString());
    EXPECT_THAT(numbers, testing::ElementsAre("+40", "+15", "-10", "-5", "-25%", "x150%", "-30%", "+20%"));
}

class ShownInfoTexts : public testing::Test {
protected:
    ShownInfoTexts() {
        game.Arrive(GameModule::WorldMap);
        owner = engine::SceneObject::Make("Owner");
        queue->OnBITInfoDisplayed = [this](const BITQueueTuple&) { ends.push_back(engine::Player::Clock().Time()); };
    }

    void StartBatch(int texts) {
        while (texts-- > 0) Generators::AddRuleToQueue("No_Targets_In_Range", *queue);
        BITSystem::StartQueue(queue, *owner);
    }
    static size_t Viewers() { return engine::FindComponents<BITViewer>().size(); }

    PlayedGame game{"map"};
    Ref<engine::SceneObject> owner;
    Ptr<BITQueue> queue = BITSystem::CreateNewQueue();
    std::vector<double> ends;
};

TEST_F(ShownInfoTexts, ANewBatchHurriesTheOldOneAndOutlastsItsOwner) {
    StartBatch(2);
    const float pause = queue->CurrentViewer->PauseLength;
    queue->Enqueue(Make<BITMortarChargingInfo>(), "NoSuchKey");
    StartBatch(1);
    owner->Destroy();
    game.WaitUntil([&] { return queue->IsFinished(); });

    ASSERT_THAT(ends, testing::SizeIs(4));
    EXPECT_NEAR(ends[1] - ends[0], pause / 2, 0.08);
    EXPECT_NEAR(ends[3] - ends[1], pause, 0.08);
    EXPECT_EQ(Viewers(), 3u);
    game.Play("step 6.2");
    EXPECT_EQ(Viewers(), 0u);
}

TEST_F(ShownInfoTexts, ATextAboutAUnitInTheCornerRisesInsideTheScreen) {
    owner->SetLayer(engine::Layers::UI);
    owner->Transform().SetPosition(engine::Camera::ForLayer(engine::Layers::UI)->ViewportToWorld({0.99f, 0.97f, 0}));
    StartBatch(1);
    const Ref<BITViewer> viewer = queue->CurrentViewer;
    const engine::UIPanel& screen = UiUtils::RootPanel();
    const auto cornerAfter = [&](const std::string& seconds) {
        game.Play("step " + seconds);
        return engine::UIKit::BoundsOf(viewer->Object().GetInChildren<engine::UILabel>()->Object(), screen.Object())
            .Max();
    };
    const Vec3 early = cornerAfter("0.2"), late = cornerAfter("1.2");
    EXPECT_GT(late.y, early.y + 40) << "it makes room for the next one";
    EXPECT_LT(late.y, screen.LocalCorners()[2].y);
    EXPECT_LT(late.x, screen.LocalCorners()[2].x);
}

TEST_F(ShownInfoTexts, AnInterruptedQueueCanBeStartedAgain) {
    StartBatch(2);
    BITSystem::DestroyAllQueues();
    EXPECT_EQ(Viewers(), 0u);
    StartBatch(0);
    game.WaitUntil([&] { return queue->IsFinished(); });
    EXPECT_THAT(ends, testing::SizeIs(1));
}

TEST_F(ShownInfoTexts, FlyoutsOnOneTargetTakeTurnsAndEndByThemselves) {
    auto& manager = UiUtils::DuplicateIntoUIRoot(*engine::Assets::Load<FlyoutTextManager>("views/FlyoutTextManager"));
    const auto messages = [] { return engine::FindComponents<FlyoutTextManager>().size() - 1; };
    manager.CreateMessage("12", owner.Get());
    manager.CreateMessage("34", owner.Get(), "AB02", true);
    game.Play("step 2.5");
    EXPECT_EQ(messages(), 1u);
    manager.CreateGenericMessage("BIT_CRIT", nullptr);
    manager.Destroy();
    EXPECT_EQ(messages(), 1u) << "the generic one stays";
    game.Play("step 2.5");
    EXPECT_EQ(messages(), 0u);
}

}  // namespace

}  // namespace Diza
