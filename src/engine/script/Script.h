#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include "engine/script/ScreenRecord.h"
#include <filesystem>
#include <functional>
#include <iosfwd>
#include <span>

namespace engine {

class SceneObject;
class Script;

/// The words of a script's line after the command. Reading a word that is missing or of another type throws.
class ScriptLine {
public:
    explicit ScriptLine(std::string_view text);

    const std::string& Command() const { return _command; }
    size_t Count() const { return _words.size(); }
    const std::string& Word(size_t place) const;
    /// Words in quotes are texts on the screen; others are names of objects.
    bool IsQuoted(size_t place) const { return place < Count() && _words[place].isQuoted; }
    bool IsNumber(size_t place) const;
    double Number(size_t place) const;
    /// Reads two words as a point: in pixels from the top left, as in a picture, or in percent of the screen ("50%").
    Vec2 Point(size_t place) const;
    /// All words from this index on, as one text.
    std::string Rest(size_t place) const;

private:
    struct Token {
        std::string text;
        bool isQuoted = false;
    };

    std::string _command;
    std::vector<Token> _words;
};

/// An entry in a table of commands. The function returns when the command is complete, and throws if it fails.
struct ScriptCommand {
    std::string_view name;
    std::function<void(Script& script, const ScriptLine& line)> run;
};

/// Plays the game of the current player with simulated touches, and steps its frames. tests/journeys/README.md lists
/// the commands.
class Script {
public:
    static constexpr double FrameSeconds = 1.0 / 30;
    static constexpr double Patience = 60;  // seconds of game time

    /// Starts with the engine's own commands.
    explicit Script(std::ostream& out);
    /// A new command replaces an older one with the same name.
    void Add(std::span<const ScriptCommand> commands);
    /// Stops at the first line that fails, and returns false. It prints the error, the visible texts and the path of a
    /// screenshot.
    bool Play(std::istream& lines, const std::string& name, const std::filesystem::path& failurePicture = {});
    void Run(std::string_view line);
    /// Raised after each frame that the script has stepped, when the objects that ended in it have been freed.
    Event<> stepped;
    /// Raised after each tap that wasn't lost, with its point in pixels from the bottom left.
    Event<Vec2> tapped;
    ScreenRecord record;
    /// Tells where the game is, for the report of a line that fails.
    std::function<std::string()> whereabouts;

    /// Where the script is, such as "harbour.play:12: tap Buy".
    const std::string& Place() const { return _place; }

    // For commands

    /// The last line that did something, and didn't only wait or look.
    const std::string& LastDeed() const { return _lastDeed; }
    /// Whether the frames of a tap or a drag are being stepped.
    bool IsTouching() const { return _isTouching; }
    std::ostream& Out() const { return _out; }
    /// Steps at least one frame. Pending requests get the real time that they need.
    void Step(double seconds = 0);
    /// Steps until the condition holds. Throws "waited in vain for <what>" when the time is up.
    void WaitUntil(const std::function<bool()>& condition, std::string_view what, double seconds = Patience);
    /// Simulates a touch and steps the frames in which it takes effect. The point is in pixels from the bottom left.
    /// Returns false if the tap was lost: the game stopped accepting touches while the finger was down, something else
    /// came under it, or the game took it for the second half of a double click.
    bool Tap(Vec2 point, int clicks = 1);
    /// Taps what a function finds once that has stopped moving, and again while taps are lost. Returns false when it
    /// has found nothing to be tapped for five seconds.
    bool TapAtRest(const std::function<std::optional<Vec2>()>& find, int clicks = 1);
    /// Throws if another object is under the finger.
    void Tap(const SceneObject& object);
    void Drag(Vec2 from, Vec2 to);
    /// Brings a row of a list into the middle of its window. Returns false if the object is in no list.
    bool ScrollTo(const SceneObject& row);

private:
    std::ostream& _out;
    std::vector<ScriptCommand> _commands;
    std::string _place;
    std::string _lastDeed = "the start";
    bool _isTouching = false;
};

/// The commands that don't depend on the game, such as "tap", "wait" and "check".
std::span<const ScriptCommand> ScreenCommands();

}  // namespace engine
