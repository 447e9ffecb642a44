#include "main/players/BattleHands.h"
#include "battle/runner/BattleRunner.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/ui/hud/AbilityIcon.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/hud/StartBattleButton.h"
#include "battle/ui/portraits/BattleRegimentPresenter.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/ui/states/IUnit.h"
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/board/BoardView.h"
#include "battle/view/board/TileView.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/UnitView.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/input/UICamera.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UILabel.h"
#include "main/launch/followTutorial.h"
#include "main/launch/whereabouts.h"
#include "main/players/beginnerTactics.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/definitions/IUnitDefinition.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"

using base::Link;
using BattleLogic::BaseUnit, BattleLogic::ITile;

namespace {

/// "Place your regiments: 3/10"
std::string Preparation() {
    for (const engine::SceneObject* object : engine::SeenScreen::Named("PreparationLabel"))
        if (const auto* label = object->Get<engine::UILabel>()) return label->Layout().Letters();
    return "";
}

base::Vec2 ShareOfScreen(float x, float y) { return engine::Camera::Main()->ViewportToScreen({x, y, 1}).XY(); }

}  // namespace

BattleHands::BattleHands(engine::Script& script, bool isCareless) : _script(script), _isCareless(isCareless) {
    script.WaitUntil(
        [&] {
            _view = engine::FindComponent<Diza::BattleRunnerView>();
            return _view && _view->AllUnitsLoaded() && !IsLoading();
        },
        "a battle");
}

void BattleHands::TapTile(int x, int y) { TapTile(*Runner().GetTile(x, y)); }

void BattleHands::PlaceBest() {
    FollowTutorialIfAsked(_script);
    const Diza::BattleHud& hud = _view->Hud();
    if (!hud.StartBattleButton->Object().IsActive()) return;
    BattleLogic::Tiles places;
    for (const auto& tile : Runner().GetTiles())
        if (_view->BoardView().isSpawnPoint(*tile) && _view->BoardView().GetOwnerIndexOfSpawnPoint(*tile) == 0)
            places.push_back(tile);
    std::vector<Link<BaseUnit>> army;
    for (const auto& unit : Runner().GetAllUnitsOfPlayerDef(*Runner().GetPlayerDefinition(Runner().GetPlayer(0))))
        if (Diza::BattleRunner::CanBePlaced(*unit)) army.push_back(unit);
    if (army.size() <= places.size()) return;

    PutBestFirst(Runner().GetPlayer(1), army, places.size());
    for (size_t i = 0; i < places.size(); ++i) {
        if (hud.GetSelectedUnitForPlayer(0) != army[i]) TapInRow(*army[i]);
        TapTile(*places[i]);
        _script.Step(0.3);
    }
}

void BattleHands::Deploy(bool changesHisMind) {
    const Diza::BattleHud& hud = _view->Hud();
    if (!hud.StartBattleButton->Object().IsActive()) return;
    const Diza::BoardView& board = _view->BoardView();
    for (const auto& tile : Runner().GetTiles())
        if (board.isSpawnPoint(*tile) && board.GetOwnerIndexOfSpawnPoint(*tile) == 0 && !Runner().GetContent(*tile) &&
            hud.GetSelectedUnitForPlayer(0)) {
            const Link<BaseUnit> unit = hud.GetSelectedUnitForPlayer(0);
            TapTile(*tile);
            _script.Step(0.3);
            if (IsOver()) return;  // a lost session ends it at any time
            if (!std::exchange(changesHisMind, false)) continue;
            const std::string before = Preparation();
            TapInRow(*unit);
            _script.Step(0.3);
            if (Runner().GetContent(*tile)) throw base::GameError("a tap on its portrait doesn't take a regiment back");
            TapTile(*tile);
            _script.Step(0.3);
            if (Preparation() != before)
                throw base::GameError("after a regiment was taken back and placed again, the screen says \"" +
                                      Preparation() + "\" instead of \"" + before + '"');
        }
    _script.Tap(hud.StartBattleButton->button->Object());
}

void BattleHands::TapInRow(BaseUnit& unit) {
    const std::string portrait = "PortraitButton_" + _view->Views().GetUnitDefinition(unit)->ViewDefinition()->UnitId;
    _script.Run("scroll " + portrait);
    _script.Run("tap " + portrait);
}

bool BattleHands::AwaitTurn() {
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

BattleToll BattleHands::Fight(std::optional<int> actions) {
    constexpr int MostActions = 600;
    FollowTutorialIfAsked(_script);
    Deploy();
    BattleToll toll;
    if (AwaitTurn()) toll = {HitPointsOf(0), HitPointsOf(1)};
    for (int done = 0; done < actions.value_or(MostActions) && AwaitTurn(); ++done) {
        FollowTutorialIfAsked(_script);
        if (AwaitTurn()) Act();
    }
    if (!actions && !IsOver()) throw base::GameError("the battle doesn't come to an end");
    if (_view && _view->HasBattle()) toll.left = HitPointsOf(0);
    return toll;
}

void BattleHands::Act() {
    constexpr int MostActionsInATurn = 30;  // beyond them he keeps trying to tap somebody who stands behind a giant
    const int turn = Runner().CurrentState().CurrentTurn();
    _actionsInTurn = turn == std::exchange(_turn, turn) ? _actionsInTurn + 1 : 1;
    const std::optional<BattlePlan> plan =
        _actionsInTurn > MostActionsInATurn ? std::nullopt : PlanLikeABeginner(*_view, _isCareless);
    if (!plan) return _script.Run("tap Battlefield_Btn_EndTurn");

    Select(*plan->unit);
    const bool moves = plan->from != plan->unit->CurrentTile();
    if (plan->ability) TapAbility(*plan->ability);
    if (moves) TapTile(*plan->from);
    if (plan->needsPreview) TapTile(*plan->target);
    if (plan->target || moves)
        TapTile(plan->target ? *plan->target : *plan->from);
    else
        TapAbility(*plan->ability);
}

void BattleHands::TapAbility(const BattleLogic::IAbility& ability) {
    _script.Step(0.3);  // until the ability bar has come in
    for (const auto* icon : _view->Hud().Object().GetAllInChildren<Diza::AbilityIcon>())
        if (icon->Ability() == &ability) return _script.Tap(icon->Object());
    throw base::GameError("the ability bar lacks " + ability.GetLocalizedTitle());
}

void BattleHands::Fumble(std::mt19937& random) {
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
        if (const auto point =
                buttons.empty() ? std::nullopt : engine::SeenScreen::MiddleOf(buttons[below(buttons.size())]->Object()))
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

void BattleHands::UncoverBoard() {
    if (!IsOver() && _view->Hud().RetreatPopup->IsActive()) _script.Run("tap CancelRetreat");
    _script.Step(1);
    engine::Touches::Scroll(ShareOfScreen(0.5f, 0.6f), -20);
    _script.Step(1);
}

bool BattleHands::IsOver() const {
    return !_view || !_view->HasBattle() || (_view->Stage() != Diza::BattleStage::Setup && Runner().IsOver());
}

int BattleHands::HitPointsOf(int player) const {
    int sum = 0;
    for (const auto& object : Runner().GetPlayer(player).GetUnits())
        if (const auto unit = object->AsUnit()) sum += unit->HP();
    return sum;
}

Diza::BattleRunner& BattleHands::Runner() const { return _view->BattleRunner(); }

/// The middle of the tile on the screen. If something stands in front of that, it is the point with the most room
/// around it, on the ground or on who stands there.
base::Vec2 BattleHands::PointOf(const ITile& tile) const {
    const engine::Camera& camera = *engine::Camera::Main();
    const BattleLogic::AxialCoord wanted{tile.X(), tile.Y()};
    const auto means = [&](base::Vec2 point) { return _view->TileAt(camera, point) == wanted; };
    // Figures are never quite still, so the edge of one may be gone by the time of the tap.
    const auto roomAt = [&](base::Vec2 point) {
        constexpr float Finger = 8;
        if (!means(point)) return 0;
        int room = 1;
        for (const base::Vec2 side : {base::Vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) room += means(point + side * Finger);
        return room;
    };

    const base::Vec3 middle = _view->Views().GetTileView(tile)->Position();
    base::Vec2 best = camera.WorldToScreen(middle).XY();
    int most = roomAt(best);
    for (const auto& [up, back] : {std::pair(0.f, 0.2f), {0, 0.38f}, {0, -0.2f}, {0, -0.38f}, {0.4f, 0}, {0.7f, 0}})
        for (const float right : {0.f, 0.2f, -0.2f, 0.3f, -0.3f}) {
            if (most == 5) return best;
            const base::Vec2 point = camera.WorldToScreen(middle + base::Vec3(right, up, back)).XY();
            if (const int room = roomAt(point); room > most) best = point, most = room;
        }
    return best;
}

void BattleHands::TapTile(const ITile& tile) {
    if (const engine::SceneObject* cover = engine::UICamera::Raycast(PointOf(tile)))
        throw base::GameError(cover->Path() + " covers " + tile.ToString());
    _script.Tap(PointOf(tile));
}

void BattleHands::TapPortrait(const BaseUnit& unit) {
    for (const auto* portrait : engine::FindComponents<Diza::RegimentPortraitWidget>())
        if (const auto shown = portrait->Regiment.As<Diza::BattleRegimentPresenter>();
            shown && &shown->BattleUnit()->Base() == &unit)
            return _script.Tap(portrait->Object());
}

void BattleHands::Select(BaseUnit& unit) {
    const auto isAiming = [&] {
        const Diza::UnitView& view = *_view->Views().GetUnitView(unit);
        return view.IsSelected() && view.GetCurrentAbility().As<BattleLogic::AttackAbility>() &&
               _view->BattleUIStateMachine().CurrentState().Name() == "AbilityWithUnitTargetState";
    };
    // A tap beside the board drops another selection, which might take the next tap as its target.
    if (_view->BattleUIStateMachine().CurrentState().Name() != "NoUnitSelectedState" && !isAiming())
        _script.Tap(ShareOfScreen(0.002f, 0.75f));
    if (!isAiming()) TapTile(*unit.CurrentTile());
    if (!_view->Views().GetUnitView(unit)->IsSelected()) TapPortrait(unit);  // a giant hides it
    if (!_view->Views().GetUnitView(unit)->IsSelected())
        throw base::GameError("a tap doesn't select " + unit.ToString());
}
