#pragma once
#include "base/text.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/script/ErrorWatch.h"
#include "engine/script/Script.h"
#include "foundation/Foundation.h"
#include "frame/IGameModuleService.h"
#include "frame/composition/MainGameInstaller.h"
#include "gameserver/GameServer.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "main/launch/whereabouts.h"
#include "support/ContentFolder.h"
#include "support/Situation.h"
#include <gmock/gmock.h>
#include <sstream>

/// The whole game with the shipped content and its own server, for tests that a journey's script can't express. A
/// failed line throws. Logged errors fail the test, unless an `error` line expects them.
///
///     PlayedGame game("map");
///     game.Play("state WorldMap\n tap BarracksButton");
///     game.Get<GameModel>()…
class PlayedGame {
public:
    /// Real time is only for benchmarks, because a test must not depend on it.
    enum class Time { Stepped, Real };

    /// The commands `check` and `picture` need a display.
    explicit PlayedGame(std::string start, engine::Display display = engine::Display::None, Time time = Time::Stepped)
        : _session(OptionsFor(std::move(start), display, time, _data)), _script(_printed) {
        Situation::Begin();  // a test may run the game several times
        _script.Add(GameCommands(_session, _errors));
        _session.Player().Step();
    }
    ~PlayedGame() {
        if (std::uncaught_exceptions() > 0) Situation::Keep();
        EXPECT_THAT(_errors.Faults(), testing::IsEmpty());
    }

    /// Runs the lines of a script.
    void Play(std::string_view lines) {
        try {
            for (const std::string& line : base::Split(lines, '\n')) _script.Run(line);
        } catch (const base::GameError& error) {
            throw base::GameError(error.what() + ("\n  " + Whereabouts()));
        }
    }
    void WaitUntil(const std::function<bool()>& condition) { _script.WaitUntil(condition, "the test's condition"); }
    /// Steps until the module is open and the loading screen has disappeared.
    void Arrive(Diza::GameModule module) {
        _script.Step();
        WaitUntil([&] { return Module() == module && !engine::SceneObject::Find("LoadingScreen(Clone)"); });
    }

    void Pause() {
        _session.Player().SetPaused(true);
        _session.Player().Step();
    }
    /// Resumes the game after a pause, during which the device's clock has advanced.
    void ResumeAfter(int seconds) {
        auto& clock = dynamic_cast<engine::Clock&>(engine::Player::Clock());
        clock.SetUtcTicks(clock.UtcTicks() + seconds * base::TimeSpan::TicksPerSecond);
        _session.Player().SetPaused(false);
        _session.Player().Step();
    }

    template <class T>
    static T& Get() {
        return Diza::MainGameInstaller::Resolve<T>();
    }
    static Diza::GameModule Module() { return Get<Diza::IGameModuleService>().CurrentModule(); }
    gameserver::GameServer& Server() const { return _session.Server(); }
    engine::Script& Script() { return _script; }

private:
    static Options OptionsFor(std::string start, engine::Display display, Time time, const ContentFolder& data) {
        ListClasses();
        Options options;
        options.player.data = data.Folder();
        options.player.isStepped = time == Time::Stepped;
        options.player.display = display;
        options.start = std::move(start);
        return options;
    }

    ContentFolder _data;
    Diza::Foundation _foundation;
    engine::ErrorWatch _errors;
    Session _session;
    std::ostringstream _printed;
    engine::Script _script;
};
