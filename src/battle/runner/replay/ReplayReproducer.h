#pragma once

#include "battle/logic/actions/PlayerAction.h"
#include "battle/runner/replay/replayRecords.h"

namespace Diza {

class BattleRunner;

/// Turns the records of a replay file back into actions. A record that doesn't fit the battle is an error.
class ReplayReproducer {
public:
    /// A file that is missing or broken is an error that names it.
    static Ptr<Replays::Records> Load(const std::string& filename);

    ReplayReproducer(BattleRunner& runner, Ptr<const Replays::Records> records)
        : _runner(runner), _records(std::move(records)) {}

    const Replays::Records& GetRecords() const { return *_records; }
    bool IsAtEnd() const { return _next == _records->Actions.size(); }
    /// The action of the next record; none for an unknown kind, and beyond the last one.
    Ptr<BattleLogic::TileObjectAction> Play();
    Ptr<BattleLogic::TileObjectAction> GetAction(std::string_view type, const std::string& payload) const;
    /// Plays the next record in the battle, and ends the turn when the side did nothing more in it. False when
    /// nothing is left to play.
    bool Step();

private:
    BattleLogic::BaseUnit& UnitAt(int x, int y) const;
    bool WasComputersTurn() const;
    bool TurnHasMoreActions() const;

    BattleRunner& _runner;
    Ptr<const Replays::Records> _records;
    size_t _next = 0;
    int _turnsAfterLastAction = 0;
};

}  // namespace Diza
