#pragma once

#include "battle/runner/replay/replayRecords.h"
#include "rules/logic/actions/PlayerAction.h"

namespace Diza {

/// Writes a battle to a replay file. Does nothing while recording is switched off, as it always is for players.
class ReplayRecorder {
public:
    /// The folder for replay files. Developers set it to record every battle; if it is empty, recording is off.
    static inline std::optional<std::string> Folder;

    void Start(std::string filename) { _filename = std::move(filename); }
    void Initialize(const BattleLogic::IBattleDefinition& definition, const std::string& mapName);
    void RecordPlacement(const BattleLogic::BaseUnit& unit, const std::string& name, int playerIndex);
    /// Returns nothing for an action that replays can't store. Must be called before the action is applied.
    static std::optional<Replays::ActionRecord> ActionRecordOf(const Ptr<BattleLogic::TileObjectAction>& action);
    /// Must be called before the action is applied. If `keepsTurn` is true, the unit may act again afterwards.
    void Record(const Ptr<BattleLogic::TileObjectAction>& action, int turn, bool keepsTurn = false);
    /// Writes the file. Later calls do nothing.
    void Stop();
    /// Stops recording without writing a file.
    void Discard() { _records = nullptr; }

private:
    Ptr<Replays::Records> _records = Folder ? Make<Replays::Records>() : nullptr;
    std::string _filename;
};

}  // namespace Diza
