#include "battle/runner/BattleRunner.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "battle/view/units/UnitView.h"
#include "gameserver/GameServer.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TerrainEffects.h"
#include "support/game/PlayedGame.h"

namespace Diza {

namespace {

struct Caster {
    std::string regiment;
    int distance = 1;         // the distance to the enemy
    std::string likeOf = {};  // for a regiment that the player lacks: a regiment of the same class, which is copied
    double unpredicted = 1;   // a factor of the damage that the prediction doesn't contain
};

const Caster Casters[] = {
    {"GUA_1"},
    {"PIK_1"},
    {"LCAV_1"},
    {"ARC_1", 2},
    {"MAG_1"},
    {"MAG_3", 2},
    {"GUA_3"},
    {"HARC_1", 2},
    {"PIK_2"},
    {"MARC_1", 2},
    {"MAG_6"},
    {"MAG_7", 2},
    {"GUA_4", 1, "GUA_3"},
    {"PIK_3", 1, "PIK_2"},
    {"MAG_4", 2, "MAG_6", 1.25},  // the mark that it sets itself
    {"HCAV_2", 1, "LCAV_1"},
};

/// A player with all regiments, each with its ability. Critical hits are disabled, since predictions don't contain
/// them.
class CastByTaps : public testing::Test {
protected:
    CastByTaps() {
        game.Arrive(GameModule::WorldMap);
        gameserver::GameServer& server = game.Server();
        for (const Caster& row : Casters) {
            const std::string path = "regiments." + row.regiment;
            if (!row.likeOf.empty()) server.SetValue(path, server.ValueOf("regiments." + row.likeOf));
            server.SetValue(path + ".name", '"' + row.regiment + '"');
            server.SetValue(path + ".starLevel", "2");
            server.SetValue(path + ".stats.criticalChance", "0");
        }
        game.Play("restart");
    }

    /// Starts a battle and selects the regiment, which is on open ground with two enemies in front of it.
    void Face(const Caster& row) {
        game.Arrive(GameModule::WorldMap);
        game.Play("battle C01_S181 \n wait Battlefield_Btn_Back");
        game.Arrive(GameModule::Battle);
        game.Play(Format("scroll PortraitButton_{0} \n tap PortraitButton_{0} \n deploy \n turn", {row.regiment}));

        view = engine::FindComponent<BattleRunnerView>();
        caster = Put(0, 0, 2, 2);
        enemy = Put(1, 0, 2, 2 + row.distance);
        Put(1, 1, 3, 3);
        Runner().InvalidateAllVisualInfos();
        Tap(caster->CurrentTile());
    }

    /// Losses that can be paid back, and a fire that can be put out.
    void GiveReason() {
        caster->DamageSystem().DealDamage(caster->HP() / 2);
        BattleLogic::AddFireEffectAction(*enemy, *Runner().GetTile(5, 5), Runner().CurrentState())
            .Apply(Runner().CurrentState());
        Runner().InvalidateAllVisualInfos();
    }

    /// The enemy's tile if it is marked as a target, else the first marked tile.
    Link<BattleLogic::ITile> MarkedTarget() const {
        using enum TileViewOverlay;
        BattleLogic::Tiles tiles = Runner().GetTiles();
        tiles.insert(tiles.begin(), enemy->CurrentTile());
        for (const auto& tile : tiles)
            for (const TileViewOverlay mark : {InteractableConfirm, Control, CastFriendly})
                if (view->Views().GetTileView(*tile)->ShowsOverlay(mark)) return tile;
        throw GameError("no tile is marked as a target");
    }

    /// Checks that every unit which loses hit points by the last tap loses the predicted amount.
    void ExpectAsPredicted(const Caster& row, BattleLogic::IActiveAbility& ability, Link<BattleLogic::ITile> target,
                           const std::function<void()>& lastTap) {
        const auto predictions =
            Runner().GetVisualInfoForUnit(*caster)->GetDamagePredictionTargets(ability, caster->CurrentTile(), target);
        OrderedMap<Link<BattleLogic::BaseUnit>, int> before;
        for (const auto& unit : Runner().AllActiveUnits()) before.Add(unit, unit->HP());

        lastTap();
        EXPECT_EQ(State(), "NoUnitSelectedState");
        const bool isHurt = enemy->HP() < before.At(enemy) || IsBurning(*enemy->CurrentTile());
        EXPECT_EQ(isHurt, predictions.Get(enemy).Max > 0);
        for (const auto& [unit, hp] : before) {
            const bool isCountered = unit == caster && !predictions.Find(unit);  // a friend that was hit strikes back
            if (unit->HP() >= hp || isCountered) continue;
            EXPECT_GE(hp - unit->HP(), predictions.Get(unit).Min) << unit->ToString();
            EXPECT_LE(hp - unit->HP(), predictions.Get(unit).Max * row.unpredicted) << unit->ToString();
        }
        game.Play("turn");  // by then everything has been shown
    }

    bool IsBurning(const BattleLogic::ITile& tile) const {
        const auto isFire = [](Link<BattleLogic::TerrainEffect> effect) {
            return bool(effect.As<BattleLogic::FireEffect>());
        };
        return std::ranges::any_of(tile.TerrainEffects(Runner().GetBoard()), isFire);
    }
    BattleRunner& Runner() const { return view->BattleRunner(); }
    std::string_view State() const { return view->BattleUIStateMachine().CurrentState().Name(); }
    void Tap(Link<BattleLogic::ITile> tile) { game.Play(Format("tile {0} {1}", {tile->X(), tile->Y()})); }

    Link<BattleLogic::BaseUnit> Put(int side, size_t place, int x, int y) {
        const Link<BattleLogic::BaseUnit> unit = view->Views().GetPlayer(side)->GetUnits().at(place)->AsUnit();
        BattleLogic::ITile& tile = *Runner().GetTile(x, y);
        Runner().MoveUnit(*unit, tile);
        view->Views().GetUnitView(*unit)->SetPosition(view->Views().GetTileView(tile)->Position());
        return unit;
    }

    PlayedGame game{"all"};
    Ref<BattleRunnerView> view;
    Link<BattleLogic::BaseUnit> caster, enemy;
};

TEST_F(CastByTaps, BasicAttacksDoWhatWasPredicted) {
    for (const Caster& row : {Caster{"PIK_2"}, Caster{"ARC_1", 2}}) {
        SCOPED_TRACE(row.regiment);
        Face(row);
        ExpectAsPredicted(row, *caster->FindAbility<BattleLogic::AttackAbility>(), enemy->CurrentTile(),
                          [&] { Tap(enemy->CurrentTile()); });
        BattleInstaller::LeaveForWorldMap();
    }
}

TEST_F(CastByTaps, ASummonedUnitTakesNoTapBeforeItIsShownAndHasAName) {
    Face({"MAG_6"});
    game.Play("tap AbilityIcon_UnholyRift");
    const BattleLogic::ITile& rift = *enemy->CurrentTile();
    const auto tapRift = [&] { return view->SelectObject(rift.X(), rift.Y()); };
    ASSERT_TRUE(tapRift());
    const Link<BattleLogic::BaseUnit> summoned = Runner().GetUnit(rift.X(), rift.Y());
    ASSERT_TRUE(summoned && summoned != enemy && !view->Views().GetUnitView(*summoned));
    EXPECT_FALSE(tapRift());
    game.Play("turn");
    EXPECT_TRUE(view->Views().GetUnitView(*summoned)->IsUsed()) << "it acts in the next turn";
    EXPECT_TRUE(tapRift());
    view->Hud().ShowAbilityBar(view->Views().GetUnit(*summoned), true);
    view->Hud().ShowInfoPopup(view->Views().GetUnit(*summoned));
    game.Play("wait \"Dune Spears\"");
}

TEST_F(CastByTaps, AnAbilityIsKeptWhereItWouldChangeNothing) {
    using BattleLogic::AbilityTypes;
    for (const char* regiment : {"GUA_1", "MARC_1"}) {
        SCOPED_TRACE(regiment);
        Face({regiment});
        const auto ability = caster->FindAbility<BattleLogic::SingleUseAbility>();
        const auto tapIcon = [&] { game.Play("tap AbilityIcon_" + std::string(NameOf(ability->Type()))); };
        const auto lastTap = [&] {
            ability->Type() == AbilityTypes::Retribution ? Tap(enemy->CurrentTile()) : tapIcon();
        };
        tapIcon();
        lastTap();
        EXPECT_FALSE(ability->Used());
        GiveReason();
        lastTap();
        EXPECT_TRUE(ability->Used());
        BattleInstaller::LeaveForWorldMap();
    }
}

TEST_F(CastByTaps, NobodyIsSentCloserToANeighbour) {
    Face({"MAG_3"});
    game.Play("tap AbilityIcon_TreeOfHealing");
    Tap(enemy->CurrentTile());  // where no tree can grow
    game.Play("wait \"No suitable target\"");
    BattleInstaller::LeaveForWorldMap();

    Face({"LCAV_1", 3});
    Put(1, 1, 2, 6);  // behind the enemy
    Runner().InvalidateAllVisualInfos();
    game.Play("tap AbilityIcon_PushBack");
    Tap(Runner().GetTile(2, 4));
    Tap(enemy->CurrentTile());
    game.Play("wait \"No room behind the target\"");
}

TEST_F(CastByTaps, AnArcherInMeleeHearsWhyHisAbilityReachesNobodyElse) {
    for (const char* regiment : {"ARC_1", "HARC_1", "MAG_7"}) {
        SCOPED_TRACE(regiment);
        Face({regiment});
        const Link<BattleLogic::BaseUnit> farther = Put(1, 1, 2, 4);
        Runner().InvalidateAllVisualInfos();
        const auto ability = caster->FindAbility<BattleLogic::SingleUseAbility>();
        game.Play("tap AbilityIcon_" + std::string(NameOf(ability->Type())));
        Tap(farther->CurrentTile());
        game.Play("wait \"Can't shoot with an enemy this close\"");
        BattleInstaller::LeaveForWorldMap();
    }
}

TEST_F(CastByTaps, EveryRegimentsAbilityDoesWhatWasPredicted) {
    for (const Caster& row : Casters) {
        SCOPED_TRACE(row.regiment);
        Face(row);
        const auto ability = caster->FindAbility<BattleLogic::SingleUseAbility>();
        GiveReason();
        const auto tapIcon = [&] { game.Play("tap AbilityIcon_" + std::string(NameOf(ability->Type()))); };
        tapIcon();
        if (State() == "InstantCastSelectedState") {
            ExpectAsPredicted(row, *ability, nullptr, tapIcon);
        } else {
            const Link<BattleLogic::ITile> target = MarkedTarget();
            if (ability.As<BattleLogic::IMultiTileAbility>() || ability.As<BattleLogic::IMultiUnitTargetAbility>())
                Tap(target);
            ASSERT_FALSE(ability->Used()) << "an area is shown before it is cast on";
            ExpectAsPredicted(row, *ability, target, [&] { Tap(target); });
        }
        EXPECT_TRUE(ability->Used());
        BattleInstaller::LeaveForWorldMap();
    }
}

}  // namespace

}  // namespace Diza
