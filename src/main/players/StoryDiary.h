#pragma once
#include <iosfwd>
#include <set>
#include <string>

/// Prints how the story goes: a row of a table after each battle, and the tutorials that have ended. tools/story
/// reads both.
class StoryDiary {
public:
    explicit StoryDiary(std::ostream& out) : _out(out) {}

    /// Prints what is new since the last call.
    void Write();

private:
    void WriteBattle();

    std::ostream& _out;
    int _firstMoment = 0;  // Unix seconds
    int _battles = 0;
    std::set<std::string> _tutorials;
};
