#include "main/launch/Disturber.h"
#include "base/numbers.h"
#include "base/text.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/Player.h"
#include "engine/input/FastTaps.h"
#include "engine/input/UICamera.h"
#include "engine/script/ErrorWatch.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UILabel.h"
#include "engine/web/WebNetwork.h"
#include "gameserver/GameServer.h"
#include "gameserver/game/Game.h"
#include "main/launch/SeenGame.h"
#include "main/launch/Session.h"
#include "main/launch/followTutorial.h"
#include "main/launch/whereabouts.h"
#include "main/players/BattleHands.h"
#include "model/missions/APlayableMission.h"
#include <istream>
#include <ostream>
#include <unistd.h>

using engine::SeenScreen;

namespace {

constexpr int MostFailures = 10;
/// When one of these fails, the player is told, and nothing repeats it.
constexpr const char* UnrepeatedRoutes[] = {"RequestRanking", "RequestLeaderboard", "RequestPlayerProfiles",
                                            "social_login",   "social_logout",      "social_switch"};
/// What a tap has brought, such as a treasure, may take so long to open.
constexpr double SecondsToLook = 6;
constexpr std::string_view Lesson = "the lesson ";  // each comes only once, however late
/// These hold something else each time.
constexpr std::string_view Chest = "GatchaRewardScreenView", Prize = "WheelOfFortuneRewardPopupView";
constexpr const char* RetryPopup = "RetryConnectionPopupWidget";

/// Ends the line that is being played. It is no GameError, so that no player of scripts takes it for a failed step.
struct Interruption {};

bool IsOneOf(const std::string& word, std::initializer_list<std::string_view> words) {
    return std::ranges::find(words, word) != words.end();
}

int64_t SecondsToMidnight(gameserver::GameServer& server) {
    constexpr int64_t Later = 5;
    int64_t now = 0;
    server.With([&](gameserver::Game& game) { now = game.Now(); });
    return gameserver::SecondsPerDay - now % gameserver::SecondsPerDay + Later;
}

bool IsFighting(engine::Script& script) { return IsInBattle() && !BattleHands(script).IsOver(); }

/// Whether a double click on what has just been tapped isn't a slip, but asks for something else: the board of a
/// battle, a "+", or a speech with more lines.
bool IsSecondTapWish() {
    const engine::SceneObject* button = engine::UICamera::CurrentButton();
    return button ? button->Get<engine::FastTaps>() != nullptr : IsInBattle();
}

bool HasWon() {
    const base::Ptr<Diza::APlayableMission> mission = SeenGame::Now().battles.ActiveMission();
    return mission && mission->Result() == Diza::BattleResult::BattleWon;
}

/// Whether the player can do nothing but wait.
bool IsWaitingForServer() { return IsInputBlocked() || !SeenScreen::Named(RetryPopup).empty(); }

/// Whether any request is under way. Most of them let him play on.
bool HasRequests() {
    const auto* network = engine::Player::Current().FindPart<engine::WebNetwork>();
    return network && !network->IsIdle();
}

/// The player as the server knows him now. Each change of him is another document.
std::shared_ptr<const void> KeepPlayer(gameserver::GameServer& server) {
    std::shared_ptr<const void> player;
    server.With([&, userId = server.LastUserId()](gameserver::Game& game) { player = game.KeepState(userId); });
    return player;
}

}  // namespace

Disturber::Disturber(engine::Script& script, Session& session, engine::ErrorWatch& errors, const std::string& words)
    : _script(script), _session(session), _errors(errors) {
    for (const std::string& word : base::Split(words, ' ')) {
        const size_t at = std::min(word.find('@'), word.size());
        const std::string name = word.substr(0, at);
        if (at == word.size() && IsOneOf(name, {"calm", "lost", "late", "push", "twice"})) {
            _troubles.insert(name);
            continue;
        }
        if (word == "briefly") {
            _isBrief = true;
            continue;
        }
        if (!IsOneOf(name, {"end", "back", "pause", "midnight", "leave", "sleep"}))
            throw base::GameError("\"" + word + "\" disturbs no player (tools/disturb)");
        _deeds.insert(name);
        if (at < word.size()) _deedTap = base::ParseInt(word.substr(at + 1)).value_or(0);
    }
    if (!_deeds.empty() && _deedTap < 1) throw base::GameError("\"" + words + "\" names no tap (tools/disturb)");
    _taps = script.tapped.Listen([this](base::Vec2 point) { OnTap(point); });
    _steps = script.stepped.Listen([this] { OnStep(); });
    if (_troubles.contains("lost")) errors.Tolerate("The connection ended before the answer");
    if (_troubles.contains("push")) session.Server().Disturb("push", "twice");
    DisturbServer(true);
}

bool Disturber::Play(std::istream& lines) {
    int number = 0;
    for (std::string text; std::getline(lines, text) && _failures < MostFailures;) {
        _line = std::to_string(++number) + ": " + std::string(base::Trim(text));
        try {
            PlayLine(text);
        } catch (const Interruption&) {
            DoDeed();
            if (_isBrief) break;
        } catch (const std::exception& error) {
            if (HasRead(text))
                _isElsewhere = true;
            else if (!GoesOnAfterReading(text))
                Fail(error.what());
        }
        _script.Out().flush();
    }
    if (_deeds.empty()) TellSights([](const std::string&) { return true; });
    if (!IsUndisturbed()) TellLessons();
    _script.Out() << "  " << _tapCount << " taps\n";
    return _failures == 0;
}

/// The server also knows those that are over in no time.
void Disturber::TellLessons() {
    _session.Server().With([&, userId = _session.Server().LastUserId()](gameserver::Game& game) {
        const gameserver::Json* player = game.FindState(userId);
        if (!player) return;
        for (const auto& [id, lesson] : player->at("tutorialStates").items())
            if (lesson.value("finishedAt", 0) > 0) _script.Out() << "  then " << Lesson << id << '\n';
    });
}

/// Lines that shape the world are played even if those around them are left out.
void Disturber::PlayLine(const std::string& text) {
    const engine::ScriptLine line(text);
    const std::string& command = line.Command();
    const bool isOnMap = IsOneOf(command, {"screen", "state"}) && line.Count() > 0 && line.Word(0) == "WorldMap";
    if (isOnMap && !std::exchange(_isElsewhere, false)) _read.clear();
    if (command.empty() || command == "fresh") return;  // a disturbed way can't be repeated to compare its end
    if (command == "error") return _errors.Tolerate(line.Rest(0));
    // The undisturbed player's next call would have brought what the journey has set.
    if (command == "agree" && _tapCount >= _deedTap) return _isElsewhere ? void() : _script.Run("agree told");
    // After the deed, a battle takes another course, and so does its loot.
    if (command == "fight" && _tapCount >= _deedTap) _hasOtherLoot = !_deeds.empty();
    if (command == "expect" && _hasOtherLoot && line.Word(0).starts_with("resources.")) return;
    const bool hasOwnTrouble = IsOneOf(command, {"disturb", "platform"});
    if (command == "disturb" && line.Word(0) != "push") _refusedRoutes.insert(line.Word(0));
    if (hasOwnTrouble && _isServerDisturbed) DisturbServer(false);
    if (_isElsewhere && !IsOneOf(command, {"set", "clock", "release", "restart", "tolerate", "platform", "browserless",
                                           "iphone", "disturb"}))
        return;
    const bool isSlow = _isServerDisturbed && (_troubles.contains("late") || _troubles.contains("lost"));
    // What the journey expects of the server, or to have happened in hours, has long been sent and answered.
    if (isSlow && IsOneOf(command, {"clock", "expect"}))
        AwaitAnswers(HasRequests);
    else if (isSlow && !IsOneOf(command, {"state", "screen", "wait", "gone", "restart"}))
        AwaitAnswers(IsWaitingForServer);
    _wayFromMap = !_deeds.empty() && IsOneOf(command, {"tap", "visit"}) && IsOnTheMap() ? text : "";
    try {
        _script.Run(text);
    } catch (const base::GameError&) {
        if (command != "tap" || !IsWaitingForServer()) throw;
        AwaitAnswers(IsWaitingForServer);  // the journey's patience is that of a player with a good connection
        _script.Run(text);
    }
    if (_tapCount < _deedTap || _deeds.empty()) Look();  // before the next line closes what this one has waited for
    if (!isOnMap) return;
    if (_tapCount < _deedTap) _seen.clear();
    if (!_isServerDisturbed) return DisturbServer(true);
    if (_tapCount < _deedTap && _troubles.empty()) return;  // so far, nothing has disturbed him
    AwaitAnswers(HasRequests);
    _script.Run("agree told");
}

void Disturber::DisturbServer(bool isDisturbed) {
    _isServerDisturbed = isDisturbed;
    gameserver::GameServer& server = _session.Server();
    if (_troubles.contains("late")) server.Disturb("each", "late:3", isDisturbed);
    if (!_troubles.contains("lost")) return;
    server.Disturb("each", "Close", isDisturbed);
    constexpr int Always = 1000000;
    for (const char* route : UnrepeatedRoutes) server.Disturb(route, "late:0", Always);
}

void Disturber::OnTap(base::Vec2 point) {
    if (!_isBusy) _seenBeforeTap = _seen;
    const bool hasWaited = PressRetryIfAsked();  // before the next tap meets the question
    if (_isBusy) return;
    const bool isFighting = IsFighting(_script);
    if (_troubles.contains("twice") && !hasWaited && !IsSecondTapWish()) {  // later it would be a tap of its own
        _isBusy = true;
        _script.Tap(point);
        _isBusy = false;
    }
    if (ModuleName() == "Meta") return;  // he isn't in the game yet
    constexpr int TapsOfOneKind = 25;    // a battle has hundreds, and what disturbs one of them disturbs the next alike
    if (isFighting && _battleTaps++ % TapsOfOneKind != 0) return;
    if (++_tapCount == _deedTap) throw Interruption();
}

void Disturber::OnStep() {
    if (_script.IsTouching()) return;  // what a tap brings at once wasn't there before it
    if (!_deeds.empty() && !_isBusy) _playerBeforeTap = KeepPlayer(_session.Server());
    constexpr int StepsBetweenLooks = 5;
    if (++_stepCount % StepsBetweenLooks != 0) return;
    Look();
    PressRetryIfAsked();
}

/// Notes what the player sees. A defeat brings nothing that he could miss, and a lesson about another screen than the
/// map comes whenever he goes there.
void Disturber::Look() {
    if (ModuleName() == "None" || IsLoading()) return;
    if ((_isBusy && !_deeds.empty()) || _isWaiting) {
        const SeenScreen screen;
        for (const SeenScreen::Widget* text : screen.Texts()) _read.insert(text->label->Layout().Letters());
    }
    _isInNewBattle |= _isOnHisWay && IsUndisturbed() && IsFighting(_script);
    if (_isInNewBattle) return;
    const bool isBattleOver = IsInBattle() && !IsFighting(_script);
    if (!isBattleOver || HasWon()) {
        std::set<std::string> windows = OpenWindows();
        if (_deeds.empty()) CountOpenings(windows);
        _seen.merge(windows);
    }
    const bool isOnMap = ModuleName() == "WorldMap" && IsOneOf(ScreenName(), {"WorldMap", "Init"});
    const bool isForAll = isBattleOver || isOnMap || !IsUndisturbed();
    if (const std::string lesson = isForAll ? TutorialName() : ""; !lesson.empty())
        _seen.insert(std::string(Lesson) + lesson);
}

/// Throughout a journey, the second treasure counts as much as the first. One that is just opening has no buttons.
void Disturber::CountOpenings(const std::set<std::string>& windows) {
    constexpr int MostStepsWithoutButtons = 60;
    for (const std::string& window : windows) {
        Openings& known = _openings[window];
        if (known.count == 0 || _stepCount - known.lastStep > MostStepsWithoutButtons) ++known.count;
        known.lastStep = _stepCount;
        if (known.count > 1) _seen.insert(window + ", time " + std::to_string(known.count));
    }
}

/// Players within the script, such as that of `story`, needn't know of it: it has ended when their next frame begins.
bool Disturber::PressRetryIfAsked() {
    const bool isLost = _isServerDisturbed && _troubles.contains("lost");
    if ((!isLost && !_isBusy) || _script.IsTouching() || _session.Player().IsPaused()) return false;
    for (const auto& [button, point] : SeenScreen::Buttons()) {
        if (!base::Contains(button->Path(), RetryPopup)) continue;
        const bool wasBusy = std::exchange(_isBusy, true);
        _script.Tap(point);
        AwaitAnswers(IsWaitingForServer);  // the next lost one leads here again
        _isBusy = wasBusy;
        return true;
    }
    return false;
}

/// Like a player who sees that the game is waiting.
void Disturber::AwaitAnswers(bool (*isWaiting)()) {
    constexpr int MostSteps = 900, FreeSteps = 6;  // one answer often leads to the next request
    if (!isWaiting()) return;
    const bool wasWaiting = std::exchange(_isWaiting, true);
    const base::Scope end([&] { _isWaiting = wasWaiting; });
    for (int step = 0, free = 0; step < MostSteps && free < FreeSteps; ++step) {
        _script.Step();
        free = isWaiting() ? 0 : free + 1;
    }
}

void Disturber::DoDeed() {
    _isBusy = true;
    const bool isFighting = IsFighting(_script);
    // What has come since the tap, such as after "Retry", counts as seen only if the player could go on reading.
    const bool hasEnd = _deeds.contains("end");
    std::erase_if(_seen, [&](const std::string& sight) { return hasEnd || _seenBeforeTap.contains(sight); });
    _script.Out() << "  " << _line << ": " << base::Join({_deeds.begin(), _deeds.end()}, " ") << " in " << ModuleName()
                  << ", " << (isFighting ? "Fight" : ScreenName()) << '\n';
    for (const std::string& route : _refusedRoutes) _session.Server().Disturb(route, "late:0", 0);  // from now on
    bool isChestNews = true;
    const auto passMidnight = [&](const std::string& command) {
        _script.Run(command + std::to_string(SecondsToMidnight(_session.Server())));
    };
    try {
        if (hasEnd && !isFighting) AwaitEffectOfTap();
        if (IsUndisturbed()) {
            _script.Step(1);
            isChestNews = KeepPlayer(_session.Server()) != _playerBeforeTap;
            _script.Step(SecondsToLook);
        }
        if (_deeds.contains("back")) _script.Run("key back early");
        const bool isPaused = _deeds.contains("pause");
        if (_deeds.contains("midnight"))
            passMidnight(hasEnd ? "clock " : isPaused ? "pause " : "stay ");
        else if (isPaused)
            _script.Run("pause 20");
        // A battle that the end of the game interrupts has not taken place, so there is nothing that he could miss.
        if (hasEnd || isFighting) _script.Run("restart");
        DisturbServer(false);
        ReadOnToTheMap();
        if (_deeds.contains("sleep")) passMidnight("stay "), ReadOnToTheMap();
        if (!IsUndisturbed() && !_wayFromMap.empty()) GoThereAgain();
        _script.Run("agree told");
    } catch (const std::exception& error) {
        Fail(error.what());
    }
    // What the undisturbed player sees only after the tap, one who waits for answers may have seen just before it.
    if (!IsUndisturbed() && !_troubles.empty())
        for (const std::string& sight : std::exchange(_seenBeforeTap, {}))
            if (!IsOneOf(sight, {Chest, Prize})) _seen.insert(sight);
    TellSights([&](const std::string& sight) {
        return !_seenBeforeTap.contains(sight) || (IsOneOf(sight, {Chest, Prize}) && isChestNews);
    });
    _isBusy = false;
    _isElsewhere = true;
}

/// What the journey waits for may have come, and been closed, on the way to the map.
bool Disturber::HasRead(const std::string& text) const {
    const engine::ScriptLine line(text);
    return line.Command() == "wait" && line.IsQuoted(0) &&
           std::ranges::any_of(_read, [&](const std::string& read) { return base::Contains(read, line.Word(0)); });
}

/// What the deed has put off, such as an offer or the rest of a lesson, may come between the journey's lines. Returns
/// whether the player can go on once he has attended to that.
bool Disturber::GoesOnAfterReading(const std::string& text) {
    const bool isTaught = PointAskedByTutorial().has_value(),
               isMapCovered = ScreenName() == "WorldMap" && !IsOnTheMap();
    if (_deeds.empty() || _tapCount < _deedTap || (!isTaught && !isMapCovered)) return false;
    const base::Scope end([this] { _isBusy = false; });
    _isBusy = true;
    try {
        ReadOnToTheMap();
        _script.Run(text);
    } catch (const base::GameError&) {
        // The lesson has led him elsewhere, but what the journey expects of the server must be true now.
        _isElsewhere = isTaught && engine::ScriptLine(text).Command() != "expect";
        return _isElsewhere;
    }
    return true;
}

void Disturber::TellSights(const std::function<bool(const std::string&)>& isNews) {
    for (const std::string& sight : _seen)
        if (isNews(sight)) _script.Out() << "  then " << sight << '\n';
    _seen.clear();
}

/// The worst moment for the game's end: the server has done what the tap asked for, and the player hasn't seen it.
void Disturber::AwaitEffectOfTap() {
    constexpr int MostSteps = 30;
    for (int step = 0; step < MostSteps && KeepPlayer(_session.Server()) == _playerBeforeTap; ++step) {
        _script.Step();
        if (auto* network = engine::Player::Current().FindPart<engine::WebNetwork>()) network->AwaitAnswers(0);
    }
    _seen.clear();
}

/// Where the player was heading when he was disturbed, there may be nothing left to do.
void Disturber::GoThereAgain() {
    try {
        _script.Run(_wayFromMap);
        _script.Step(SecondsToLook);
    } catch (const base::GameError&) {
        _script.Run("leave");
    }
    ReadOnToTheMap();
}

/// Does what lessons ask, closes what has been read or covers that, and waits for what may still come.
void Disturber::ReadOnToTheMap() {
    constexpr int MostTaps = 60, TapsBetweenBackKeys = 4, RestfulSeconds = 4;
    _isOnHisWay = true;
    _script.WaitUntil([] { return IsOneOf(ModuleName(), {"WorldMap", "Battle"}) && !IsLoading(); }, "the map");
    _script.Step(1);  // what is just opening can't be seen yet
    for (int taps = 0, rest = 0; taps < MostTaps && rest < RestfulSeconds; _script.Step(1)) {
        const auto asked = PointAskedByTutorial();
        if (!asked && IsOnTheMap()) {
            ++rest;
            continue;
        }
        rest = 0, ++taps;
        Look();
        asked&& taps % TapsBetweenBackKeys != 0 ? void(_script.Tap(*asked)) : _script.Run("key back");
    }
    _script.Run("leave");
}

void Disturber::Fail(const std::string& what) {
    ++_failures;
    _isBusy = _isElsewhere = true;
    _script.Out() << "FAILED " << _line << ": " << what << "  [" << ModuleName() << ", " << ScreenName() << "]\n  "
                  << Whereabouts() << '\n';
    const std::string picture =
        "build/pictures/disturbed-" + std::to_string(getpid()) + '-' + std::to_string(_failures) + ".png";
    if (engine::Player::Current().TakePicture(picture)) _script.Out() << "  " << picture << '\n';
    try {
        _script.Run("leave");
    } catch (const std::exception& error) {
        _script.Out() << "STUCK " << _line << ": " << error.what() << '\n';
        _failures = MostFailures;
    }
    _isBusy = false;
}
