#include "ShownBattle.h"
#include "base/Random.h"
#include "battle/ui/states/BattleUIStateMachine.h"
#include "battle/view/units/UnitView.h"
#include "rules/abilities/Ability.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/PlayingRules.h"
#include "rules/logic/actions/BuffActions.h"
#include "rules/logic/board/HexMath.h"
#include "rules/logic/board/TerrainEffects.h"
#include "rules/logic/board/TileHelpers.h"
#include "support/Witness.h"
#include "support/game/Record.h"

namespace Diza {
namespace {

using namespace BattleLogic;

/// A regiment that shows one thing: an ability, or a kind of blow.
struct Performer {
    std::string name;
    AbilityTypes ability = AbilityTypes::PhysicalAttack;
    std::function<void(UnitStats&, AbilitiesDefinition&)> change = nullptr;
};

void MakeCritical(UnitStats& stats, AbilitiesDefinition&) { stats.SetCriticalHitChance(1); }

void GiveLightning(UnitStats& stats, AbilitiesDefinition& abilities) {
    stats.SetLightningJumpChance(1);
    stats.SetLightningHitBonusDamageMin(3);
    stats.SetLightningHitBonusDamageMax(3);
    const auto certain = Make<ILightningAttackDefinition>();
    certain->Type = AbilityTypes::LightningAttack;
    certain->IgnitionChance = 1;
    abilities.SetAbility(certain);
}

/// Each of the two shots goes through a line.
void MakePiercing(UnitStats&, AbilitiesDefinition& abilities) {
    abilities.SetAbility(Make<AbilityDefinition>(AbilityTypes::PiercingPassive));
}

/// The plague's beetles come as soon as a battle begins, so it has one of its own.
constexpr AbilityTypes Plague = AbilityTypes::DesecratedPlague;

std::vector<Performer> Performers(const IAbilitiesDefinition& parameters, bool withPlague) {
    const Performer rehearsal{"a rehearsal"};  // the first time, music begins and things are made that stay
    if (withPlague) return {rehearsal, {std::string(NameOf(Plague)), Plague}};
    std::vector<Performer> all{rehearsal,
                               {"a blow"},
                               {"a magical blow", AbilityTypes::MagicalAttack},
                               {"a critical blow", {}, MakeCritical},
                               {"leaping lightning", {}, GiveLightning},
                               {"a piercing dual shot", AbilityTypes::PiercingDualShot, MakePiercing}};
    for (const AbilityTypes type : EveryAbility::Types(parameters))
        if (type != Plague) all.push_back({std::string(NameOf(type)), type});
    return all;
}

/// A battle between two calm sides. For each scene, a performer and a friend enter the middle, and meet two foes.
class Stage {
public:
    struct Part {
        std::string title;
        Lines seen;
        bool isCast = false;
    };
    struct Scene {
        std::string description;
        std::vector<Part> parts;
    };

    explicit Stage(bool withPlague)
        : battle(1, [&](IBattleDefinition& definition) { Prepare(definition, withPlague); }),
          performers(Performers(*battle.View().BattleDefinition().BattleConfig->AbilitiesConfig, withPlague)) {
        battle.game.Play("tolerate No regiment with id");  // the player doesn't own those of this battle
        for (const int side : {0, 1})
            for (const Link<TileObject>& unit : Runner().GetPlayer(side).GetUnits()) residents.insert(unit.Get());
    }

    /// The performer aims, acts, is struck, marches, wins, and falls.
    Scene Play(size_t performer) {
        const size_t waiting = residents.size() / 2;  // those of a side come before the performers
        return Play(performers[performer].ability, static_cast<int>(waiting + 2 * performer));
    }
    const std::vector<Performer>& Cast() const { return performers; }

private:
    static Ptr<const IUnitDefinition> With(const Ptr<const IUnitDefinition>& unit, int soldiers,
                                           const Performer& performer = {}) {
        const auto stats = Make<UnitStats>(*unit->BattleDefinition());
        stats->SetStackSize(soldiers);
        stats->SetDamageMin(1);
        stats->SetDamageMax(1);
        stats->SetCriticalHitChance(0);
        stats->SetTags({"Undead"});  // a divine presence protects from them
        const bool isMagical = performer.ability == AbilityTypes::MagicalAttack;
        const auto abilities =
            Make<AbilitiesDefinition>(std::vector<std::string>{isMagical ? "MagicalAttack" : "PhysicalAttack"});
        if (performer.ability > AbilityTypes::MagicalAttack)
            abilities->SetAbility(Make<AbilityDefinition>(performer.ability));
        stats->SetAbilities(abilities);
        if (performer.change) performer.change(*stats, *abilities);
        return Make<UnitDefinition>(stats, unit->ViewDefinition(), unit->MetaGameUnitContext());
    }

    /// The first six of each side stay at the edges, so that no turn ends by itself. The others wait for their scenes.
    static void Prepare(IBattleDefinition& definition, bool withPlague) {
        definition.Environment = Make<IEnvironmentDefinition>();
        for (IPlayerDefinition& side : definition.Players) {
            side.Type = PlayerTypes::Human;
            const bool isOwn = &side == &definition.Players[0];
            const int soldiers = isOwn ? 1000 : 400;
            const auto kinds = std::exchange(side.Units, {});
            for (const auto& unit : kinds) side.Units.push_back(With(unit, soldiers));
            for (const Performer& performer : Performers(*definition.BattleConfig->AbilitiesConfig, withPlague)) {
                side.Units.push_back(With(kinds[0], soldiers, isOwn ? performer : Performer()));
                side.Units.push_back(With(kinds[1], soldiers));
            }
        }
    }

    BattleRunner& Runner() const { return battle.Runner(); }

    Lines Watch(double calm = 0.4) { return battle.Watch(witness, calm); }

    BaseUnit& Enter(int side, int index, Link<ITile> tile) {
        BaseUnit& unit = battle.UnitOf(side, index);
        Runner().AddUnitToPlayer(side, unit, tile);
        return unit;
    }

    /// Uses the ability on this target, or else where a computer player would, or else on any.
    bool Act(BaseUnit& unit, IActiveAbility& ability, Link<BaseUnit> wanted = nullptr) {
        if (const Link<ITile> best = wanted ? Link<ITile>() : Rate(unit, ability).best) {
            battle.View().Views().GetUnitView(unit)->SetCurrentAbility(ability);
            battle.View().AttackTarget(unit, best);
            if (unit.TurnFinished()) return true;
        }
        for (const auto& target : ability.ValidCastTiles(*unit.CurrentTile(), Runner().GetBoard())) {
            const auto object = target.As<TileObject>();
            const Link<ITile> tile = object ? object->CurrentTile() : target.As<ITile>();
            if (wanted && tile != wanted->CurrentTile()) continue;
            battle.View().Views().GetUnitView(unit)->SetCurrentAbility(ability);
            battle.View().AttackTarget(unit, tile);
            if (unit.TurnFinished()) return true;
        }
        return false;
    }

    /// What is marked and foreseen while the player chooses a target. Then he thinks better of it.
    Lines Aim(BaseUnit& unit, Link<IActiveAbility> cast) {
        witness.Tell(Witness::Numbers::Told);  // what each foe would lose
        battle.View().SelectObject(unit.CurrentTile()->X(), unit.CurrentTile()->Y());
        if (cast) battle.View().BattleUIStateMachine().TappedAbility(*cast);
        Lines seen = Watch();
        battle.View().SelectOutside();
        Watch();
        witness.Tell(Witness::Numbers::LeftOut);
        return seen;
    }

    struct Rating {
        std::string told = "rated";
        Link<ITile> best;
    };

    /// What the casts are worth to a computer player, who would build and rate each.
    Rating Rate(BaseUnit& unit, IActiveAbility& ability) {
        DizaBattleState& state = Runner().CurrentState();
        const DetRNG before = state.RNG;
        Rating rating;
        float most = 0;
        for (const Ptr<TileObjectAction>& action : ability.CastsFrom(*unit.CurrentTile(), state.Board())) {
            const auto cast = action.As<AbilityAction>();
            if (!cast) continue;
            const float worth = AbilitiesRule::AbilityFitness(*cast, state);
            rating.told += Format(" {0:F2}", {worth});
            if (worth > most) most = worth, rating.best = cast->Target;
        }
        state.RNG = before;
        return rating;
    }

    void Strike(BaseUnit& attacker, BaseUnit& victim) {
        if (attacker.HP() > 0 && victim.HP() > 0) Act(attacker, *attacker.FindAbility<AttackAbility>(), victim);
    }

    /// Kills the weakened foe by this cast, if it can, or else by a blow. Returns true if the cast has been used.
    bool Slay(BaseUnit& unit, BaseUnit& foe, Link<SingleUseAbility> cast) {
        const bool isCast = cast && unit.HP() > 0 && foe.HP() > 0 && Act(unit, *cast, foe);
        Strike(unit, foe);
        return isCast;
    }

    /// A blow from afar, which an aura may answer. What is drawn by lot afterwards stays the same.
    void ShootAt(BaseUnit& victim, BaseUnit& attacker) {
        DizaBattleState& state = Runner().CurrentState();
        const DetRNG before = state.RNG;
        if (attacker.HP() > 0 && victim.HP() > 0) attacker.Attack(victim);
        state.RNG = before;
    }

    /// Goes behind the foe: through it, or else around it.
    void March(BaseUnit& unit, BaseUnit& foe) {
        const auto isNear = [](const BaseUnit& one) {
            return [&](const Link<ITile>& tile) { return HexMath::Distance(*tile, *one.CurrentTile()) == 1; };
        };
        Link<ITile> best;
        for (const Link<ITile> tile : unit.ReachableTiles(Runner().GetBoard())) {
            if (!isNear(foe)(tile) || HexMath::Distance(*tile, *unit.CurrentTile()) != 2) continue;
            const bool isStraight = std::ranges::count_if(tile->Neighbors(), isNear(unit)) == 1;
            if (!best || isStraight) best = tile;
        }
        if (best) Go(unit, *best);
    }

    void Go(BaseUnit& unit, ITile& tile) { battle.View().MoveUnit(*battle.View().Views().GetUnit(unit), tile); }

    /// Slowed by a wound, it still makes a step.
    void Limp(BaseUnit& unit) {
        unit.AddModifier(Make<MovementOverrideDebuff>("Wound", 1));
        unit.SetHasMoved(false);
        if (const Tiles reached = unit.ReachableTiles(Runner().GetBoard()); !reached.empty())
            Go(unit, *reached.front());
    }

    void Weaken(BaseUnit& unit, int left) {
        unit.DamageSystem().DealDamage(std::max(0, unit.HP() - left));
        Runner().InvalidateAllVisualInfos();
    }

    void EndTurn() {
        const auto player = battle.View().CurrentPlayer();
        battle.View().EndPlayerTurn();
        battle.RunUntil([&] { return battle.View().CurrentPlayer() != player; });
    }

    static std::string DescriptionOf(const BaseUnit& unit, AbilityTypes type) {
        for (const auto ability : unit.Abilities)
            if (ability->Type() == type) return ability->GetLocalizedDescription();
        for (const auto ability : unit.PassiveAbilities)
            if (ability->Type() == type) return ability->GetLocalizedDescription();
        return "";
    }

    Scene Play(AbilityTypes type, int index) {
        Random::Seed(1);  // no scene depends on those before it
        Runner().CurrentState().RNG = DetRNG(1);
        ITile& middle = *Runner().GetTile(5, 2);
        const auto near = middle.Neighbors();
        // Beside the foe, so that an ability can hit both, but not behind it, so that it can be pushed.
        const auto isSecond = [&](const Link<ITile>& tile) {
            const auto isNearMiddle = [&](const Link<ITile>& one) { return HexMath::Distance(*one, middle) == 1; };
            return HexMath::Distance(*tile, middle) == 2 && HexMath::Distance(*tile, *near.back()) == 1 &&
                   HexMath::Distance(*tile, *near.front()) > 1 &&
                   std::ranges::count_if(tile->Neighbors(), isNearMiddle) == 2;
        };
        BaseUnit &performer = Enter(0, index, middle), &friendly = Enter(0, index + 1, near.front()),
                 &foe = Enter(1, index, near.back()),
                 &stranger = Enter(1, index + 1, *std::ranges::find_if(Runner().GetTiles(), isSecond));
        for (BaseUnit* wounded : {&performer, &friendly}) Weaken(*wounded, wounded->HP() / 3);
        Runner().CurrentState().StartBattle();  // wakes what waits for it, such as auras
        Scene scene{.description = DescriptionOf(performer, type)};
        scene.parts.emplace_back("arrival", Watch());

        const auto found = std::ranges::find(performer.Abilities, type, &IActiveAbility::Type);
        const auto cast = found != performer.Abilities.end() ? found->As<SingleUseAbility>() : Link<SingleUseAbility>();
        IActiveAbility& ability = cast ? **found : *performer.FindAbility<AttackAbility>();
        const Lines aim = Aim(performer, cast);
        scene.parts.emplace_back("aim", aim, static_cast<bool>(cast));
        if (cast) scene.parts.back().seen.push_back(Rate(performer, ability).told);

        bool hasActed = Act(performer, ability);
        if (!hasActed) {  // some need a wounded foe, or a fire that can be put out
            AddFireEffectAction(foe, *near[1], Runner().CurrentState()).Apply(Runner().CurrentState());
            Weaken(foe, foe.HP() / 3);
            Lines& seen = scene.parts.back().seen;
            std::ranges::copy(Differences(aim, Aim(performer, cast)).added, std::back_inserter(seen));
            seen.push_back(Rate(performer, ability).told);
            hasActed = Act(performer, ability);
        }
        EXPECT_TRUE(hasActed) << "there is no target";
        scene.parts.emplace_back("deed", Watch(1), static_cast<bool>(cast));
        scene.parts.emplace_back("what it has made", TapThings());

        EndTurn();
        scene.parts.emplace_back("foe's turn", Watch());
        const ITile& place = *performer.CurrentTile();
        battle.View().SelectObject(place.X(), place.Y());
        scene.parts.emplace_back("inspection", Watch(0.1));
        battle.View().SelectOutside();
        Watch(0.1);
        Strike(foe, performer);
        scene.parts.emplace_back("answer", Watch());
        ShootAt(friendly, stranger);
        scene.parts.emplace_back("shot at a friend", Watch());
        EndTurn();
        scene.parts.emplace_back("next turn", Watch());
        if (performer.HP() > 0) March(performer, foe);
        scene.parts.emplace_back("march", Watch());
        if (foe.HP() > 0) Weaken(foe, foe.HP() / 5);
        if (cast) cast->Restore();
        scene.parts.emplace_back("aim at the weak",
                                 performer.HP() > 0 ? Differences(aim, Aim(performer, cast)).added : Lines(),
                                 static_cast<bool>(cast));
        if (foe.HP() > 0) Weaken(foe, 1);
        const bool slainByCast = Slay(performer, foe, cast);
        scene.parts.emplace_back("foe's fall", Watch(1), slainByCast);
        if (performer.HP() > 0) Limp(performer);
        scene.parts.emplace_back("limp", Watch());
        stranger.Attack(friendly);
        Weaken(performer, 1);
        if (performer.HP() > 0)  // his fall may hurt those next to him
            ShownBattle::Put(battle.View(), stranger,
                             *TileHelpers::EmptyNeighbors(*performer.CurrentTile(), Runner().GetBoard()).front());
        stranger.Attack(performer);
        Runner().CurrentState().ExecuteSideEffects();
        scene.parts.emplace_back("end", Watch(1));
        Clear();
        return scene;
    }

    /// Nothing stood on the board before the deed, except for regiments.
    Lines TapThings() {
        Lines told;
        for (const Link<TileObject>& thing : std::vector(Runner().CurrentState().EnvironmentPlayer().GetUnits())) {
            battle.View().SelectObject(thing->CurrentTile()->X(), thing->CurrentTile()->Y());
            std::ranges::copy(Watch(0.1), std::back_inserter(told));
            battle.View().SelectOutside();
            Watch(0.1);
        }
        return told;
    }

    void Clear() {
        BattleViews& views = battle.View().Views();
        for (const int side : {0, 1})
            for (const Link<TileObject>& object : std::vector(Runner().GetPlayer(side).GetUnits()))
                if (!residents.contains(object.Get())) views.RemoveUnit(*object->AsUnit(), side);
        for (const Link<TileObject>& object : std::vector(Runner().CurrentState().EnvironmentPlayer().GetUnits()))
            object->AsUnit()->RemoveUnit();
        for (const Link<ITile> tile : Runner().GetTiles())
            for (const auto& effect : std::vector(tile->TerrainEffects(Runner().GetBoard())))
                if (const auto fire = effect.As<FireEffect>()) fire->RemoveSelf();
        Watch();
    }

    ShownBattle battle;
    const std::vector<Performer> performers;
    std::set<const TileObject*> residents;
    Witness witness{Witness::Numbers::LeftOut};  // they are compared in many battles
};

/// The record tells what differs from an ordinary blow.
TEST(ShownAbilities, LookAndSoundAsRecorded) {
    Record record("battle/view/abilities");
    std::optional<Stage::Scene> usual;
    for (const bool withPlague : {false, true}) {
        Stage stage(withPlague);
        for (size_t i = 0; i < stage.Cast().size(); ++i) {
            SCOPED_TRACE(stage.Cast()[i].name);
            const Stage::Scene scene = stage.Play(i);
            if (i == 0) continue;
            Lines told;
            if (!scene.description.empty()) told.push_back("described \"" + scene.description + '"');
            for (size_t part = 0; part < scene.parts.size(); ++part) {
                const auto& [title, seen, isCast] = scene.parts[part];
                // A cast looks quite different from a blow, so all of it is told.
                const bool isWhole = !usual || isCast;
                const Differences from(isWhole ? Lines() : usual->parts[part].seen, seen);
                for (const std::string& line : from.added) told.push_back(Format("{0} {1}", {title, line}));
                for (const std::string& line : from.missing) told.push_back(Format("{0} without {1}", {title, line}));
            }
            if (!usual) usual = scene;
            record.Expect(stage.Cast()[i].name, told);
        }
    }
}

}  // namespace
}  // namespace Diza
