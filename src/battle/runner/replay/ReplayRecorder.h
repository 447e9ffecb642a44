#pragma once

#include "battle/logic/actions/PlayerAction.h"
#include "battle/runner/replay/replayRecords.h"

namespace Diza {

/// Writes a battle to a replay file. While recording is switched off, which it is for players, it does nothing.
class ReplayRecorder {
public:
    /// The switch for developers: when set, every battle is recorded into this folder.
    static inline std::optional<std::string> Folder;

    void Start(std::string filename) { _filename = std::move(filename); }
    void Initialize(const BattleLogic::IBattleDefinition& definition, const std::string& mapName);
    void RecordPlacement(const BattleLogic::BaseUnit& unit, const std::string& name, int playerIndex);
    /// Before the action is applied. With `keepsTurn` the unit may act again afterwards.
    void Record(const Ptr<BattleLogic::TileObjectAction>& action, int turn, bool keepsTurn = false);
    /// Writes the file, once.
    void Stop();
    /// Records nothing more, and writes no file.
    void Discard() { _records = nullptr; }

private:
    Ptr<Replays::Records> _records = Folder ? Make<Replays::Records>() : nullptr;
    std::string _filename;
};

}  // namespace Diza
