#pragma once
#include "battle/logic/GameStateEventDispatcher.h"

namespace BattleLogic {

/// Writes down what a battle reports, with places and numbers, one event a line: two battles are the same when their
/// transcripts are.
class Transcript : public IGameStateEventListener {
public:
    const std::string& Text() const { return _text; }
    /// A number that stands for the whole text.
    uint64_t Sum() const;

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { Write(*event, 0); }

private:
    void Write(const IGameStateEvent& event, int depth);

    std::string _text;
};

}  // namespace BattleLogic
