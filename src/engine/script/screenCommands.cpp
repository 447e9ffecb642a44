#include "base/text.h"
#include "engine/Player.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/layout/LayoutNode.h"
#include "engine/script/ScreenCheck.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include <ostream>

namespace engine {
namespace {

/// The objects that a line's first word refers to. A quoted text means the labels that show exactly this text or, if
/// there are none, those that contain it. Any other word is a name; "Cell#2" is the second object called "Cell", and
/// "Cell#2/Buy" the "Buy" inside it.
std::vector<SceneObject*> Meant(const ScriptLine& line) {
    const std::string& word = line.Word(0);
    if (line.IsQuoted(0)) {
        std::vector<SceneObject*> whole, part;
        const SeenScreen screen;
        for (const SeenScreen::Widget* text : screen.Texts())
            if (const std::string letters = text->label->Layout().Letters(); Contains(letters, word))
                (letters == word ? whole : part).push_back(&text->label->Object());
        return whole.empty() ? part : whole;
    }
    const size_t mark = word.find('#');
    const std::vector<SceneObject*> named = SeenScreen::Named(word.substr(0, mark));
    if (mark == word.npos) return named;
    const size_t number = std::strtoul(word.c_str() + mark + 1, nullptr, 10);
    if (number < 1 || number > named.size()) return {};
    SceneObject* chosen = named[number - 1];
    const size_t way = word.find('/', mark);
    if (way == word.npos) return {chosen};
    std::vector<SceneObject*> inside = SeenScreen::Named(word.substr(way + 1));
    std::erase_if(inside, [&](const SceneObject* object) { return !object->IsInside(*chosen); });
    return inside;
}

bool CanBeSeen(const ScriptLine& line) {
    const std::vector<SceneObject*> meant = Meant(line);
    if (meant.empty() || line.IsQuoted(0)) return !meant.empty();
    const SeenScreen screen;
    return std::ranges::any_of(meant, [&](const SceneObject* object) { return screen.Shows(*object); });
}

/// Tells why the line's first word can't be seen, and which button may have had to bring it.
std::string WhyUnseen(const Script& script, const ScriptLine& line) {
    const std::string& word = line.Word(0);
    std::string why = SeenScreen().WhyUnseen(word.substr(0, word.find('#')), line.IsQuoted(0));
    const ScriptLine deed(script.LastDeed());
    if (deed.Command() != "tap" || deed.IsNumber(0)) return why;
    for (const SceneObject* object : Meant(deed))
        if (const auto* button = object->GetInParents<UIButton>(); button && !button->IsClickable())
            return why + "; " + deed.Word(0) + ", which was tapped before, is grey";
    return why;
}

void WaitLine(Script& script, const ScriptLine& line) {
    try {
        script.WaitUntil([&] { return CanBeSeen(line); }, line.Word(0));
    } catch (const GameError& error) {
        throw GameError(error.what() + (": " + WhyUnseen(script, line)));
    }
}

void GoneLine(Script& script, const ScriptLine& line) {
    try {
        script.WaitUntil([&] { return !CanBeSeen(line); }, line.Word(0) + " to go");
    } catch (const GameError& error) {
        const std::vector<SceneObject*> meant = Meant(line);
        throw GameError(error.what() + (meant.empty() ? "" : ": it is still " + meant.front()->Path()));
    }
}

void TapLine(Script& script, const ScriptLine& line) {
    if (line.IsNumber(0)) {
        script.Tap(line.Point(0));
        return;
    }
    const bool isDoubleClick = line.Count() > 1;
    if (isDoubleClick && line.Word(1) != "twice") FailWithNearest({}, "word", line.Word(1), {"twice"});
    const auto find = [&] {
        std::optional<Vec2> point;
        for (const SceneObject* object : Meant(line))
            if (!point) point = SeenScreen::PointToTap(*object);
        return point;
    };
    if (script.TapAtRest(find, isDoubleClick ? 2 : 1)) return;
    const std::vector<SceneObject*> meant = Meant(line);
    if (meant.empty()) throw GameError("there is no " + line.Word(0) + " to be tapped: " + WhyUnseen(script, line));
    script.Tap(*meant.front());
}

void ScrollLine(Script& script, const ScriptLine& line) {
    const std::vector<SceneObject*> meant = Meant(line);
    if (meant.empty() || !script.ScrollTo(*meant.front()))
        throw GameError("there is no " + line.Word(0) + " in a list");
}

/// The back key waits until the player has seen what it will close. "key back early" doesn't.
void PressKey(Script& script, const ScriptLine& line) {
    constexpr std::pair<std::string_view, Key> Named[] = {
        {"back", Key::Escape}, {"return", Key::Return}, {"backspace", Key::Backspace}};
    const auto key = std::ranges::find(Named, line.Word(0), &std::pair<std::string_view, Key>::first);
    if (key == std::end(Named)) FailWithNearest({}, "key", line.Word(0), {"back", "return", "backspace"});
    const bool isEarly = line.Count() > 1;
    if (isEarly && line.Word(1) != "early") FailWithNearest({}, "word", line.Word(1), {"early"});
    while (key->second == Key::Escape && !isEarly && PopIn::IsFrontNew()) script.Step();
    Keys::Press(key->second);
    script.Step(2 * Script::FrameSeconds);
}

/// Sends the game to the background for a number of seconds.
void PauseLine(Script& script, const ScriptLine& line) {
    Player& player = Player::Current();
    player.SetPaused(true);
    script.Step();
    player.Step(line.Number(0));
    player.SetPaused(false);
    script.Step();
}

std::string PlaceInPicture(Vec2 point) {
    return std::to_string(std::lround(point.x)) + ' ' + std::to_string(std::lround(SeenScreen::Screen().top - point.y));
}

std::string InOneLine(const UILabel& label) { return '"' + ReplaceAll(label.Layout().Letters(), "\n", "\\n") + '"'; }

void PrintTexts(Script& script, const ScriptLine&) {
    const SeenScreen screen;
    for (const SeenScreen::Widget* text : screen.Texts())
        script.Out() << "  " << InOneLine(*text->label) << "  " << text->label->Name() << '\n';
}

void PrintButtons(Script& script, const ScriptLine&) {
    for (const auto& [object, point] : SeenScreen::Buttons()) {
        const auto* caption = object->GetInChildren<UILabel>();
        const auto* button = object->Get<UIButton>();
        script.Out() << "  " << object->Name() << "  " << (caption ? InOneLine(*caption) + "  " : "")
                     << PlaceInPicture(point) << (button && !button->IsClickable() ? "  (grey)\n" : "\n");
    }
}

void PrintTree(std::ostream& out, const SceneObject& object, size_t depth) {
    out << std::string(2 * depth, ' ') << object.Name() << (object.IsActive() ? "" : " (hidden)");
    if (const auto* widget = object.Get<UIWidget>()) out << "  " << widget->Width() << " x " << widget->Height();
    out << '\n';
    if (object.IsActive())
        for (const SceneObject* child : object.Children()) PrintTree(out, *child, depth + 1);
}

/// "check except Name…" ignores faults inside these objects. The record leaves them out from then on.
void CheckLine(Script& script, const ScriptLine& line) {
    script.Step();
    std::vector<SceneObject*> spared;
    if (line.Count() > 0 && line.Word(0) != "except") throw GameError("expected \"check\" or \"check except Name\"");
    for (size_t i = 1; i < line.Count(); ++i) {
        std::ranges::copy(SeenScreen::Named(line.Word(i)), back_inserter(spared));
        script.record.Spare(std::string(line.Word(i)));
    }
    std::string faults;
    for (const auto& [object, what] : CheckScreen())
        if (std::ranges::none_of(spared, [&, at = object](const SceneObject* one) { return at->IsInside(*one); }))
            faults += "\n  " + what + "  [" + object->Path() + ']';
    if (!faults.empty()) throw GameError("the check has found:" + faults);
    script.record.Check(script.LastDeed(), [&](double seconds) { script.Step(seconds); });
}

}  // namespace

std::span<const ScriptCommand> ScreenCommands() {
    static const ScriptCommand commands[] = {
        {"tap", TapLine},
        {"drag", [](Script& script, const ScriptLine& line) { script.Drag(line.Point(0), line.Point(2)); }},
        {"wheel",
         [](Script& script, const ScriptLine& line) {
             Touches::Scroll(line.Point(0), static_cast<float>(line.Number(2)));
             script.Step(0.5);
         }},
        {"scroll", ScrollLine},
        {"type",
         [](Script& script, const ScriptLine& line) {
             Keys::Write(line.Rest(0));
             script.Step();
         }},
        {"key", PressKey},
        {"wait", WaitLine},
        {"gone", GoneLine},
        {"step", [](Script& script, const ScriptLine& line) { script.Step(line.Number(0)); }},
        {"pause", PauseLine},
        {"texts", PrintTexts},
        {"buttons", PrintButtons},
        {"tree",
         [](Script& script, const ScriptLine& line) {
             for (const SceneObject* object : Meant(line)) PrintTree(script.Out(), *object, 1);
         }},
        {"picture",
         [](Script&, const ScriptLine& line) {
             const std::string width = std::to_string(std::lround(SeenScreen::Screen().Width()));
             if (!Player::Current().TakePicture(ReplaceAll(line.Word(0), "{width}", width)))
                 throw GameError("no picture could be taken");
         }},
        {"check", CheckLine},
    };
    return commands;
}

}  // namespace engine
