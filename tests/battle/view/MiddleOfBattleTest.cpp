#include "BattleStory.h"
#include "ShownBattle.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/CrushingVictoryWidget.h"
#include "battle/ui/hud/PlayerOwnedBattleHud.h"
#include "battle/ui/infotexts/BITSystem.h"
#include "battle/ui/portraits/portraitWrappers.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/input/UICamera.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/UIRoot.h"
#include "main/players/BattleHands.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/board/TileHelpers.h"
#include "visuals/particles/ParticleFXUnitController.h"

namespace Diza {
namespace {

using namespace BattleLogic;

std::set<BuffTypes> MarksOn(const BuffDisplay& shown) {
    std::set<BuffTypes> marks;
    for (const auto& [type, icon] : {std::pair(BuffTypes::Village, shown.VillageIcon),
                                     {BuffTypes::Fire, shown.FireIcon},
                                     {BuffTypes::Forest, shown.ForestIcon},
                                     {BuffTypes::Tower, shown.TowerIcon},
                                     {BuffTypes::Crippled, shown.CrippledIcon},
                                     {BuffTypes::ProtectedFlanks, shown.ProtectedFlanksIcon},
                                     {BuffTypes::Lock, shown.LockIcon},
                                     {BuffTypes::MagicalAura, shown.MagicalAura},
                                     {BuffTypes::BloodFrenzy, shown.BloodFrenzy},
                                     {BuffTypes::Impale, shown.Impale},
                                     {BuffTypes::OrcGadgeteer, shown.OrcGadgeteer}})
        if (icon->IsActive()) marks.insert(type);
    return marks;
}

/// A player and a computer player whose regiments share all abilities. The parameter is the seed.
class MiddleOfBattle : public testing::TestWithParam<int> {
protected:
    MiddleOfBattle() {
        battle.game.Play("tolerate No regiment with id");  // the player doesn't own those of this battle
        battle.View().Hud().CrushingVictoryWidget->SetLimits(-1, MostLosses);
    }

    /// Called after each frame.
    void Watch() {
        story.Look();
        if (!battle.View().HasBattle() || !wrongGoal.empty()) return;
        const int left = MostLosses - BattleInstaller::Resolve<BattleResultsInfo>().UnitsLost();
        const std::string& goal = battle.View().Hud().CrushingVictoryWidget->Title->Text();
        if (!Contains(goal, left > 0 ? std::to_string(left) : "no regiment")) wrongGoal = goal;
    }

    /// Whatever spells have done to a regiment's figures, they stand on its tile and look as at first.
    void ExpectUsualFigures(const UnitView& view) {
        std::string look;
        for (const auto* mesh : view.GetTransform()->GetAllInChildren<engine::SkinnedMeshRenderer>()) {
            look += mesh->Name() + (mesh->IsEnabled() ? "" : " hidden") + '\n';
            if (mesh->IsEnabled()) EXPECT_EQ(mesh->SharedMaterial()->Name(), "Painted") << "a spell's look stays";
        }
        EXPECT_EQ(look, figures.emplace(&view, look).first->second);
        const Vec3 place = battle.View().Views().GetTileView(*view.Unit()->CurrentTile())->Position();
        EXPECT_LT(Distance(view.GetTransform()->Transform().Position(), place), 0.05f);
    }

    static void ExpectNumberAbove(const UnitView& view, bool hasActed) {
        const auto& number = *view.GetRootTransform()->GetInChildren<UnitViewStackSize>(engine::Search::All);
        EXPECT_EQ(number.SizeLabel->Text(), std::to_string(view.Unit()->DamageSystem().UnitsLeft()));
        EXPECT_FALSE(number.HealthBar->Object().IsActive()) << "it is only shown after a blow";
        EXPECT_EQ(number.SizeLabel->Color() != Color::White, hasActed) << "the number is dim";
    }

    /// The regiments of the waiting side glow as long as they can counter an attack.
    static void ExpectGlow(const UnitView& view, bool isWaiting) {
        const auto counter = view.Unit()->FindAbility<CounterShockAbility>();
        const auto* effects = view.GetController<ParticleFXUnitController>();
        const auto isGlow = [](const auto* effect) { return effect->Name() == "Particle_CounterShockGlow"; };
        EXPECT_EQ(effects && std::ranges::any_of(effects->Object().Children(), isGlow),
                  isWaiting && counter && !counter->Used());
    }

    void ExpectPortrait(const RegimentCoreGamePortraitWidget& portrait, BaseUnit& unit, bool hasActed) {
        const auto& card = *portrait.Object().GetInChildren<RegimentPortraitWidget>();
        EXPECT_EQ(card.amountLabel->Text(), std::to_string(unit.DamageSystem().UnitsLeft())) << "on its portrait";
        EXPECT_EQ(card.DisabledSprite->Object().IsActive(), hasActed) << "its portrait is dark";
        const std::vector<BuffTypes> marks = battle.Runner().GetVisualInfoForUnit(unit)->Buffs();
        EXPECT_EQ(MarksOn(*portrait.BuffDisplay), std::set(marks.begin(), marks.end()));
    }

    /// Compares all regiments and fires with the rules, in the player's turn.
    void ExpectWhatIs() {
        for (const int side : {0, 1}) {
            const PlayerOwnedBattleHud& hud = *battle.View().Hud().PlayerOwnedBattleHuds[side];
            size_t portraits = 0;
            for (const Link<TileObject>& object : battle.Runner().GetPlayer(side).GetUnits()) {
                BaseUnit& unit = *object->AsUnit();
                SCOPED_TRACE(unit.ToString());
                const UnitView* view = battle.View().Views().GetUnitView(unit);
                ASSERT_TRUE(view);
                const bool hasActed = side == 0 && unit.TurnFinished();
                ExpectUsualFigures(*view);
                ExpectGlow(*view, side == 1);
                ExpectNumberAbove(*view, hasActed);
                const auto* portrait = hud.GetPortrait(view);
                EXPECT_EQ(!portrait, battle.Runner().GetVisualInfoForUnit(unit)->IsSpawnedFromAbility());
                if (!portrait) continue;
                ExpectPortrait(*portrait, unit, hasActed);
                ++portraits;
            }
            EXPECT_EQ(hud.UnitPortraitGrid->Object().Children().size(), portraits) << "those of the fallen are gone";
            EXPECT_EQ(hud.TurnMarker->IsActive(), side == 0);
        }
        for (const Link<TileObject>& thing : battle.Runner().CurrentState().EnvironmentPlayer().GetUnits()) {
            SCOPED_TRACE(thing->AsUnit()->ToString());
            const UnitView* view = battle.View().Views().GetUnitView(*thing->AsUnit());
            ASSERT_TRUE(view);
            ExpectUsualFigures(*view);
            ExpectNumberAbove(*view, false);
        }
        story.ExpectBoardAsItIs(false);
        EXPECT_EQ(wrongGoal, "") << "was shown as the goal when more had fallen";
    }

    /// The abilities of a regiment stay within reach while a foe's abilities are shown beside them.
    void ExpectRoomForBothBars() {
        for (const int side : {0, 1}) {
            const auto& units = battle.Runner().GetPlayer(side).GetUnits();
            const Link<ITile> tile = (*std::ranges::find_if_not(units, &TileObject::TurnFinished))->CurrentTile();
            battle.View().SelectObject(tile->X(), tile->Y());
        }
        battle.Run(1);
        for (const int side : {0, 1})
            for (const auto* icon :
                 battle.View().Hud().PlayerOwnedBattleHuds[side]->AbilityBar->Object().GetAllInChildren<AbilityIcon>())
                EXPECT_EQ(engine::UICamera::Raycast(*engine::SeenScreen::MiddleOf(icon->Object())), &icon->Object())
                    << icon->Ability()->GetLocalizedTitle();
        battle.View().SelectOutside();
    }

    /// Touches each tile, and looks what that tells of who or what stands there.
    void ExpectEveryPlaceAnswers() {
        BattleRunnerView& view = battle.View();
        for (const Link<ITile> tile : battle.Runner().GetTiles()) {
            SCOPED_TRACE(tile->ToString());
            view.SelectOutside();
            for (auto* source : engine::FindComponents<engine::AudioSource>()) source->Stop();
            view.SelectObject(tile->X(), tile->Y());
            battle.Run(0.01);
            const Link<BaseUnit> unit = battle.Runner().GetUnit(tile->X(), tile->Y());
            std::set<std::string> heard;
            for (const auto* source : engine::FindComponents<engine::AudioSource>())
                if (source->IsPlaying()) heard.insert(source->Clip()->Name());
            EXPECT_EQ(heard.contains("TileTap"), !unit) << "the ground answers a touch with a sound";
            for (const int side : {0, 1}) {
                const PlayerOwnedBattleHud& hud = *view.Hud().PlayerOwnedBattleHuds[side];
                const bool isHis = unit && unit->Owner() == &battle.Runner().GetPlayer(side);
                std::vector<Link<const IAbility>> shown, known;
                if (hud.AbilityBar->Object().IsActive())
                    for (const auto* icon : hud.AbilityBar->Object().GetAllInChildren<AbilityIcon>())
                        shown.push_back(icon->Ability());
                if (isHis && !(side == 0 && unit->TurnFinished())) {
                    known.assign(unit->Abilities.begin(), unit->Abilities.end());
                    known.insert(known.end(), unit->PassiveAbilities.begin(), unit->PassiveAbilities.end());
                }
                EXPECT_THAT(shown, testing::UnorderedElementsAreArray(known));
                const auto* own = isHis ? hud.GetPortrait(view.Views().GetUnitView(*unit)) : nullptr;
                for (const auto* portrait :
                     hud.UnitPortraitGrid->Object().GetAllInChildren<RegimentCoreGamePortraitWidget>())
                    EXPECT_EQ(portrait->Object().GetInChildren<RegimentPortraitWidget>()->selectedState->IsActive(),
                              portrait == own);
            }
        }
        view.SelectOutside();
    }

    Tiles Marked(std::initializer_list<TileViewOverlay> marks) const {
        Tiles tiles = battle.Runner().GetTiles();
        std::erase_if(tiles, [&](const auto& tile) {
            const TileView& view = *battle.View().Views().GetTileView(*tile);
            return std::ranges::none_of(marks, [&](auto mark) { return view.ShowsOverlay(mark); });
        });
        return tiles;
    }

    /// Compares the marked tiles with what the chosen regiment can do by the rules.
    void ExpectWhatCanBeDone() {
        using enum TileViewOverlay;
        const AbilityBar& bar = *battle.View().Hud().PlayerOwnedBattleHuds[0]->AbilityBar;
        Tiles moves, targets;
        for (const Link<TileObject>& object : battle.Runner().GetPlayer(0).GetUnits()) {
            BaseUnit& unit = *object->AsUnit();
            const UnitView* view = battle.View().Views().GetUnitView(unit);
            if (!view) continue;
            for (const auto* plate : view->GetRootTransform()->GetAllInChildren<engine::Renderer>())
                if (plate->Name().starts_with("Selected")) EXPECT_EQ(plate->IsEnabled(), view->IsSelected());
            if (!view->IsSelected() || unit.TurnFinished()) continue;
            const auto ability = view->GetCurrentAbility().As<IActiveAbility>();
            const bool isArea = ability.As<IMultiTileAbility>() || ability.As<IMultiUnitTargetAbility>();
            const Link<ITile> from = view->PendingMovementTile() ? view->PendingMovementTile() : unit.CurrentTile();
            if (!unit.HasMoved() && !isArea) moves = unit.ReachableTiles(battle.Runner().GetBoard());
            std::erase(moves, from);
            for (const auto* icon : bar.Object().GetAllInChildren<AbilityIcon>()) {
                const auto once = icon->Ability().As<SingleUseAbility>();
                EXPECT_EQ(icon->Border->Object().IsActive(), icon->Ability() == ability) << icon->Icon->SpriteName();
                EXPECT_EQ(icon->Disabled->Object().IsActive(), once && once->Used()) << icon->Icon->SpriteName();
            }
            for (const auto& target : ability->ValidCastTiles(*from, battle.Runner().GetBoard()))
                targets.push_back(target.As<TileObject>() ? target.As<TileObject>()->CurrentTile()
                                                          : target.As<ITile>());
        }
        for (const engine::SceneObject* sign : engine::SeenScreen::Named("Decimate_Active"))
            EXPECT_THAT(sign->Path(), testing::Not(testing::HasSubstr("Player0_"))) << "it isn't about a foe";
        EXPECT_THAT(Marked({Moveable, ExtendedMovement}), testing::UnorderedElementsAreArray(moves));
        EXPECT_THAT(Marked({InteractableConfirm, Control, CastFriendly}),
                    testing::UnorderedElementsAreArray(TileHelpers::Distinct(targets)));
    }

    /// Casts an ability that its regiment still has, since a sensible player would keep many for later.
    bool CastAnother() {
        BattleRunnerView& view = battle.View();
        view.SelectOutside();
        const int before = story.Events();
        for (const Link<TileObject>& object : std::vector(battle.Runner().GetPlayer(0).GetUnits())) {
            BaseUnit& unit = *object->AsUnit();
            UnitView* figure = view.Views().GetUnitView(unit);
            if (!figure || unit.TurnFinished()) continue;
            for (const Link<IActiveAbility> ability : std::vector(unit.Abilities)) {
                const auto once = ability.As<SingleUseAbility>();
                if (!once || once->Used()) continue;
                for (const auto& target : ability->ValidCastTiles(*unit.CurrentTile(), battle.Runner().GetBoard())) {
                    figure->SetCurrentAbility(ability);
                    view.AttackTarget(unit, target.As<TileObject>() ? target.As<TileObject>()->CurrentTile()
                                                                    : target.As<ITile>());
                    if (story.Events() != before) return true;
                }
            }
        }
        return false;
    }

    /// The screen and the board with nothing selected, once all that ends by itself has gone.
    engine::ScreenLook LookAtRest() {
        battle.game.Play("tap 2 192");  // beside the board
        for (int frame = 0; frame < 25; ++frame) {
            engine::Player::Current().Step(0.2);
            Watch();
        }
        story.ExpectToldAsItWas();
        BITSystem::DestroyAllQueues();
        engine::ScreenLook look;
        for (int glance = 0; glance < 3; ++glance) {
            battle.Run(0.4);
            std::vector<engine::ScreenLook::Thing> things;
            for (const engine::Renderer* renderer : engine::FindComponents<engine::Renderer>()) {
                const std::string place = engine::ScreenLook::PlaceOf(renderer->Object());
                const bool isWeather = place.starts_with("Particle_Air");
                if (renderer->IsEnabled() && !isWeather && !renderer->Object().GetInParents<engine::UIRoot>())
                    things.push_back(
                        {place, renderer->SharedMaterial() ? renderer->SharedMaterial()->Name() : "a thing"});
            }
            look.Add(true, std::move(things));
        }
        return look;
    }

    ShownBattle battle{GetParam(), [](IBattleDefinition& battle) { battle.Players[0].Type = PlayerTypes::Human; }};
    BattleStory story{battle};
    static constexpr int MostLosses = 6;  // for a crushing victory
    std::string wrongGoal;                // the first one that didn't follow a loss at once
    std::map<const UnitView*, std::string> figures;
    Subscription watching = battle.game.Script().stepped.Listen([this] { Watch(); });
};

/// Whatever happens is told as it was, and random touches that change nothing by the rules leave no trace.
TEST_P(MiddleOfBattle, ShowsWhatIsAndForgetsWhatWasLookedAt) {
    constexpr int Rounds = 30, Touches = 5;
    BattleHands hands(battle.game.Script());
    std::mt19937 random(static_cast<unsigned>(GetParam()));
    for (int round = 0; round < Rounds && hands.AwaitTurn(); ++round) {
        if (round % 2 == 0 || !CastAnother()) hands.Fight(1);
        if (!hands.AwaitTurn()) break;
        SCOPED_TRACE(Format("round {0}", {round}));
        const engine::ScreenLook before = LookAtRest();
        ExpectWhatIs();
        if (HasFailure()) return;  // the next rounds would only repeat it
        if (round == 0) {
            ExpectEveryPlaceAnswers();
            ExpectRoomForBothBars();
        }

        const int eventsBefore = story.Events();
        for (int touch = 0; touch < Touches && story.Events() == eventsBefore; ++touch) {
            hands.Fumble(random);
            if (!hands.AwaitTurn()) return;
            ExpectWhatCanBeDone();
        }
        hands.UncoverBoard();
        if (story.Events() != eventsBefore) continue;
        for (const auto& difference : before.DifferencesTo(LookAtRest()))
            ADD_FAILURE() << difference.place << ": " << difference.here << " has become " << difference.there;
    }
}

/// BATTLES="5 200" plays 200 battles, beginning with seed 5.
auto Seeds() {
    int from = 1, count = 4;
    if (const char* wanted = std::getenv("BATTLES")) std::sscanf(wanted, "%d %d", &from, &count);
    return testing::Range(from, from + count);
}

INSTANTIATE_TEST_SUITE_P(, MiddleOfBattle, Seeds());

}  // namespace
}  // namespace Diza
