#pragma once
#include <iosfwd>
#include <set>
#include <string>
#include <vector>

struct BattleToll;

/// Prints how the story goes: a row of a table after each battle, and the tutorials that have ended. tools/story
/// reads both.
class StoryDiary {
public:
    explicit StoryDiary(std::ostream& out) : _out(out) {}

    /// To be called when a battle begins, and when it is over.
    void NoteFoes();
    void NoteToll(const BattleToll& toll);
    /// Prints what is new since the last call.
    void Write();

private:
    void WriteBattle();
    /// Remembers what the player meets or gets for the first time.
    void Meet(const std::string& name);

    std::ostream& _out;
    int _firstMoment = 0;  // Unix seconds
    int _lastBattleEnd = 0;
    int _battles = 0, _defeats = 0;
    std::string _shireId, _map;
    std::string _lastBattle;  // the id of the story's battle, to count the tries
    int _tries = 0;
    int _own = 0, _foes = 0, _lostShare = 0, _minutesWaited = 0;
    std::set<std::string> _met;
    std::vector<std::string> _news;
    std::set<std::string> _tutorials;
};
