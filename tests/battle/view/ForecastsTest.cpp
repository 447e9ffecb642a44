#include "ShownBattle.h"
#include "battle/ui/board/UnitViewPrediction.h"
#include "battle/ui/hud/BattleHud.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/board/TileView.h"
#include "battle/view/steps/VisualSteps.h"
#include "battle/view/units/UnitView.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/passives/TreeHealAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/TerrainEffects.h"
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>

namespace Diza {
namespace {

using namespace BattleLogic;

/// What stands above a unit before the last tap.
struct Label {
    std::string text;
    int from = 0;
    int to = 0;
    bool heals = false;

    bool Allows(int lost) const { return heals ? -lost >= from && -lost <= to : lost >= from && lost <= to; }
};

/// The soldiers that a label promises, or nothing if none is shown.
std::optional<Label> LabelOf(const UnitView& view) {
    const auto root = view.GetRootTransform();
    const auto* widget = root ? root->GetInChildren<UnitViewPrediction>() : nullptr;
    if (!widget) return {};
    std::optional<Label> label;
    bool heals = false;
    for (const engine::UISprite* icon : widget->Object().GetAllInChildren<engine::UISprite>())
        heals |= icon->IsEnabled() && icon->SpriteName() == "BIT_Icon_Heal";
    for (const engine::UILabel* text : widget->Object().GetAllInChildren<engine::UILabel>())
        if (text->IsEnabled()) label = {text->Text(), 0, 0, heals};
    if (label && std::sscanf(label->text.c_str(), "%d-%d", &label->from, &label->to) == 1) label->to = label->from;
    return label;
}

/// Plays random commands for both sides by taps, and compares the labels with the soldiers that fall.
class Comparison {
public:
    struct Tally {
        int uses = 0;
        int outside = 0;
        std::vector<std::string> examples;
    };

    Comparison(AbilityTypes type, int32_t seed, const std::string& map, Tally& tally)
        : _type(type),
          _chance(seed),
          _tally(tally),
          _battle(
              seed, [this](IBattleDefinition& battle) { Equip(battle); }, map) {}

    /// Plays until the battle ends, or until the ability has been used this often.
    void Play(int uses) {
        for (int taps = 0; taps < 400 && _tally.uses < uses && Await(); ++taps) Act();
    }

private:
    template <class List>
    auto Any(const List& list) {
        return list[_chance.Next(static_cast<int32_t>(list.size()))];
    }

    /// Gives every regiment this ability alone, without critical hits, and places all of them at random.
    void Equip(IBattleDefinition& battle) {
        const auto board = Make<IBoardDefinition>(*battle.Board);
        std::vector<std::pair<int, int>> free;
        for (int x = 0; x < board->Width; ++x)
            for (int y = 0; y < board->Height; ++y) {
                const TileTypes type = board->Tiles.at(x * board->Height + y).Type;
                const auto isThere = [&](const auto& thing) { return thing.X == x && thing.Y == y; };
                if (type != TileTypes::Rock && type != TileTypes::Water && type != TileTypes::Empty &&
                    std::ranges::none_of(battle.Environment->Units, isThere) &&
                    std::ranges::none_of(*board->ItemData, isThere))
                    free.emplace_back(x, y);
            }
        board->SpawnData.clear();
        for (int index = 0; index < 6; ++index)
            for (int player = 0; player < 2; ++player) {
                const size_t at = _chance.Next(static_cast<int32_t>(free.size()));
                board->SpawnData.push_back({player, index, free[at].first, free[at].second});
                free.erase(free.begin() + static_cast<std::ptrdiff_t>(at));
            }
        battle.Board = board;
        const auto environment = Make<IEnvironmentDefinition>(*battle.Environment);
        std::erase_if(environment->Units, [](const IEnvironmentUnitDefinition& unit) {
            return unit.ViewDefinition.Type == EnvironmentUnitTypes::Mortar;  // they fire between the turns
        });
        battle.Environment = environment;

        for (IPlayerDefinition& player : battle.Players) {
            player.Type = PlayerTypes::Human;
            for (Ptr<const IUnitDefinition>& unit : player.Units) {
                const auto stats = Make<UnitStats>(*unit->BattleDefinition());
                const auto abilities = Make<AbilitiesDefinition>();
                const bool isMagical = stats->Abilities()->Contains(AbilityTypes::MagicalAttack);
                abilities->SetAbility(
                    Make<AbilityDefinition>(isMagical ? AbilityTypes::MagicalAttack : AbilityTypes::PhysicalAttack));
                const bool isAlone = _type != AbilityTypes::UnholyRegeneration || unit == player.Units.front();
                if (isAlone) abilities->SetAbility(Make<AbilityDefinition>(_type));
                stats->SetAbilities(abilities);
                stats->SetCriticalHitChance(0);
                stats->SetLightningJumpChance(0);
                unit = Make<UnitDefinition>(stats, unit->ViewDefinition(), unit->MetaGameUnitContext());
            }
        }
    }

    BattleRunner& Runner() const { return _battle.Runner(); }
    BattleRunnerView& View() const { return _battle.View(); }
    std::string_view State() const { return View().BattleUIStateMachine().CurrentState().Name(); }

    /// Waits until a player may act. Returns false at the end of the battle.
    bool Await() {
        for (int frames = 0; frames < 2000; ++frames) {
            if (Runner().IsOver()) return false;
            if (View().Stage() == BattleStage::Active && View().CurrentPlayer() == &Runner().CurrentPlayer() &&
                View().CurrentPlayer()->IsHumanPlayer() && !_battle.Visualizer().VisualSteps().IsRunning())
                return true;
            engine::Player::Current().Step(0.3);
        }
        throw GameError("no player's turn comes");
    }

    Tiles Marked(std::initializer_list<TileViewOverlay> overlays) const {
        Tiles tiles = Runner().GetTiles();
        std::erase_if(tiles, [&](const auto& tile) {
            return std::ranges::none_of(
                overlays, [&](auto mark) { return View().Views().GetTileView(*tile)->ShowsOverlay(mark); });
        });
        return tiles;
    }
    void Tap(const ITile& tile) { View().SelectObject(tile.X(), tile.Y()); }

    void Act() {
        using enum TileViewOverlay;
        const auto unused = Runner().CurrentPlayer().UnusedUnits();
        if (unused.empty()) return View().Hud().EndTurn();
        BaseUnit& unit = *Any(unused)->AsUnit();
        if (unit.UnitStats()->CriticalHitChance() > 0) return unit.FinishTurn();  // it was summoned
        for (const auto& own : unit.Abilities)
            if (const auto once = own.As<SingleUseAbility>()) once->Restore();
        Runner().InvalidateAllVisualInfos();
        View().SelectOutside();
        Tap(*unit.CurrentTile());
        const UnitView* selected = View().Views().GetUnitView(unit);
        if (!selected || !selected->IsSelected()) return unit.FinishTurn();

        Link<IActiveAbility> ability;
        for (const auto& own : unit.Abilities)
            if (own->Type() == _type) ability = own;
        if (ability) View().BattleUIStateMachine().TappedAbility(*ability);
        if (_chance.Next(2) == 0)
            if (const Tiles reach = Marked({Moveable, ExtendedMovement}); !reach.empty()) Tap(*Any(reach));

        if (State() == "InstantCastSelectedState") {
            const auto at = selected->PendingMovementTile();
            if (at != unit.CurrentTile()) return Compare(unit, {}, [&] { Tap(*at); });
            return Compare(unit, {}, [&] { View().BattleUIStateMachine().TappedAbility(*ability); });
        }
        const Tiles targets = Marked({InteractableConfirm, Control, CastFriendly});
        const auto current = selected->GetCurrentAbility();
        if (targets.empty() || (ability && current != ability)) return AttackSomebody(unit);
        const Link<ITile> target = Any(targets);
        const bool isArea = current.As<IMultiTileAbility>() || current.As<IMultiUnitTargetAbility>();
        if (isArea) Tap(*target);
        Compare(unit, isArea ? Link<BaseUnit>() : Runner().GetUnit(target->X(), target->Y()), [&] { Tap(*target); });
    }

    /// A plain attack, so that abilities find wounded targets.
    void AttackSomebody(BaseUnit& unit) {
        View().SelectOutside();
        Tap(*unit.CurrentTile());
        const Tiles targets = Marked({TileViewOverlay::InteractableConfirm});
        if (!targets.empty()) Tap(*Any(targets));
        unit.FinishTurn();
    }

    struct Seen {
        Link<BaseUnit> unit;
        int soldiers;
        std::optional<Label> label;
    };

    bool IsHealedByItsTile(const BaseUnit& unit) const {
        return (_type == AbilityTypes::RainOfFire || _type == AbilityTypes::TreeOfHealing ||
                _type == AbilityTypes::TreeOfCorruption) &&
               View().Views().GetTileView(*unit.CurrentTile())->Type() == TileTypes::Village;
    }

    /// Fires burn each side at the start of its turn, and trees work at the end of a turn. They are removed afterwards.
    void WaitForEffect(BaseUnit& caster) {
        const bool isFire = _type == AbilityTypes::RainOfFire;
        const bool isTree = _type == AbilityTypes::TreeOfHealing || _type == AbilityTypes::TreeOfCorruption;
        for (int turns = isFire ? 2 : isTree ? 1 : 0; turns > 0 && Await(); --turns) View().Hud().EndTurn();
        if (isFire) DispelEffectAction<FireEffect>(caster).Apply(Runner().CurrentState());
        if (isTree)
            RemoveAllUnitsWithCondition(caster, [](BaseUnit& unit) {
                return static_cast<bool>(unit.FindAbility<RemoveAfterTurns>());
            }).Apply(Runner().CurrentState());
    }

    /// Without a single target, all labels must come true. Otherwise those above others in reach say what would happen
    /// if they were chosen.
    void Compare(BaseUnit& caster, Link<BaseUnit> target, const std::function<void()>& lastTap) {
        std::vector<Seen> units;
        const Tiles targets = target ? Marked({TileViewOverlay::InteractableConfirm}) : Tiles();
        for (const auto& unit : Runner().AllActiveUnits()) {
            const UnitView* view = View().Views().GetUnitView(*unit);
            const bool isOtherTarget = unit != target && std::ranges::count(targets, unit->CurrentTile()) > 0;
            if (view && !isOtherTarget && !IsHealedByItsTile(*unit))
                units.push_back({unit, unit->DamageSystem().UnitsLeft(), LabelOf(*view)});
        }
        const auto turn = Runner().CurrentState().CurrentTurn();
        const auto side = &Runner().CurrentPlayer();
        const Link<ITile> from = caster.CurrentTile();
        lastTap();
        const bool hasTurnPassed = turn != Runner().CurrentState().CurrentTurn() || side != &Runner().CurrentPlayer();
        if (hasTurnPassed) return;
        if (!caster.TurnFinished()) return AttackSomebody(caster);  // the cast would have changed nothing

        WaitForEffect(caster);

        ++_tally.uses;
        std::string wrong;
        if (_type == AbilityTypes::SoulTrade) {
            const auto shown = [&](Link<BaseUnit> unit) {
                return std::stoi(std::ranges::find(units, unit, &Seen::unit)->label.value_or(Label{"-1"}).text);
            };
            const auto share = [](const BaseUnit& unit) { return unit.DamageSystem().HPPercentage() * 100; };
            // The label rounds up, and a hit point isn't divided.
            if (std::abs(share(caster) - shown(target)) > 1.6f || std::abs(share(*target) - shown(caster)) > 1.6f)
                wrong = Format("{0} % and {1} % from {2} % and {3} %",
                               {share(caster), share(*target), shown(target), shown(caster)});
            units.clear();
        }
        for (const Seen& seen : units) {
            const int lost = seen.soldiers - std::max(0, seen.unit->DamageSystem().UnitsLeft());
            // A gain of a farther target can't be shown, since its label says what it would lose.
            const bool isMeant =
                !target || seen.unit == target || (seen.label && !seen.label->heals ? lost > 0 : lost != 0);
            const bool isRight = seen.label ? !isMeant || seen.label->Allows(lost) : lost == 0;
            if (isRight) continue;
            const char* role = seen.unit == &caster                   ? "the caster"
                               : seen.unit == target                  ? "the target"
                               : seen.unit->AsEnvironmentUnit()       ? "a thing"
                               : seen.unit->Owner() == caster.Owner() ? "a friend"
                                                                      : "an enemy";
            wrong += Format("{0} loses {1} of {2}, shown {3}{4}; ",
                            {role, lost, seen.soldiers, seen.label ? seen.label->text : "nothing",
                             seen.label && seen.label->heals ? " healed" : ""});
        }
        if (wrong.empty()) return;
        ++_tally.outside;
        _tally.examples.push_back(wrong + (from == caster.CurrentTile() ? "" : "moved"));
    }

    AbilityTypes _type;
    DetRNG _chance;
    Tally& _tally;
    ShownBattle _battle;
};

/// FORECASTS=300 uses each ability of the game 300 times. tools/forecasts does that in several processes. MAP names one
/// battle map; otherwise all have their turn.
const char* const Wanted = std::getenv("FORECASTS");
const char* const WantedMap = std::getenv("MAP");

std::vector<std::string> Maps() {
    if (WantedMap || !Wanted) return {WantedMap ? WantedMap : "Hamlet"};
    std::ifstream file("content/world/battles.json");
    const auto battles = nlohmann::json::parse(file);
    std::vector<std::string> maps;
    for (const auto& [name, map] : battles.at("maps").items()) maps.push_back(name);
    return maps;
}

std::vector<AbilityTypes> Compared() {
    using enum AbilityTypes;
    if (!Wanted)
        return {PhysicalAttack, Slam, DualShot, CounterShock, RainOfFire, PiercingPassive, IlluminatingCascade};
    std::vector<AbilityTypes> types = AbilitiesManager::GetAllAbilitiyTypes();
    // The environment has these, they are parts of others, or they touch no soldier. The plague's beetles change the
    // battle at random.
    for (const AbilityTypes type :
         {MagicalAttack, MortarAbility, ExplodeOnDeath, LightningAttack, PiercingAttackAbility, PiercingDualShot,
          Scarab, PurifyingLight, GraveSilence, DesecratedPlague, None})
        std::erase(types, type);
    return types;
}

class Forecasts : public testing::TestWithParam<AbilityTypes> {};

TEST_P(Forecasts, ComeTrue) {
    const int uses = Wanted ? std::stoi(Wanted) : 12;
    Comparison::Tally tally;
    const std::vector<std::string> maps = Maps();
    const int usesOfMap = (uses + std::ssize(maps) - 1) / std::ssize(maps);
    for (int seed = 1; seed < 400 && tally.uses < uses; ++seed)
        Comparison(GetParam(), seed, maps[seed % maps.size()], tally).Play(std::min(uses, tally.uses + usesOfMap));
    if (Wanted) {
        std::printf("%5.1f %%  %s, %d uses\n", 100.0 * tally.outside / std::max(tally.uses, 1),
                    std::string(NameOf(GetParam())).c_str(), tally.uses);
        std::fflush(stdout);
    }
    tally.examples.resize(std::min<size_t>(tally.examples.size(), 5));
    EXPECT_LE(tally.outside * 100, tally.uses) << testing::PrintToString(tally.examples);
}

INSTANTIATE_TEST_SUITE_P(, Forecasts, testing::ValuesIn(Compared()),
                         [](const auto& info) { return std::string(NameOf(info.param)); });

}  // namespace
}  // namespace Diza
