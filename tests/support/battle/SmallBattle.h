#pragma once
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/board/Board.h"
#include "battle/logic/units/BaseUnit.h"
#include "battle/logic/units/SimpleRanged.h"

namespace BattleLogic {

/// The name of the real class of an event or an action.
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

/// Two sides on a board of plain tiles, and everything that is reported.
class SmallBattle : public IGameStateEventListener {
public:
    explicit SmallBattle(int width = 7, int height = 7, int seed = 0);

    BattleObjects objects;
    GameStateEventDispatcher& dispatcher;
    BaseDizaPlayer& first;
    BaseDizaPlayer& second;
    DizaBattleState& state;
    Board& board;
    std::vector<Ptr<IGameStateEvent>> events;  // as the listeners got them

    ITile& At(int x, int y) { return board.TileAt(x, y); }
    /// What the tile is made of, to be changed before anybody walks.
    TileGround& Ground(int x, int y) { return dynamic_cast<Tile&>(At(x, y)).Terrain(); }
    /// A guardian of 5 soldiers of 10 hit points that deal 4 to 6, attack and defence 10, rolling with the battle's
    /// chance.
    SimpleRanged& Unit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// The same, but its damage is always 4 for each soldier: 20 as long as nobody has hurt it.
    SimpleRanged& SteadyUnit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// Its statistics, to be changed at once after it was made.
    static Stats& StatsOf(BaseUnit& unit) { return *unit.BaseStats(); }

    /// All the casts that the ability offers from this tile.
    std::vector<Ptr<TileObjectAction>> CastsFrom(IActiveAbility& ability, ITile& from);

    /// The side whose turn it is does nothing more, and the next turn comes.
    void EndTurn();

    /// Names of the event classes, batches in brackets: "UnitMovedEvent SequenceEvent[HealEffectEvent]".
    std::string Story() const;
    void Forget() { events.clear(); }
    /// The last event of this class that a listener got.
    template <class E>
    Ptr<E> Last() const {
        for (size_t at = events.size(); at-- > 0;)
            if (Ptr<E> match = events[at].template As<E>()) return match;
        return {};
    }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { events.push_back(event); }
};

}  // namespace BattleLogic
