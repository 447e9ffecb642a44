#pragma once
#include "ShownBattle.h"

namespace Diza {

class BITViewer;

/// What the rules do to each unit of a battle, beside what the player is told about it. Both must agree, in the same
/// order, whichever ability is at work.
class BattleStory final : BattleLogic::IGameStateEventListener {
public:
    explicit BattleStory(ShownBattle& battle);

    /// Notes what has appeared above and on the units. Must be called after each frame.
    void Look();
    /// Steps until nothing more is going to be told, then compares, and begins anew.
    void ExpectToldAsItWas();
    /// The end of a battle cuts its last texts off, so only those that came are compared.
    void ExpectToldSoFar();

    /// The number of events since the battle began.
    int Events() const { return _events; }
    /// Each unit, fire and loot is seen on its tile, and nothing else. Just after the battle, the fallen may still lie
    /// there, and the loot has been lost.
    void ExpectBoardAsItIs(bool isOver);

private:
    /// These are told independently: healing may be shown together with a blow.
    enum class Subject { Losses, Abilities, News, Effects };
    struct Chapter {
        std::vector<std::string> happened, told;
        std::vector<int> events;  // the number of the event for each line of what has happened

        /// Drops what was cut off, if anything may be, and sorts the lines of each event, whose parts may be told in
        /// another order.
        void Settle(bool isCutOff);
    };
    /// A unit, a fire and loot.
    struct Contents {
        std::array<std::string, 3> names;
        std::array<std::string, 3> since;  // the kinds of the events that brought or took them
    };

    void OnGameStateEvent(const Ptr<BattleLogic::IGameStateEvent>& event) override;
    void Write(const Ptr<BattleLogic::IGameStateEvent>& event);
    void Happens(Link<BattleLogic::BaseUnit> unit, Subject subject, std::string what);
    void Compare(bool isCutOff);
    void NoteBoard(const std::string& event);
    void Hear(const BattleLogic::BaseUnit& unit, const BITViewer& text);

    ShownBattle& _battle;
    std::map<std::pair<const BattleLogic::BaseUnit*, Subject>, Chapter> _chapters;
    std::map<const BattleLogic::BaseUnit*, Ref<BITViewer>> _lastText;
    std::map<std::pair<const BattleLogic::BaseUnit*, std::string>, int> _effects;
    std::set<const BattleLogic::IAbility*> _spent;
    int _events = 0;
    std::map<const BattleLogic::ITile*, Contents> _board;
};

}  // namespace Diza
