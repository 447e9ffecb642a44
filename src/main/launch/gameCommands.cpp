#include "main/launch/gameCommands.h"
#include "base/text.h"
#include "battle/runner/context/battleInstallers.h"
#include "battle/runner/replay/ReplayRecorder.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/native/NativeStandIns.h"
#include "engine/script/ErrorWatch.h"
#include "engine/services/StandIns.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "engine/web/WebNetwork.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/composition/MainGameInstaller.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/Game.h"
#include "gameserver/game/Rules.h"
#include "main/launch/Doubter.h"
#include "main/launch/FreshEyes.h"
#include "main/launch/RoughPlayer.h"
#include "main/launch/SeenGame.h"
#include "main/launch/Session.h"
#include "main/launch/battleCommands.h"
#include "main/launch/followTutorial.h"
#include "main/launch/stateDifferences.h"
#include "main/launch/whereabouts.h"
#include "main/players/StoryPlayer.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/accounts/NetworkController.h"
#include "net/messages/playerRequests.h"
#include "net/transport/Server.h"
#include "pack/Packer.h"
#include <sstream>

namespace {

using engine::Script;
using engine::ScriptLine;

/// Prints the module and the screen state, or waits for the one that is named.
void StateLine(Script& script, const ScriptLine& line) {
    if (line.Count() == 0) {
        script.Out() << "  module " << ModuleName() << ", screen " << ScreenName() << '\n';
        return;
    }
    const std::string& name = line.Word(0);
    script.WaitUntil([&] { return ModuleName() == name || ScreenName() == name; }, "the state " + name);
    // A screen opens behind the loading screen, which needs more or fewer frames to go as loads take their time.
    if (ScreenName() == name || name == "WorldMap")
        script.WaitUntil([] { return !IsLoading(); }, "the loading screen's end");
}

/// Unlike `state`, it isn't content with the module WorldMap while another screen is still open on the map.
void ScreenLine(Script& script, const ScriptLine& line) {
    const std::string& name = line.Word(0);
    script.WaitUntil([&] { return ScreenName() == name && !IsLoading(); }, "the screen " + name);
}

/// Sends a request that changes nothing. Its answer brings what `set` has changed.
void NewsLine(Script& script, const gameserver::GameServer& server) {
    const auto isAnswered = std::make_shared<bool>(false);
    Diza::MainGameInstaller::Resolve<Diza::INetworkPopupSender>().SendWithDiff(
        Diza::Make<Diza::Network::SwitchLocale>(Diza::IdentityPreferences::UserId(),
                                                server.ValueOf("settings.matchedLocale")),
        Diza::MainGameInstaller::Resolve<Diza::GameModel>(), [isAnswered] { *isAnswered = true; });
    script.WaitUntil([&] { return *isAnswered; }, "the server's answer");
    script.Step();
}

/// Somebody else's request: that of the player's other device, or that of a comrade, who is made for his first one.
void RequestLine(const ScriptLine& line, gameserver::GameServer& server, std::string& comrade, bool isComrades) {
    const std::string me = server.LastUserId();
    server.With([&](gameserver::Game& game) {
        if (isComrades && comrade.empty()) {
            comrade = game.NewPlayer();
            game.Change(comrade, [](gameserver::Call& call) { call.state["player"]["name"] = "Mira"; });
        }
        const std::string text = line.Count() > 1 ? line.Rest(1) : "{}";
        const std::string payload = base::ReplaceAll(base::ReplaceAll(text, "@me", me), "@comrade", comrade);
        const auto ask = [&](std::string_view request, const gameserver::Json& what, int64_t received) {
            return game.Ask(isComrades ? comrade : me, gameserver::RouteName(request), what, received).sequenceNumber;
        };
        const int64_t answer = ask(line.Word(0), gameserver::ParseJson(payload, "the script"), 0);
        ask("RefetchWheel", gameserver::Json::object(), answer);  // the spoils have been seen there
    });
}

/// Waits for the value, since the request that changes it may still be on its way.
void ExpectLine(Script& script, const ScriptLine& line, const gameserver::GameServer& server) {
    constexpr double Patience = 10;
    const std::string &path = line.Word(0), wanted = line.Rest(1);
    for (double waited = 0; server.ValueOf(path) != wanted; waited += Script::FrameSeconds) {
        if (waited > Patience) throw base::GameError(path + " is " + server.ValueOf(path) + ", not " + wanted);
        script.Step();
    }
}

/// Compares repeatedly, since the last reply may still be on its way.
void AgreeLine(Script& script, const ScriptLine& line, gameserver::GameServer& server) {
    const bool mayLag = line.Count() > 0;
    if (mayLag && line.Word(0) != "told") throw base::GameError("expected \"agree [told]\"");
    constexpr int Looks = 20, FramesBetween = 15;
    for (int look = 1;; ++look) {
        const std::string userId = server.LastUserId();
        std::string document = "{}", told;
        server.With([&](gameserver::Game& game) {
            if (const auto* state = game.FindState(userId)) document = state->dump();
            if (const auto* state = mayLag ? game.FindToldState(userId) : nullptr) told = state->dump();
        });
        const Diza::GameModel& model = SeenGame::Now().model;
        const auto differences = StateDifferences(model, document);
        if (differences.empty() || (!told.empty() && StateDifferences(model, told).empty())) return;
        if (look == Looks) throw base::GameError(base::Join(differences, "\n"));
        for (int frame = 0; frame < FramesBetween; ++frame) script.Step();
    }
}

/// Starts the battle of a shire without its briefing.
void BattleLine(Script&, const ScriptLine& line) {
    const auto& missions = SeenGame::Now().map.PlayableMissions();
    const auto mission = missions.Get(line.Word(0));
    if (!mission) throw base::GameError("battles can be fought in: " + base::Join(missions.Keys(), " "));
    SeenGame::Now().battles.StartBattle(mission, false);
}

void PanLine(Script& script, const ScriptLine& line) {
    auto& map = *SeenGame::Now().mapView;
    const auto& world = SeenGame::Now().map;
    map.PanToShire(*world.GetPointOfInterestForShire(line.Word(0)));
    script.Run("step 1");
}

/// Like the player, the back key also waits until the loading screen has faded and he sees what it has covered.
void KeyLine(Script& script, const ScriptLine& line) {
    constexpr double LongestFade = 5, TimeToSee = 0.35;  // it may stay, under a popup
    const bool isPatient = line.Word(0) == "back" && line.Count() == 1;
    const bool isCovered = isPatient && IsLoading();
    for (double waited = 0; isCovered && IsLoading() && waited < LongestFade; waited += Script::FrameSeconds)
        script.Step();
    if (isCovered) script.Step(TimeToSee);
    const auto commands = engine::ScreenCommands();
    std::ranges::find(commands, "key", &engine::ScriptCommand::name)->run(script, line);
}

/// The server releases content in which the named bundles have a new version.
void ReleaseLine(const ScriptLine& line, gameserver::GameServer& server) {
    namespace fs = std::filesystem;
    const fs::path release = engine::Folders::Persistent() + "/release";
    fs::create_directories(release);
    for (const char* folder : {"assets", "resources", "scenes"})
        fs::copy(fs::path(engine::Folders::Packaged()) / folder, release / folder,
                 fs::copy_options::recursive | fs::copy_options::skip_existing);
    for (size_t i = 0; i < line.Count(); ++i) {
        const fs::path notes = release / "assets" / line.Word(i) / "ReleaseNotes.txt";
        engine::WriteFile(notes, engine::ReadFile(notes).value_or("") + "Another release.\n");
    }
    pack::Pack(release, release / "Bundles");
    server.Release(release / "Bundles");
}

void VisitLine(Script&, const ScriptLine& line) { SeenGame::Now().mapView->TestAutomationTapShire(line.Word(0)); }

void RampageLine(Script& script, const ScriptLine& line, const engine::ErrorWatch& errors,
                 gameserver::GameServer& server) {
    const bool isStormy = line.Count() > 2;
    if (isStormy && line.Word(2) != "stormy") throw base::GameError("expected \"rampage COUNT SEED [stormy]\"");
    RoughPlayer player(script, errors, static_cast<unsigned>(line.Number(1)), isStormy ? &server : nullptr);
    player.Play(static_cast<int>(line.Number(0)));
    script.Out() << "  seen:";
    for (const std::string& screen : player.ScreensSeen()) script.Out() << ' ' << screen;
    script.Out() << '\n';
}

/// The screen stays open for so many seconds, in at most 300 long frames. An answer is taken in a short one, since the
/// game reads the server's time from it.
void StayLine(Script& script, const ScriptLine& line) {
    constexpr int MostFrames = 300;
    const double seconds = line.Number(0), frame = std::max(seconds / MostFrames, Script::FrameSeconds);
    engine::Player& player = engine::Player::Current();
    const auto* network = player.FindPart<engine::WebNetwork>();
    // A call that is under way, or waits for another one, would time out in a long frame.
    const auto takeAnswers = [&] {
        constexpr int MostWaits = 10;  // a call that has failed may wait for the player
        const auto* calls = engine::FindComponent<Diza::Server>();
        int waits = 0;
        do script.Step();
        while ((network && !network->IsIdle()) || (calls && !calls->IsIdle() && ++waits < MostWaits));
    };
    takeAnswers();
    for (double passed = 0; passed < seconds; passed += frame) {
        player.Step(frame);
        script.stepped.Raise();
        takeAnswers();
    }
    script.Step(3);
}

/// Fails if the open screen differs from the same screen after a restart.
void FreshLine(Script& script, FreshEyes& eyes) {
    const FreshEyes::Result result = eyes.Compare(script);
    std::ostringstream told;
    FreshEyes::Print(told, result);
    if (!result.whyNot.empty()) throw base::GameError(result.screen + " can't be compared: " + result.whyNot);
    if (!result.IsSame()) throw base::GameError(result.screen + " was not up to date:\n" + told.str());
    script.Out() << told.str();
}

void StoryLine(Script& script, const ScriptLine& line, const engine::ErrorWatch& errors) {
    Habits habits;
    for (size_t place = 1; place < line.Count(); ++place) {
        if (line.Word(place) == "careless")
            habits.isCareless = true;
        else if (line.Word(place) == "neglectful")
            habits.neglectsArmy = true;
        else if (line.Word(place) == "seed")
            habits.seed = static_cast<unsigned>(line.Number(++place));
        else
            throw base::GameError("expected \"story SHIRE [careless] [neglectful] [seed NUMBER]\"");
    }
    StoryPlayer(script, errors, habits).Free(line.Word(0));
}

}  // namespace

std::vector<engine::ScriptCommand> GameCommands(Session& session, engine::ErrorWatch& errors) {
    const auto eyes = std::make_shared<FreshEyes>(session);
    const auto comrade = std::make_shared<std::string>();
    std::vector<engine::ScriptCommand> commands{
        {"state", StateLine},
        {"screen", ScreenLine},
        {"key", KeyLine},
        {"error", [&](Script&, const ScriptLine& line) { errors.Expect(line.Rest(0)); }},
        {"tolerate", [&](Script&, const ScriptLine& line) { errors.Tolerate(line.Rest(0)); }},
        {"restart", [&](Script& script, const ScriptLine&) { session.Restart(), script.Step(); }},
        {"stay", StayLine},
        {"fresh", [eyes](Script& script, const ScriptLine&) { FreshLine(script, *eyes); }},
        {"doubt",
         [eyes](Script& script, const ScriptLine& line) {
             Doubter doubter(script, *eyes, static_cast<unsigned>(line.Number(1)),
                             line.Count() > 2 ? line.Word(2) : "");
             if (doubter.Play(static_cast<int>(line.Number(0))) > 0)
                 throw base::GameError("some screens were not up to date");
         }},

        {"expect", [&](Script& script, const ScriptLine& line) { ExpectLine(script, line, session.Server()); }},
        {"agree", [&](Script& script, const ScriptLine& line) { AgreeLine(script, line, session.Server()); }},
        {"value",
         [&](Script& script, const ScriptLine& line) {
             script.Out() << "  " << session.Server().ValueOf(line.Word(0)) << '\n';
         }},
        {"set",
         [&](Script&, const ScriptLine& line) {
             session.Server().SetValue(line.Word(0), line.IsQuoted(1) ? '"' + line.Word(1) + '"' : line.Rest(1));
         }},
        {"news", [&](Script& script, const ScriptLine&) { NewsLine(script, session.Server()); }},
        {"elsewhere",
         [&, comrade](Script&, const ScriptLine& line) { RequestLine(line, session.Server(), *comrade, false); }},
        {"comrade",
         [&, comrade](Script&, const ScriptLine& line) { RequestLine(line, session.Server(), *comrade, true); }},
        {"clock",
         [&](Script&, const ScriptLine& line) { session.Server().MoveClock(static_cast<int64_t>(line.Number(0))); }},
        {"release", [&](Script&, const ScriptLine& line) { ReleaseLine(line, session.Server()); }},
        {"disturb",
         [&](Script&, const ScriptLine& line) {
             session.Server().Disturb(line.Word(0), line.Word(1),
                                      line.Count() > 2 ? static_cast<int>(line.Number(2)) : 1);
         }},

        {"platform",
         [](Script&, const ScriptLine& line) {
             engine::Player::Current().Part<engine::NativeSignIn>().errorCode = static_cast<int>(line.Number(0));
         }},
        {"iphone",
         [](Script&, const ScriptLine&) {
             engine::Player::Current().Part<engine::DeviceStandIn>().facts.platform = engine::PlatformKind::IPhone;
         }},
        {"browserless",
         [](Script&, const ScriptLine&) {
             auto& urls = engine::Player::Current().Part<engine::UrlOpenerStandIn>();
             urls.hasBrowser = urls.hasStore = false;
         }},
        {"forget",
         [](Script&, const ScriptLine&) {
             Diza::MainGameInstaller::Resolve<Diza::NetworkController>().saveCredentials(nullptr);
         }},

        {"rampage",
         [&](Script& script, const ScriptLine& line) { RampageLine(script, line, errors, session.Server()); }},
        {"leave", [&](Script& script, const ScriptLine&) { RoughPlayer(script, errors, 1, nullptr).FindTheWayOut(); }},
        {"story", [&](Script& script, const ScriptLine& line) { StoryLine(script, line, errors); }},
        {"battle", BattleLine},
        {"visit",
         [eyes](Script& script, const ScriptLine& line) {
             eyes->road.NoteVisit(line.Word(0));
             VisitLine(script, line);
         }},
        {"pan", PanLine},
        {"record", [](Script&, const ScriptLine&) { Diza::ReplayRecorder::Folder = engine::Folders::Persistent(); }},
        {"replay",
         [](Script&, const ScriptLine& line) {
             Diza::ReplayBattleInstaller::Play(std::filesystem::path(engine::Folders::Persistent()) / line.Word(0));
         }},
        {"follow",
         [](Script& script, const ScriptLine& line) {
             FollowTutorial(script, line.Count() > 0 ? static_cast<int>(line.Number(0)) : -1);
         }},
    };
    std::ranges::copy(BattleCommands(), std::back_inserter(commands));
    return commands;
}

void SpareSharedThings(engine::ScreenRecord& record) {
    record.Spare("BottomBar/Label");                    // the navigation bar's captions
    record.SpareLines(R"((Nav_\w+_Button )?Nav_\w+)");  // and its buttons without a badge
    record.Spare("timeStampLabel");                     // how old a line of the chat is: it travels in real time
}
