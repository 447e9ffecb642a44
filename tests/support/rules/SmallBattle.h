#pragma once
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/board/Board.h"
#include "rules/logic/units/BaseUnit.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// The class name of an event or an action, without its namespace.
template <class T>
std::string ClassOf(const T& thing) {
    const std::string name = ReadableName(typeid(thing).name());
    return name.substr(name.rfind(':') + 1);
}

/// A side that never decides anything by itself.
class IdleSide final : public BaseDizaPlayer {
public:
    Ptr<PlayerAction> Play(DizaBattleState&) override { return {}; }
};

/// A battle with two sides on a board of plain tiles. It records all events.
class SmallBattle : public IGameStateEventListener {
public:
    explicit SmallBattle(int width = 7, int height = 7, int seed = 0);

    BattleObjects objects;
    GameStateEventDispatcher& dispatcher;
    BaseDizaPlayer& first;
    BaseDizaPlayer& second;
    DizaBattleState& state;
    Board& board;
    std::vector<Ptr<IGameStateEvent>> events;  // in the order in which listeners got them

    ITile& At(int x, int y) { return board.TileAt(x, y); }
    /// The terrain of a tile. Change it before any unit moves.
    TileGround& Ground(int x, int y) { return dynamic_cast<Tile&>(At(x, y)).Terrain(); }
    /// Adds a guardian with 5 soldiers, who have 10 hit points, deal 4 to 6 damage, and have attack and defence 10. It
    /// uses the battle's random numbers.
    SimpleRanged& Unit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// Like Unit, but each soldier always deals 4 damage, so an undamaged unit deals 20.
    SimpleRanged& SteadyUnit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// The unit's statistics. Change them directly after the unit was made.
    static Stats& StatsOf(BaseUnit& unit) { return *unit.BaseStats(); }

    /// All possible casts of the ability from this tile.
    std::vector<Ptr<TileObjectAction>> CastsFrom(IActiveAbility& ability, ITile& from);

    /// Ends the current side's turn without any action.
    void EndTurn();

    /// The class names of the events, with sequences in brackets: "UnitMovedEvent SequenceEvent[HealEffectEvent]".
    std::string Story() const;
    void Forget() { events.clear(); }
    /// The last event of this class.
    template <class E>
    Ptr<E> Last() const {
        for (size_t at = events.size(); at-- > 0;)
            if (Ptr<E> match = events[at].template As<E>()) return match;
        return {};
    }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { events.push_back(event); }
};

}  // namespace BattleLogic
