#include "support/game/EveryAbility.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/PlayingRules.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/actions/PlayerAction.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/units/BaseUnit.h"
#include "support/SteppedEngine.h"
#include "support/game/PlacedBattle.h"
#include "support/game/Record.h"
#include "support/rules/Transcript.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <set>

namespace Diza {
namespace {

using namespace BattleLogic;

class EveryAbilityTest : public testing::Test {
protected:
    SteppedEngine engine;
    EveryAbility battles;
};

/// Default attacks don't count as casts. Computer players give PiercingDualShot the same rating as the single shot,
/// which comes first, so it may never be chosen.
bool IsCast(AbilityTypes type) {
    switch (type) {
    case AbilityTypes::PhysicalAttack:
    case AbilityTypes::MagicalAttack:
    case AbilityTypes::LightningAttack:
    case AbilityTypes::PiercingAttackAbility:
    case AbilityTypes::PiercingDualShot:
        return false;
    default:
        return AbilitiesManager::GetAbilityType(type) && AbilitiesManager::IsActiveAbility(type);
    }
}

/// Removes the abilities that the action casts from the missing ones.
void TickOff(const Ptr<PlayerAction>& action, std::set<AbilityTypes>& missing) {
    if (const auto cast = action.As<AbilityAction>()) missing.erase(cast->Ability->Type());
    if (const auto sequence = action.As<SequenceAction>())
        for (const Ptr<TileObjectAction>& step : sequence->Actions) TickOff(step, missing);
}

/// BATTLES="200 1000" plays 1000 battles, beginning with seed 200, and prints each seed.
struct Seeds {
    explicit Seeds(int usualCount) : count(usualCount) {
        if (wanted) std::sscanf(wanted, "%d %d", &from, &count);
    }
    void Tell(int seed) const {
        if (wanted) std::printf("seed %d\n", seed), std::fflush(stdout);
    }

    const char* const wanted = std::getenv("BATTLES");
    int from = 0;
    int count;
};

/// Puts a wagon on every seventh free tile. Returns these tiles.
Tiles PlaceWagons(BattleRunner& runner) {
    Tiles wagons;
    int count = 0;
    for (const Link<ITile> tile : runner.GetBoard().Tiles()) {
        const bool isFree = tile->Movable() && !tile->GetContent(runner.GetBoard());
        if (!isFree || tile->TileType() == TileType::Village || ++count % 7 != 0) continue;
        tile->SetItem(runner.CurrentState().Objects().Make<TileItem>("LootWagon", runner.EventDispatcher));
        wagons.push_back(tile);
    }
    return wagons;
}

std::string NameOf(const BaseUnit& unit) {
    const auto definition = unit.UnitDefinition();
    return definition ? definition->ViewDefinition()->UnitId : "a thing";
}

/// The marches, blows and casts of one decision.
std::string Told(const Ptr<PlayerAction>& action) {
    if (const auto sequence = action.As<SequenceAction>()) {
        std::string steps;
        for (const Ptr<TileObjectAction>& step : sequence->Actions) steps += Told(step);
        return steps;
    }
    const auto at = [](const ITile& tile) { return Format(" {0},{1}", {tile.X(), tile.Y()}); };
    if (const auto cast = action.As<AbilityAction>(); cast && cast->Ability->Type() != AbilityTypes::None)
        return ' ' + std::string(BattleLogic::NameOf(cast->Ability->Type())) + (cast->Target ? at(*cast->Target) : "");
    if (const auto shot = action.As<AbilityAction>()) return shot->Target ? " shoots at" + at(*shot->Target) : "";
    if (const auto march = action.As<MoveAction>()) return " to" + at(*march->To);
    if (const auto attack = action.As<AttackAction>()) return " strikes " + NameOf(*attack->Target);
    return "";
}

TEST_F(EveryAbilityTest, BattlesWithAllAbilitiesPlayToTheirEndAndLeaveTheLootToThePlayer) {
    const Seeds seeds(24);
    std::set<AbilityTypes> missing;
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes())
        if (IsCast(type)) missing.insert(type);
    // Rare abilities may need additional battles.
    const int end = seeds.from + seeds.count, latestEnd = seeds.from + 5 * seeds.count;
    for (int seed = seeds.from; seed < end || (!missing.empty() && seed < latestEnd); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        seeds.Tell(seed);
        try {
            PlacedBattle battle(battles.Definition(seed), battles.Regiments());
            battle.Start();
            Tiles wagons = PlaceWagons(battle.runner);
            while (!battle.runner.IsOver() && battle.runner.CurrentState().CurrentTurn() < 200) {
                std::string deeds;
                for (const Ptr<PlayerAction>& action : battle.runner.ExecutePlayerActionStep()) {
                    TickOff(action, missing);
                    deeds += Told(action);
                }
                battle.runner.ChangeTurnIfNeeded();
                std::erase_if(wagons, [&](const Link<ITile>& tile) {
                    if (!tile->Item()) ADD_FAILURE() << deeds << " takes the wagon on " << tile->ToString();
                    return !tile->Item();
                });
            }
            EXPECT_TRUE(battle.runner.IsOver()) << "goes on and on";
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
    for (const AbilityTypes type : missing) ADD_FAILURE() << BattleLogic::NameOf(type) << " was never cast";
}

/// What the wounds and healings since the last call consist of, such as "Base=94 Forest=75%".
class Reasons {
public:
    explicit Reasons(BattleRunner& runner) { runner.Subscribe(_transcript); }

    std::string Next() {
        std::string reasons;
        for (const std::string& line : Split(_transcript.Text().substr(_told), '\n')) {
            const bool isHealing = Contains(line, "HealEffectEvent");
            if (!isHealing && !Contains(line, "Base=")) continue;
            reasons +=
                (isHealing ? ", heals " : ", ") + line.substr(line.find('('), line.find(" Capped") - line.find('('));
        }
        _told = _transcript.Text().size();
        return reasons;
    }

private:
    Transcript _transcript;
    size_t _told = 0;
};

/// Whatever the rules do otherwise changes the course of these battles, and the first difference tells what it was.
TEST_F(EveryAbilityTest, ComputerPlayersDecideAsRecorded) {
    constexpr int Battles = 6, Turns = 10;
    Record record("battle/runner/decisions");
    battles.last = AbilityTypes::DesecratedPlague;  // a new ability would change the course of all battles
    for (int seed = 0; seed < Battles; ++seed) {
        PlacedBattle battle(battles.Definition(seed), battles.Regiments());
        BattleRunner& runner = battle.runner;
        Reasons reasons(runner);
        battle.Start();
        const auto health = [&](int side) {
            int sum = 0;
            for (const Link<TileObject>& unit : runner.GetPlayer(side).GetUnits()) sum += unit->AsUnit()->HP();
            return sum;
        };
        Lines told;
        while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < Turns) {
            for (const Ptr<PlayerAction>& action : runner.ExecutePlayerActionStep()) {
                const auto deed = action.As<TileObjectAction>();
                const Link<BaseUnit> unit = deed && deed->Source ? deed->Source->AsUnit() : Link<BaseUnit>();
                if (unit && !Told(action).empty())
                    told.push_back(Format("turn {0}: {1}{2}{3}, then {4} to {5} hit points",
                                          {runner.CurrentState().CurrentTurn(), NameOf(*unit), Told(action),
                                           reasons.Next(), health(0), health(1)}));
            }
            runner.ChangeTurnIfNeeded();
            if (const std::string changes = reasons.Next(); !changes.empty())
                told.push_back(Format("turn {0} begins{1}", {runner.CurrentState().CurrentTurn(), changes}));
        }
        record.ExpectCourse(Format("battle {0}", {seed}), told);
    }
}

/// The best cast of each of a unit's abilities, also after a march, with its worth to a computer player. The sum of all
/// that are worth anything notices a change in the others.
Lines Ratings(BaseUnit& unit, DizaBattleState& state) {
    struct Rating {
        int ways = 0, worthy = 0;
        float best = 0, sum = 0;
        std::string deed;
    };
    const DetRNG before = state.RNG;
    OrderedMap<std::string, Rating> ratings;
    for (const Ptr<TileObjectAction>& action : unit.Actions(state.Board())) {
        const auto sequence = action.As<SequenceAction>();
        const auto cast = (sequence ? sequence->Actions.back() : action).As<AbilityAction>();
        if (!cast || !IsCast(cast->Ability->Type())) continue;
        const float worth = AbilitiesRule::AbilityFitness(*action, state);
        Rating& rating = ratings[std::string(BattleLogic::NameOf(cast->Ability->Type()))];
        ++rating.ways;
        if (worth <= 0) continue;
        ++rating.worthy;
        rating.sum += worth;
        if (worth > rating.best) rating.best = worth, rating.deed = Told(action);
    }
    state.RNG = before;
    Lines told;
    for (const auto& [ability, rating] : ratings)
        told.push_back(rating.worthy == 0
                           ? Format("{0}: none of {1} ways to cast {2}", {NameOf(unit), rating.ways, ability})
                           : Format("{0}:{1} for {2:F1}, the best of {3} of {4} ways, together {5:F1}",
                                    {NameOf(unit), rating.deed, rating.best, rating.worthy, rating.ways, rating.sum}));
    return told;
}

/// A wrong rating seldom changes a decision, so these are compared, too.
TEST_F(EveryAbilityTest, ComputerPlayersRateCastsAsRecorded) {
    constexpr int Battles = 12;
    Record record("battle/runner/ratings");
    battles.last = AbilityTypes::DesecratedPlague;
    for (int seed = 0; seed < Battles; ++seed) {
        PlacedBattle battle(battles.Definition(seed), battles.Regiments());
        BattleRunner& runner = battle.runner;
        battle.Start();
        for (const int wanted : {2, 4, 6, 8}) {
            while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < wanted) {
                runner.ExecutePlayerAction();
                runner.ChangeTurnIfNeeded();
            }
            Lines told;
            for (const Link<TileObject>& unit : runner.CurrentPlayer().GetUnits())
                std::ranges::copy(Ratings(*unit->AsUnit(), runner.CurrentState()), std::back_inserter(told));
            record.Expect(Format("battle {0}, turn {1}", {seed, wanted}), told);
        }
    }
}

/// Spells on units, effects on the ground, and all that stands there.
Lines Traces(BattleRunner& runner) {
    DizaBattleState& state = runner.CurrentState();
    const auto kind = [](const auto& object) { return Split(ReadableName(typeid(object).name()), ':').back(); };
    Lines traces;
    for (const Ptr<ExpireBuffAction>& spell : ExpireBuffAction::Running(state))
        traces.push_back(Format("{0} on {1}", {kind(*spell), NameOf(*spell->Target)}));
    for (const Link<ITile> tile : runner.GetTiles()) {
        for (const Link<TerrainEffect> effect : tile->TerrainEffects(state.Board())) traces.push_back(kind(*effect));
        const Link<TileObject> content = tile->GetContent(state.Board());
        if (const auto unit = content ? content->AsUnit() : Link<BaseUnit>()) traces.push_back(NameOf(*unit));
    }
    return traces;
}

/// The first cast that the side in turn could do.
Ptr<TileObjectAction> AnyCast(BattleRunner& runner, AbilityTypes type) {
    for (const Link<TileObject>& unit : runner.CurrentPlayer().GetUnits()) {
        const auto& abilities = unit->AsUnit()->Abilities;
        const auto found = std::ranges::find(abilities, type, &IActiveAbility::Type);
        if (found == abilities.end()) continue;
        for (const Ptr<TileObjectAction>& cast : (*found)->CastsFrom(*unit->CurrentTile(), runner.GetBoard()))
            return cast;
    }
    return {};
}

/// Nobody else acts after the cast.
TEST_F(EveryAbilityTest, CastsLastAsRecorded) {
    constexpr int Battles = 60, LatestTurn = 8, Changes = 20;
    Record record("battle/runner/lasting");
    battles.last = AbilityTypes::DesecratedPlague;
    for (const AbilityTypes type : AbilitiesManager::GetAllAbilitiyTypes()) {
        if (!IsCast(type)) continue;
        Lines told;
        for (int seed = 0; seed < Battles && told.empty(); ++seed) {
            PlacedBattle battle(battles.Definition(seed), battles.Regiments());
            BattleRunner& runner = battle.runner;
            battle.Start();
            Ptr<TileObjectAction> cast;
            while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < LatestTurn &&
                   !(cast = AnyCast(runner, type))) {
                runner.ExecutePlayerAction();
                runner.ChangeTurnIfNeeded();
            }
            if (!cast) continue;
            const Lines before = Traces(runner);
            runner.ExecutePlayerAction(cast);
            Lines left = Differences(before, Traces(runner)).added;
            told = {Told(cast)};
            for (int change = 1; change <= Changes && !left.empty() && !runner.IsOver(); ++change) {
                for (const Link<TileObject>& unit : runner.CurrentPlayer().GetUnits()) unit->AsUnit()->FinishTurn();
                runner.ChangeTurnIfNeeded();
                for (const std::string& gone : Differences(left, Differences(before, Traces(runner)).added).missing) {
                    told.push_back(Format("{0} for {1} turns", {gone, change}));
                    left.erase(std::ranges::find(left, gone));
                }
            }
            for (const std::string& lasting : left) told.push_back(lasting + " for good");
        }
        record.Expect(std::string(BattleLogic::NameOf(type)), told);
    }
}

/// Gives random commands to the units of a side, as a careless player would.
class Blunderer {
public:
    Blunderer(BattleRunner& runner, int32_t seed) : _runner(runner), _chance(seed) {}

    void PlayOneUnit() {
        const auto unused = _runner.CurrentPlayer().UnusedUnits();
        const Link<BaseUnit> unit = Any(unused)->AsUnit();
        if (_chance.Next(8) == 0) AskEverything(*unit);
        if (const auto moves = unit->Moves(_runner.GetBoard()); !moves.empty() && _chance.Next(2) == 0)
            _runner.ExecutePlayerAction(Any(moves));
        if (_runner.IsOver() || !unit->ExistsOnBoard()) return;
        const Ptr<PlayerAction> cast = AnyCast(*unit);
        _runner.ExecutePlayerAction(cast ? cast : Make<YieldAction>(unit));
    }

private:
    template <class T>
    const T& Any(const std::vector<T>& list) {
        return list[_chance.Next(static_cast<int32_t>(list.size()))];
    }

    /// Works for summoned regiments, too, which the runner knows only after the view has asked for their definition.
    UnitVisualInfoQuery InfoOf(BaseUnit& unit) const { return {_runner.Game(), unit, unit.BattleDefinition(), false}; }

    static Link<ITile> TileOf(Link<ITargetable> target) {
        const auto object = target.As<TileObject>();
        return object ? object->CurrentTile() : target.As<ITile>();
    }

    /// Returns null when the chosen ability has no target.
    Ptr<PlayerAction> AnyCast(BaseUnit& unit) {
        const auto abilities = InfoOf(unit).ActiveAbilities();
        if (abilities.empty()) return {};
        const Link<IActiveAbility> ability = Any(abilities);
        const auto targets = ability->ValidCastTiles(*unit.CurrentTile(), _runner.GetBoard());
        if (targets.empty()) return {};
        return _runner.GetAbilityActions(unit, *TileOf(Any(targets)), *ability);
    }

    /// All that the rules know of the units.
    std::string StateOfUnits() const {
        std::string state;
        for (const Link<BaseUnit> unit : _runner.AllActiveUnits())
            state +=
                Format("{0} at {1}: {2} HP, {3} soldiers, moved {4} {5}, acted {6}, {7} modifiers\n",
                       {unit->Name(), unit->CurrentTile()->ToString(), unit->HP(), unit->DamageSystem().UnitsLeft(),
                        unit->HasMoved(), unit->MovedDistance(), unit->TurnFinished(), unit->StatModifiers().size()});
        return state;
    }

    /// Queries everything that the screen shows of a unit. Queries must neither change a unit nor draw from the
    /// battle's random generator, otherwise its replay would end differently.
    void AskEverything(BaseUnit& unit) {
        const DetRNG before = _runner.CurrentState().RNG;
        const std::string unitsBefore = StateOfUnits();
        const UnitVisualInfoQuery info = InfoOf(unit);
        info.Buffs();
        info.ZoneOfTerror();
        for (const auto& entry : info.AttackableTargets()) EXPECT_TRUE(entry.Ability);
        for (const auto& entry : info.InvalidTargets()) EXPECT_TRUE(entry.Ability);
        for (const Link<IActiveAbility> ability : info.ActiveAbilities()) {
            info.GetCombinedDamagePredictionTargets(ability, {});
            for (const auto target : ability->ValidCastTiles(*unit.CurrentTile(), _runner.GetBoard()))
                info.GetDamagePredictionTargets(ability, unit.CurrentTile(), TileOf(target));
        }
        EXPECT_EQ(_runner.CurrentState().RNG, before);
        EXPECT_EQ(StateOfUnits(), unitsBefore);
    }

    BattleRunner& _runner;
    DetRNG _chance;
};

TEST_F(EveryAbilityTest, AnyCommandIsBorne) {
    const Seeds seeds(12);
    for (int seed = seeds.from; seed < seeds.from + seeds.count; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        seeds.Tell(seed);
        try {
            PlacedBattle battle(battles.Definition(seed), battles.Regiments());
            battle.Start();
            BattleRunner& runner = battle.runner;
            Blunderer blunderer(runner, seed);
            while (!runner.IsOver() && runner.CurrentState().CurrentTurn() < 60) {
                if (runner.CurrentPlayer().UnusedUnits().empty()) {
                    // Its last unit died when the turn began.
                } else if (&runner.CurrentPlayer() == &runner.CurrentState().EnvironmentPlayer()) {
                    runner.ExecutePlayerAction();
                } else {
                    blunderer.PlayOneUnit();
                }
                runner.ChangeTurnIfNeeded();
            }
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what();
        }
    }
}

}  // namespace
}  // namespace Diza
