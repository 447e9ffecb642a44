#include "engine/script/SeenScreen.h"
#include "engine/ui/UIWidget.h"
#include "support/game/PlayedGame.h"
#include "tutorial/TutorialService.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "tutorial/steps/hintSteps.h"
#include "ui/tutorial/FreeRoom.h"
#include "ui/tutorial/TutorialArrow.h"
#include "ui/widgets/UIObjectFollower.h"

// Plays every batch that refers to an object on its screen, regardless of the batch's triggers.
namespace Diza {
namespace {

/// The lines that lead from the empty map to a screen, and the batches that belong there.
struct Classroom {
    const char* way;
    std::vector<std::string> batchIds;
};

const Classroom Classrooms[] = {
    {"tap Nav_Forge_Button\n tap Weapon", {"Forge_TradeMaterialsIntro", "Forge_UpgradeItem"}},
    {"tap Nav_Forge_Button\n tap Weapon\n tap TradeTutorialArrowAnchor", {"Forge_TradeMaterials"}},
    {"tap Nav_DrillSgt_Button", {"consumableButton"}},
    {"tap Nav_Inventory_Button\n step 1\n tap \"Materials\"\n tap MaterialWidget", {"UltraProgression_Trade2"}},
    {"visit C01_S030\n state MissionBriefing", {"BoosterUseTutorial"}},
    {"visit C01_S203", {"Faction_RotationScreen", "Faction_ChapterScreen"}},
};

/// These need another player or another day, and are covered by journeys. The sample is never played.
constexpr std::string_view PlayedElsewhere[] = {"firstBattle",
                                                "secondBattleArmySetup",
                                                "firstWorldMap",
                                                "worldMapBriefing",
                                                "drillSgntApply",
                                                "GlobalBooster_Intro",
                                                "TutorialConfigBarracksAffordableRegimentUnlock",
                                                "Zerud_Event_Screen",
                                                "UltraProgression_ApplyDust",
                                                "davorudadLevel_Step_2",
                                                "Alliance_Chat_Enabled",
                                                "AbilityTutorial_SeizePosition",
                                                "TutorialBandits",
                                                "InvadersSpawn",
                                                "sampleForDemo"};

/// The trader's goods and the tavern's guests leave no room on the narrowest screen.
constexpr std::string_view OnFullScreens[] = {"Faction_FactionCoins", "Faction_RotationScreen"};

class TutorialLessons : public testing::Test {
protected:
    TutorialLessons() {
        game.Play("state DailyLoginRewards\n tap Collect\n state LeaderboardNewSeason\n tap CloseButton");
        game.Play("state WorldMap\n step 2");
    }

    /// Taps the object to which the batch points, or the centre of the screen.
    void Attend(const std::string& batchId) {
        SCOPED_TRACE(batchId);
        constexpr int MostTaps = 20;
        auto& tutorials = PlayedGame::Get<TutorialService>();
        std::vector<std::string> finished;
        const auto listening = tutorials.OnBatchFinished.Listen([&](const std::string& id) { finished.push_back(id); });
        tutorials.StartTutorial(batchId, true);
        for (int taps = 0; tutorials.IsRunningTutorial(); ++taps) {
            ASSERT_LT(taps, MostTaps) << "stuck at " << tutorials.CurrentTutorial()->CurrentStep()->Id();
            game.Play("step 1.6");
            if (!tutorials.IsRunningTutorial()) break;
            ExpectArrowsOnTheScreen();
            const auto arrow = tutorials.CurrentTutorial()->CurrentStep().As<TutorialStepArrow>();
            if (arrow) ExpectSignsBelowArrows(*arrow);
            if (!std::ranges::count(OnFullScreens, batchId)) ExpectScreenInSight(arrow);
            game.Play("follow 1");
        }
        EXPECT_THAT(finished, testing::Contains(batchId)) << "it lacks something that it needs";
    }

    static void ExpectArrowsOnTheScreen() {
        const engine::SeenScreen screen;
        for (const engine::SceneObject* arrow : engine::SeenScreen::Named("TutorialArrow"))
            for (const auto& seen : screen.Widgets()) {
                if (!seen.widget->Object().IsInside(*arrow)) continue;
                EXPECT_FALSE(screen.IsCovered(seen)) << "an arrow lies behind something";
                for (const Vec2 corner : {Vec2(seen.box.left, seen.box.bottom), Vec2(seen.box.right, seen.box.top)})
                    EXPECT_TRUE(engine::IsWithin(screen.Screen(), corner)) << "an arrow reaches off the screen";
            }
    }

    /// An arrow on the map points at a site from above the sign that bears its name.
    static void ExpectSignsBelowArrows(const TutorialStepArrow& step) {
        const engine::SeenScreen screen;
        for (const auto& seen : screen.Widgets()) {
            const auto* sign = seen.label ? seen.widget->Object().GetInParents<UIObjectFollower>() : nullptr;
            const auto belongsTo = [&](const auto& target) { return target && target->IsInside(*sign->Target()); };
            if (!sign || !sign->Target() || std::ranges::none_of(step.Targets(), belongsTo)) continue;
            for (const auto& arrow : screen.Widgets())
                if (arrow.widget->Object().GetInParents<TutorialArrow>())
                    EXPECT_GT(arrow.box.bottom, seen.box.top) << "the arrow covers \"" << seen.label->Text() << '"';
        }
    }

    static bool IsInside(const engine::SeenScreen::Widget& seen, const char* name) {
        const engine::SceneObject* object = engine::SceneObject::Find(name);
        return object && seen.widget->Object().IsInside(*object);
    }

    /// Lessons hide neither what they point at nor any text. The names of other sites don't count, since the map moves,
    /// and a speaker may stand before the navigation bar.
    static void ExpectScreenInSight(const Ptr<TutorialStepArrow>& step) {
        const engine::SeenScreen screen, bare(&FreeRoom::BelongsToLesson);
        const auto isInSight = [&](const engine::SeenScreen::Widget& seen) {
            const auto same = std::ranges::find(screen.Widgets(), seen.widget, &engine::SeenScreen::Widget::widget);
            return same != screen.Widgets().end() && screen.IsVisible(*same);
        };
        for (const auto* text : bare.Texts())
            if (!IsInside(*text, "WorldMapElements") && (step || !IsInside(*text, "NavigationRootScreenView(Clone)")))
                EXPECT_TRUE(isInSight(*text)) << "the lesson hides \"" << text->label->Text() << '"';
        if (!step) return;
        for (const auto& target : step->Targets())
            for (const auto& seen : bare.Widgets())
                if (&seen.widget->Object() == target.Get() && bare.IsVisible(seen))
                    EXPECT_TRUE(isInSight(seen)) << "the lesson hides " << target->Name();
    }

    PlayedGame game{"all"};
};

TEST_F(TutorialLessons, OnTheMapFindTheirObjectsAndEnd) {
    for (const TutorialScript& script : TutorialConfiguration::AllScripts()) {
        const auto isIn = [&](const auto& batchIds) { return std::ranges::count(batchIds, script.batchId) > 0; };
        if (isIn(PlayedElsewhere) || std::ranges::any_of(Classrooms, isIn, &Classroom::batchIds)) continue;
        if (!std::ranges::count(ATutorialBatchConfig(script, 0).References(), TutorialReference::Kind::Object,
                                &TutorialReference::kind))
            continue;
        Attend(script.batchId);
        game.Play("step 1\n leave");
    }
}

TEST_F(TutorialLessons, OnOtherScreensFindTheirObjectsAndEnd) {
    for (const Classroom& classroom : Classrooms) {
        game.Play("step 1\n leave");
        game.Play(classroom.way);
        for (const std::string& batchId : classroom.batchIds) {
            game.Play("step 1");
            Attend(batchId);
        }
    }
}

}  // namespace
}  // namespace Diza
