#pragma once
#include "battle/logic/BaseDizaPlayer.h"
#include "battle/logic/BaseUnit.h"
#include "battle/logic/Board.h"
#include "battle/logic/DizaBattleState.h"
#include "battle/logic/SimpleRanged.h"

namespace BattleLogic {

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
    std::vector<Ptr<IGameStateEvent>> events; // as the listeners got them

    ITile& At(int x, int y) { return board.TileAt(x, y); }
    /// A guardian of 5 soldiers of 10 hit points that deal 4 to 6, attack and defence 10, rolling with the battle's chance.
    SimpleRanged& Unit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// The same, but its damage is always 4 for each soldier: 20 as long as nobody has hurt it.
    SimpleRanged& SteadyUnit(BaseDizaPlayer& side, int x, int y, int range = 1, int movement = 3);
    /// Its statistics, to be changed at once after it was made.
    static Stats& StatsOf(BaseUnit& unit) { return *unit.BaseStats(); }

    /// Names of the event classes, batches in brackets: "UnitMovedEvent SequenceEvent[HealEffectEvent]".
    std::string Story() const;
    void Forget() { events.clear(); }
    /// The last event of this class that a listener got.
    template <class E>
    Ptr<E> Last() const {
        for (size_t at = events.size(); at-- > 0;)
            if (Ptr<E> match = events[at].template As<E>())
                return match;
        return {};
    }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { events.push_back(event); }
};

} // namespace BattleLogic
