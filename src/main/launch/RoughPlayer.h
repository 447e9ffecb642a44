#pragma once
#include <map>
#include <random>
#include <set>
#include <string>

namespace engine {
class ErrorWatch;
class Script;
}  // namespace engine
namespace gameserver {
class GameServer;
}

/// Taps, drags, types and pauses at random, anywhere in the game. It prefers what it has tried least, and now and then
/// looks for the way back to the world map, which every screen must have.
class RoughPlayer {
public:
    /// If `disturbed` isn't null, that server's answers are sometimes late, refused or lost.
    RoughPlayer(engine::Script& script, const engine::ErrorWatch& errors, unsigned seed,
                gameserver::GameServer* disturbed);

    /// Ends on the world map. Prints each action, and stops at the first error in the log.
    void Play(int actions);
    /// Returns to the world map by the back key, and by other taps when a battle or a reward is in the way.
    void FindTheWayOut();
    const std::set<std::string>& ScreensSeen() const { return _screensSeen; }

private:
    void Act();
    void TapAButton();
    void TapAnywhere();
    void Drag();
    void PressBack();
    void Type();
    void Linger();
    void Pause();
    void VisitAShire();
    void Fight();
    void FightInEarnest();
    void DisturbTheServer();

    void Do(const std::string& line);
    void Note(const std::string& action);
    int Below(size_t count) { return static_cast<int>(_random() % count); }
    std::string Anywhere();

    engine::Script& _script;
    const engine::ErrorWatch& _errors;
    std::mt19937 _random;
    gameserver::GameServer* _disturbed;
    std::map<std::string, int> _taps;  // by the path of the button
    std::set<std::string> _screensSeen;
};
