#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include <iosfwd>
#include <map>
#include <memory>
#include <set>
#include <string>

class Session;
namespace engine {
class ErrorWatch;
class Script;
}  // namespace engine

/// Plays a journey whose player is disturbed: all the time, such as by lost answers, or once after one of his taps,
/// such as by the end of the game. Then he goes to the map, reading what comes up on the way, and the journey goes on
/// where it next passes the map.
class Disturber {
public:
    /// The words are those of `tools/disturb`, and the last deed has the number of its tap: "late", "lost back end@17".
    Disturber(engine::Script& script, Session& session, engine::ErrorWatch& errors, const std::string& words);

    /// Prints each line that fails, what the player sees only after the deed, and the number of taps. Returns whether
    /// nothing has failed.
    bool Play(std::istream& lines);

private:
    void PlayLine(const std::string& text);
    void DisturbServer(bool isDisturbed);
    void OnTap(base::Vec2 point);
    void OnStep();
    void Look();
    void CountOpenings(const std::set<std::string>& windows);
    /// Returns whether it has pressed, and the answer has come.
    bool PressRetryIfAsked();
    void AwaitAnswers(bool (*isWaiting)());
    void DoDeed();
    /// Whether he only shows what the others shall get to see.
    bool IsUndisturbed() const { return _deeds.contains("leave") || _deeds.contains("sleep"); }
    void TellLessons();
    void TellSights(const std::function<bool(const std::string&)>& isNews);
    void AwaitEffectOfTap();
    void GoThereAgain();
    void ReadOnToTheMap();
    bool HasRead(const std::string& text) const;
    bool GoesOnAfterReading(const std::string& text);
    void Fail(const std::string& what);

    engine::Script& _script;
    Session& _session;
    engine::ErrorWatch& _errors;
    base::Subscription _taps, _steps;
    std::set<std::string> _troubles;  // those that last
    std::set<std::string> _deeds;     // done after the same tap
    int _deedTap = 0;                 // its number

    std::shared_ptr<const void> _playerBeforeTap;  // as the server knew him
    std::set<std::string> _refusedRoutes;          // by the journey, until the deed

    std::string _line;  // with its number
    int _tapCount = 0, _battleTaps = 0, _stepCount = 0, _failures = 0;
    std::string _wayFromMap;  // the line, if it began there
    bool _isBrief = false;    // he stops after the deed
    bool _isServerDisturbed = false;
    bool _isBusy = false;         // with something other than the journey's own taps
    bool _isWaiting = false;      // for the server, while windows may close by themselves
    bool _isElsewhere = false;    // the journey's next lines are about a place that the player has left
    bool _isOnHisWay = false;     // to the map, since the deed
    bool _isInNewBattle = false;  // which he has begun on his way, so the tap hasn't earned what it brings
    bool _hasOtherLoot = false;   // than the undisturbed player
    std::set<std::string> _seen;  // since the map, or since the tap that the deed follows
    std::set<std::string> _seenBeforeTap;
    std::set<std::string> _read;  // while waiting and on the way to the map, until the journey has passed it once more

    struct Openings {
        int count = 0, lastStep = 0;
    };
    std::map<std::string, Openings> _openings;  // of each window
};
