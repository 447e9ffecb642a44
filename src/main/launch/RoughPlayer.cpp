#include "main/launch/RoughPlayer.h"
#include "base/text.h"
#include "engine/script/ErrorWatch.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "gameserver/GameServer.h"
#include "main/launch/followTutorial.h"
#include "main/launch/whereabouts.h"
#include <ostream>

namespace {

constexpr int ActionsBetweenWaysOut = 40;
constexpr int MostTriesForAWayOut = 400;

}  // namespace

RoughPlayer::RoughPlayer(engine::Script& script, const engine::ErrorWatch& errors, unsigned seed,
                         gameserver::GameServer* disturbed)
    : _script(script), _errors(errors), _random(seed), _disturbed(disturbed) {}

void RoughPlayer::Play(int actions) {
    for (int done = 1; done <= actions; ++done) {
        Act();
        if (done % ActionsBetweenWaysOut != 0 && done < actions) continue;
        FindTheWayOut();
        Do("agree told");  // now, since the next reload would hide a difference
        if (done < actions && Below(4) > 0) VisitAShire();
    }
}

void RoughPlayer::Act() {
    struct Habit {
        int weight;
        void (RoughPlayer::*act)();
    };
    static constexpr Habit Habits[] = {
        {600, &RoughPlayer::TapAButton}, {40, &RoughPlayer::TapAnywhere},
        {30, &RoughPlayer::Drag},        {25, &RoughPlayer::PressBack},
        {15, &RoughPlayer::Type},        {150, &RoughPlayer::Linger},
        {5, &RoughPlayer::Pause},        {80, &RoughPlayer::VisitAShire},
        {45, &RoughPlayer::Fight},       {10, &RoughPlayer::DisturbTheServer},
    };
    int drawn = Below(1000);
    for (const Habit& habit : Habits)
        if ((drawn -= habit.weight) < 0) return (this->*habit.act)();
}

/// Taps the least tried of three random buttons, and one time in six twice.
void RoughPlayer::TapAButton() {
    const auto buttons = engine::SeenScreen::Buttons();
    if (buttons.empty()) return TapAnywhere();
    const auto taps = [&](const engine::SeenScreen::Button& button) -> int& { return _taps[button.object->Path()]; };
    auto chosen = buttons[Below(buttons.size())];
    for (int draw = 1; draw < 3; ++draw)
        if (const auto other = buttons[Below(buttons.size())]; taps(other) < taps(chosen)) chosen = other;
    ++taps(chosen);
    const int times = Below(6) == 0 ? 2 : 1;
    Note((times == 2 ? "twice " : "tap ") + chosen.object->Path());
    for (int time = 0; time < times; ++time) _script.Tap(chosen.point);
    _script.Step(Below(4) * 0.15);
}

void RoughPlayer::TapAnywhere() { Do("tap " + Anywhere()); }

void RoughPlayer::Drag() {
    const std::string from = Anywhere();
    Do(Below(3) > 0 ? "drag " + from + ' ' + Anywhere() : "wheel " + from + (Below(2) == 0 ? " 3" : " -3"));
}

void RoughPlayer::PressBack() { Do("key back"); }

void RoughPlayer::Type() {
    static constexpr const char* Words[] = {"Rough Riders", "ä€😀", "{0} [b] <i> %s \\", "7", "a"};
    Do(std::string("type ") + Words[Below(std::size(Words))]);
    if (Below(2) == 0) Do("key return");
}

void RoughPlayer::Linger() { Do("step " + std::to_string(1 + Below(2))); }

void RoughPlayer::Pause() {
    static constexpr int Seconds[] = {2, 2, 90, 90, 1200, 4 * 3600, 26 * 3600};
    Do("pause " + std::to_string(Seconds[Below(std::size(Seconds))]));
}

/// Most of the map is off the screen, where no finger reaches.
void RoughPlayer::VisitAShire() {
    if (!IsOnTheMap()) return TapAButton();
    const auto shires = ShiresToVisit();
    if (shires.empty()) return TapAnywhere();
    Do("visit " + shires[Below(shires.size())]);
    _script.Step(1);
}

void RoughPlayer::Fight() {
    if (!IsInBattle()) return TapAButton();
    if (Below(2) == 0) return FightInEarnest();
    const int touches = 10 + Below(30);
    Do("fumble " + std::to_string(touches) + ' ' + std::to_string(Below(1000)));
}

void RoughPlayer::FightInEarnest() {
    try {
        Do("fight");
    } catch (const base::GameError& error) {  // a popup that was opened before is in the way
        Note(std::string("gave up: ") + error.what());
    }
}

void RoughPlayer::DisturbTheServer() {
    static constexpr const char* Troubles[] = {"503",
                                               "Close",
                                               "Reset",
                                               "CloseInBody",
                                               "Garbage",
                                               "late:0.2",
                                               "late:3",
                                               "answer:",
                                               "answer:{}",
                                               R"(answer:{"error":"busy"})",
                                               "RuleViolation",
                                               "ExpiredSessionException",
                                               "NoSessionException",
                                               "UserIdNotAuthorized"};
    if (!_disturbed) return TapAButton();
    const std::string route = Below(4) == 0 ? "check_authentication " : "any ";
    Do("disturb " + route + Troubles[Below(std::size(Troubles))] + ' ' + std::to_string(1 + Below(3)));
}

void RoughPlayer::FindTheWayOut() {
    if (_disturbed)
        for (const char* route : {"any", "check_authentication"}) _disturbed->Disturb(route, "503", 0);
    for (int tries = 0; !IsOnTheMap(); ++tries) {
        if (tries == MostTriesForAWayOut) throw base::GameError("there is no way out of " + ScreenName());
        if (IsInputBlocked())
            Linger();
        else if (IsInBattle() && tries % 10 == 0)
            FightInEarnest();
        else if (tries < 4 || tries % 4 < 2)  // a tooltip, a popup and a page, and what comes then
            PressBack();
        else if (const auto asked = tries % 4 == 2 ? PointAskedByTutorial() : std::nullopt)
            _script.Tap(*asked);
        else
            TapAButton();
        _script.Step(0.7);
    }
}

void RoughPlayer::Do(const std::string& line) {
    Note(line);
    _script.Run(line);
}

void RoughPlayer::Note(const std::string& action) {
    if (const auto faults = _errors.Faults(); !faults.empty()) throw base::GameError(faults.front());
    _screensSeen.insert(ScreenName());
    _script.Out() << "  " << ModuleName() << ", " << ScreenName() << ": " << action
                  << std::endl;  // flushed, to be seen even after a crash
}

std::string RoughPlayer::Anywhere() {
    const int x = Below(100), y = Below(100);
    return std::to_string(x) + "% " + std::to_string(y) + '%';
}
