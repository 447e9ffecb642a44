#pragma once

#include "battle/runner/replay/replayRecords.h"
#include "rules/logic/actions/PlayerAction.h"

namespace Diza {

class BattleRunner;

/// Converts the records of a replay file into actions. Throws if a record doesn't fit the battle.
class ReplayReproducer {
public:
    /// Throws an error that names the file if it is missing or broken.
    static Ptr<Replays::Records> Load(const std::string& filename);

    ReplayReproducer(BattleRunner& runner, Ptr<const Replays::Records> records)
        : _runner(runner), _records(std::move(records)) {}

    const Replays::Records& GetRecords() const { return *_records; }
    bool IsAtEnd() const { return _next == _records->Actions.size(); }
    /// Returns the action of the next record, or null for an unknown type or after the last record.
    Ptr<BattleLogic::TileObjectAction> Play();
    /// A cast is made from where the unit stands, or else from the end of its march.
    Ptr<BattleLogic::TileObjectAction> GetAction(std::string_view type, const std::string& payload,
                                                 Link<BattleLogic::ITile> from = {}) const;
    /// Executes the next record, and ends the turn if the side has no further records in it. Returns false when nothing
    /// is left to play.
    bool Step();

private:
    BattleLogic::BaseUnit& UnitAt(int x, int y) const;
    /// Has the computer decide until it has played the next record, or else to the end of its turn.
    void PlayDecisions();
    bool TurnHasMoreActions() const;

    BattleRunner& _runner;
    Ptr<const Replays::Records> _records;
    size_t _next = 0;
    int _turnsAfterLastAction = 0;
};

}  // namespace Diza
