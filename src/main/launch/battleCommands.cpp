#include "main/launch/battleCommands.h"
#include "battle/abilities/attacks/AttackAbility.h"
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/board/HexMath.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/StartBattleButton.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/board/TileView.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Keys.h"
#include "engine/input/Physics.h"
#include "engine/input/Touches.h"
#include "engine/input/UICamera.h"
#include "engine/script/SeenScreen.h"
#include "main/launch/followTutorial.h"
#include "main/launch/whereabouts.h"
#include <random>

namespace {

using base::Link;
using BattleLogic::BaseUnit, BattleLogic::ITile;

/// Plays the player's side of the battle on the screen, with nothing but fingers.
class BattleHands {
public:
    /// Waits until the battle can be touched.
    explicit BattleHands(engine::Script& script) : _script(script) {
        script.WaitUntil(
            [&] {
                _view = engine::FindComponent<Diza::BattleRunnerView>();
                return _view && _view->AllUnitsLoaded() && !IsLoading();
            },
            "a battle");
    }

    void TapTile(int x, int y) { TapTile(*Runner().GetTile(x, y)); }

    /// Fills the spawn points with the regiments that the panel selects, and starts the battle.
    void Deploy() {
        const Diza::BattleHud& hud = _view->Hud();
        if (!hud.StartBattleButton->Object().IsActive()) return;
        const Diza::BoardView& board = _view->BoardView();
        for (const auto& tile : Runner().GetTiles())
            if (board.isSpawnPoint(*tile) && board.GetOwnerIndexOfSpawnPoint(*tile) == 0 &&
                !Runner().GetContent(*tile) && hud.GetSelectedUnitForPlayer(0)) {
                TapTile(*tile);
                _script.Step(0.3);
            }
        _script.Tap(hud.StartBattleButton->button->Object());
    }

    /// Until the player may act and nothing moves. False when the battle is over instead.
    bool AwaitTurn() {
        _script.WaitUntil(
            [&] {
                if (IsOver()) return true;
                const auto player = _view->CurrentPlayer();
                return _view->Stage() == Diza::BattleStage::Active && player->IsHumanPlayer() &&
                       player == &Runner().CurrentPlayer() && !_view->Visualizer().VisualSteps().IsRunning();
            },
            "the player's turn", 3 * engine::Script::Patience);
        return !IsOver();
    }

    /// One move or attack; when there is none left, the end of the turn.
    void Act() {
        std::optional<Plan> best;
        for (const auto& object : _view->CurrentPlayer()->GetUnits())
            if (const auto plan = PlanFor(*object->AsUnit()); plan && (!best || plan->worth > best->worth)) best = plan;
        if (!best) return _script.Tap(_view->Hud().EndTurnActionsLeftButton->Object());

        Select(*best->unit);
        if (best->from != best->unit->CurrentTile()) TapTile(*best->from);
        TapTile(best->target ? *best->target : *best->from);
    }

    /// Any touch that doesn't leave the battle, at any moment.
    void Fumble(std::mt19937& random) {
        const auto below = [&](size_t count) { return static_cast<int>(random() % count); };
        const auto anywhere = [&] {
            return ShareOfScreen(static_cast<float>(below(1000)) / 1000, static_cast<float>(below(1000)) / 1000);
        };
        const auto tap = [&](base::Vec2 point) {
            const engine::SceneObject* hit = engine::UICamera::Raycast(point);
            if (!hit || (hit->Name() != "ConfirmRetreat" && hit->Name() != "Battlefield_Btn_Back")) _script.Tap(point);
        };

        const int kind = below(100);
        if (kind < 35) {
            std::vector<Link<BaseUnit>> units;
            for (const auto& unit : Runner().AllActiveUnits()) units.push_back(unit);
            if (!units.empty()) tap(PointOf(*units[below(units.size())]->CurrentTile()));
        } else if (kind < 70) {
            const base::Vec2 point = PointOf(*Runner().GetTiles()[below(Runner().GetTiles().size())]);
            for (int times = 1 + below(2); times > 0; --times) tap(point);
        } else if (kind < 88) {
            const auto buttons = _view->Hud().Object().GetAllInChildren<engine::UIButton>();
            if (const auto point = buttons.empty()
                                       ? std::nullopt
                                       : engine::SeenScreen::MiddleOf(buttons[below(buttons.size())]->Object()))
                tap(*point);
        } else if (kind < 94) {
            tap(anywhere());
        } else if (kind < 96) {
            const base::Vec2 from = anywhere();
            _script.Drag(from, from + base::Vec2(40, 40));
            _script.Drag(from + base::Vec2(40, 40), from);
        } else if (kind < 98) {
            for (const float steps : {2.f, -4.f}) engine::Touches::Scroll(anywhere(), steps), _script.Step(0.2);
        } else if (_view->Stage() == Diza::BattleStage::Active) {
            engine::Keys::Press(engine::Key::Escape);
            _script.Step();
        }
    }

    /// Random touches may have left the retreat popup open and the camera zoomed in.
    void UncoverBoard() {
        if (!IsOver() && _view->Hud().RetreatPopup->IsActive()) _script.Run("tap CancelRetreat");
        _script.Step(1);
        engine::Touches::Scroll(ShareOfScreen(0.5f, 0.6f), -20);
        _script.Step(1);
    }

    bool IsOver() const { return !_view || !_view->HasBattle() || Runner().IsOver(); }

private:
    struct Plan {
        Link<BaseUnit> unit;
        Link<ITile> from;
        Link<ITile> target;  // none: it only moves
        double worth = 0;
    };

    Diza::BattleRunner& Runner() const { return _view->BattleRunner(); }

    static base::Vec2 ShareOfScreen(float x, float y) {
        return engine::Camera::Main()->ViewportToScreen({x, y, 1}).XY();
    }

    /// Its middle; further back where a tower stands in front of it.
    base::Vec2 PointOf(const ITile& tile) const {
        const Diza::TileView& view = *_view->GetTileView(tile);
        const auto pointAt = [&](float back) {
            return engine::Camera::Main()->WorldToScreen(view.Position() + base::Vec3(0, 0, back)).XY();
        };
        for (const float back : {0.f, 0.2f, 0.38f})
            if (const auto hit = engine::Physics::SeenAt(pointAt(back));
                hit && &hit->collider->Object() == view.GetTransform().Get())
                return pointAt(back);
        return pointAt(0);
    }

    void TapTile(const ITile& tile) {
        if (const engine::SceneObject* cover = engine::UICamera::Raycast(PointOf(tile)))
            throw base::GameError(cover->Path() + " covers " + tile.ToString());
        _script.Tap(PointOf(tile));
    }

    void Select(BaseUnit& unit) {
        const auto isAiming = [&] {
            const Diza::UnitView& view = *_view->GetUnitView(unit);
            return view.IsSelected() && view.GetCurrentAbility().As<BattleLogic::AttackAbility>() &&
                   _view->BattleUIStateMachine().CurrentState().Name() == "AbilityWithUnitTargetState";
        };
        // A tap beside the board drops another selection, which might take the next tap as its target.
        if (_view->BattleUIStateMachine().CurrentState().Name() != "NoUnitSelectedState" && !isAiming())
            _script.Tap(ShareOfScreen(0.002f, 0.75f));
        if (!isAiming()) TapTile(*unit.CurrentTile());
    }

    /// The attack that takes the greatest share of an enemy; without one, the move that comes nearest to an enemy.
    std::optional<Plan> PlanFor(BaseUnit& unit) const {
        const Diza::UnitView* view = _view->GetUnitView(unit);
        const auto attack = unit.FindAbility<BattleLogic::AttackAbility>();
        if (!view || !view->HasAction() || !attack) return std::nullopt;
        const auto info = Runner().GetVisualInfoForUnit(unit);
        BattleLogic::Tiles places{unit.CurrentTile()};
        if (!view->HasMoved()) std::ranges::copy(info->MovementTiles(), std::back_inserter(places));

        std::optional<Plan> best;
        const auto consider = [&](const Plan& plan) {
            if (!best || plan.worth > best->worth) best = plan;
        };
        const BattleLogic::BaseDizaPlayer& enemy = Runner().GetPlayer(1);
        for (const auto& from : places) {
            for (const auto& [target, damage] : info->GetDamagePredictionTargets(attack, from, nullptr))
                if (target->Owner() == &enemy)
                    consider({unit, from, target->CurrentTile(),
                              static_cast<double>(damage.Min) / std::max(1, target->HP())});
            if (from == unit.CurrentTile()) continue;
            for (const auto& other : enemy.GetUnits())
                consider({unit, from, {}, -1.0 * BattleLogic::HexMath::Distance(*from, *other->CurrentTile())});
        }
        return best;
    }

    engine::Script& _script;
    base::Ref<Diza::BattleRunnerView> _view;
};

void FightLine(engine::Script& script, const engine::ScriptLine& line) {
    constexpr int MostActions = 600;
    BattleHands hands(script);
    FollowTutorialIfAsked(script);
    hands.Deploy();
    const int actions = line.Count() > 0 ? static_cast<int>(line.Number(0)) : MostActions;
    for (int done = 0; done < actions && hands.AwaitTurn(); ++done) {
        FollowTutorialIfAsked(script);
        if (hands.AwaitTurn()) hands.Act();
    }
    if (line.Count() == 0 && !hands.IsOver()) throw base::GameError("the battle doesn't come to an end");
}

void FumbleLine(engine::Script& script, const engine::ScriptLine& line) {
    BattleHands hands(script);
    std::mt19937 random(static_cast<uint32_t>(line.Number(1)));
    for (int done = 0; done < line.Number(0) && !hands.IsOver(); ++done) hands.Fumble(random);
    hands.UncoverBoard();
}

void TileLine(engine::Script& script, const engine::ScriptLine& line) {
    BattleHands(script).TapTile(static_cast<int>(line.Number(0)), static_cast<int>(line.Number(1)));
}

}  // namespace

std::span<const engine::ScriptCommand> BattleCommands() {
    static const engine::ScriptCommand commands[] = {
        {"tile", TileLine},
        {"deploy", [](engine::Script& script, const engine::ScriptLine&) { BattleHands(script).Deploy(); }},
        {"turn", [](engine::Script& script, const engine::ScriptLine&) { BattleHands(script).AwaitTurn(); }},
        {"fight", FightLine},
        {"fumble", FumbleLine},
    };
    return commands;
}
