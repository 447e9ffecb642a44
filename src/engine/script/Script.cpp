#include "engine/script/Script.h"
#include "base/text.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/input/TouchInput.h"
#include "engine/input/UICamera.h"
#include "engine/layout/LayoutNode.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include "engine/web/WebNetwork.h"
#include <istream>
#include <thread>

namespace engine {

namespace {

bool IsDeed(std::string_view command) {
    constexpr std::string_view Others[] = {"", "wait", "gone", "state", "screen", "step", "check", "expect", "picture"};
    return std::ranges::find(Others, command) == std::end(Others);
}

}  // namespace

// ScriptLine

ScriptLine::ScriptLine(std::string_view text) {
    for (text = Trim(text); !text.empty() && text[0] != '#'; text = TrimStart(text)) {
        const bool isQuoted = text[0] == '"';
        const size_t end = isQuoted ? text.find('"', 1) : std::min(text.find_first_of(" \t"), text.size());
        if (end == text.npos) throw GameError("a closing quote is missing");
        std::string word(isQuoted ? text.substr(1, end - 1) : text.substr(0, end));
        text.remove_prefix(end + isQuoted);
        if (_command.empty())
            _command = std::move(word);
        else
            _words.push_back({std::move(word), isQuoted});
    }
}

const std::string& ScriptLine::Word(size_t place) const {
    if (place >= Count()) throw GameError('"' + _command + "\" needs more words");
    return _words[place].text;
}

bool ScriptLine::IsNumber(size_t place) const {
    if (place >= Count() || IsQuoted(place)) return false;
    char* end = nullptr;
    const double number = std::strtod(Word(place).c_str(), &end);
    return end != Word(place).c_str() && std::isfinite(number) && (*end == '\0' || std::string_view(end) == "%");
}

double ScriptLine::Number(size_t place) const {
    if (!IsNumber(place)) throw GameError('"' + Word(place) + "\" is no number");
    return std::strtod(Word(place).c_str(), nullptr);
}

Vec2 ScriptLine::Point(size_t place) const {
    const Rect screen = SeenScreen::Screen();
    const auto pixels = [&](size_t word, float whole) {
        return static_cast<float>(Number(word)) * (Word(word).ends_with('%') ? whole / 100 : 1);
    };
    return {pixels(place, screen.Width()), screen.Height() - pixels(place + 1, screen.Height())};
}

std::string ScriptLine::Rest(size_t place) const {
    std::string rest = Word(place);
    while (++place < Count()) rest += ' ' + Word(place);
    return rest;
}

// Script

Script::Script(std::ostream& out) : _out(out) { Add(ScreenCommands()); }

void Script::Add(std::span<const ScriptCommand> commands) {
    _commands.insert(_commands.begin(), commands.begin(), commands.end());
}

bool Script::Play(std::istream& lines, const std::string& name, const std::filesystem::path& failurePicture) {
    int number = 0;
    std::string paragraph;  // the lines since the last empty one, with the comment that says what they are about
    for (std::string line; std::getline(lines, line);) {
        paragraph = Trim(line).empty() ? "" : paragraph + "  " + line + '\n';
        _place = Format("{0}:{1}: {2}", {name, ++number, Trim(line)});
        try {
            Run(line);
            if (IsDeed(ScriptLine(line).Command())) _lastDeed = Trim(line);
            _out.flush();
        } catch (const std::exception& error) {
            _out << _place << "\nFAILED: " << error.what() << '\n';
            if (Player::Exists() && whereabouts) _out << "  " << whereabouts() << '\n';
            _out << "What the script did:\n" << paragraph;
            if (!Player::Exists()) return false;
            _out << "On the screen:\n";
            Run("texts");
            if (!failurePicture.empty() && Player::Current().TakePicture(failurePicture))
                _out << "Picture: " << std::filesystem::absolute(failurePicture).string() << '\n';
            return false;
        }
    }
    return true;
}

void Script::Run(std::string_view text) {
    const ScriptLine line(text);
    if (line.Command().empty()) return;
    const auto command = std::ranges::find(_commands, line.Command(), &ScriptCommand::name);
    if (command != _commands.end()) return command->run(*this, line);
    std::vector<std::string_view> known;
    for (const ScriptCommand& one : _commands) known.push_back(one.name);
    FailWithNearest({}, "command", line.Command(), known);
}

void Script::Step(double seconds) {
    Player& player = Player::Current();
    for (long frames = std::max(std::lround(seconds / FrameSeconds), 1L); frames > 0; --frames) {
        if (auto* network = player.FindPart<WebNetwork>()) network->AwaitAnswers(FrameSeconds);
        player.Step(FrameSeconds);
        stepped.Raise();
    }
}

/// Some results come from other threads, such as a push message or a parsed file. So the wait lasts a minimum of real
/// time too.
void Script::WaitUntil(const std::function<bool()>& condition, std::string_view what, double seconds) {
    using namespace std::chrono;
    const auto earliestEnd = steady_clock::now() + duration<double>(seconds / 60);
    for (double waited = 0; !condition(); waited += FrameSeconds) {
        if (waited >= seconds) throw GameError("waited in vain for " + std::string(what));
        const double framesLeft = (seconds - waited) / FrameSeconds;
        std::this_thread::sleep_for((earliestEnd - steady_clock::now()) / std::max(framesLeft, 1.0));
        Step();
    }
}

bool Script::Tap(Vec2 point, int clicks) {
    bool isClicked = false;
    // What comes under a finger that is already down doesn't get the click.
    Subscription listening =
        UICamera::OnAnyClick().Listen([&](SceneObject* object) { isClicked |= object == UICamera::CurrentButton(); });
    _isTouching = true;
    for (; clicks > 0; --clicks) {
        Touches::Down(0, point);
        Step();
        Touches::Up(0, point);
        Step();
        Step();
    }
    _isTouching = false;
    listening.End();  // whoever hears of the tap may tap, too
    if (isClicked) tapped.Raise(point);
    return isClicked;
}

bool Script::TapAtRest(const std::function<std::optional<Vec2>()>& find, int clicks) {
    constexpr double TapPatience = 5;
    std::optional<Vec2> last;
    for (double waited = 0; waited < TapPatience; waited += FrameSeconds) {
        const std::optional<Vec2> point = find();
        if (point && last && (*point - *last).Length() < 3) {
            if (Tap(*point, clicks)) return true;
            Step(TouchInput::TimeToSee);  // the game ignores whoever taps on and on
        }
        last = point;
        Step();
    }
    return false;
}

void Script::Tap(const SceneObject& object) {
    if (const std::optional<Vec2> point = SeenScreen::PointToTap(object)) {
        Tap(*point);
        return;
    }
    const std::optional<Vec2> middle = SeenScreen::MiddleOf(object);
    if (!middle || !IsWithin(SeenScreen::Screen(), *middle)) throw GameError(object.Path() + " is not on the screen");
    const SceneObject* hit = UICamera::Raycast(*middle);
    throw GameError("a finger on " + object.Path() + " meets " + (hit ? hit->Path() : "nothing that takes taps"));
}

/// The finger rests before it is lifted, so that the content doesn't keep scrolling.
void Script::Drag(Vec2 from, Vec2 to) {
    constexpr int Moves = 10;
    _isTouching = true;
    Touches::Down(0, from);
    for (int move = 1; move <= Moves; ++move) {
        Step();
        Touches::Move(0, Lerp(from, to, static_cast<float>(move) / Moves));
    }
    Step(0.3);
    Touches::Up(0, to);
    Step(2 * FrameSeconds);
    _isTouching = false;
}

bool Script::ScrollTo(const SceneObject& row) {
    auto* list = row.GetInParents<UIScrollView>();
    if (!list) return false;
    const Vec2 away =
        list->Panel()->Window().Center() - list->Transform().PointToLocal(row.Transform().Position()).XY();
    list->StopSpring();
    list->SetCurrentMomentum({});
    list->MoveRelative({list->CanMoveHorizontally() ? away.x : 0, list->CanMoveVertically() ? away.y : 0});
    list->RestrictWithinBounds(true);
    Step();
    return true;
}

}  // namespace engine
