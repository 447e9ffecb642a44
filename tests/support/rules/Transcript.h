#pragma once
#include "rules/logic/GameStateEventDispatcher.h"

namespace BattleLogic {

/// Records the events of a battle with places and numbers, one event per line. Two battles are equal if their
/// transcripts are.
class Transcript : public IGameStateEventListener {
public:
    const std::string& Text() const { return _text; }

    void OnGameStateEvent(const Ptr<IGameStateEvent>& event) override { Write(*event, 0); }

private:
    void Write(const IGameStateEvent& event, int depth);

    std::string _text;
};

}  // namespace BattleLogic
