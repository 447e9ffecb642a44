#pragma once
#include "base/Event.h"
#include "base/vectors.h"
#include <filesystem>
#include <functional>
#include <iosfwd>
#include <span>

namespace engine {

class SceneObject;
class Script;

/// The words of a script's line after its command. Asking for one that is missing, or of another kind, is an error.
class ScriptLine {
public:
    explicit ScriptLine(std::string_view text);

    const std::string& Command() const { return _command; }
    size_t Count() const { return _words.size(); }
    const std::string& Word(size_t place) const;
    /// A word in quotes is a text on the screen; one without, the name of an object.
    bool IsQuoted(size_t place) const { return place < Count() && _words[place].isQuoted; }
    bool IsNumber(size_t place) const;
    double Number(size_t place) const;
    /// Two words: pixels from the top left, as in a picture, or shares of the screen such as "50%".
    Vec2 Point(size_t place) const;
    /// All words from this one on.
    std::string Rest(size_t place) const;

private:
    struct Token {
        std::string text;
        bool isQuoted = false;
    };

    std::string _command;
    std::vector<Token> _words;
};

/// One row of a table of commands. It returns when it is done, and throws when it fails.
struct ScriptCommand {
    std::string_view name;
    std::function<void(Script& script, const ScriptLine& line)> run;
};

/// Plays the current player as fingers would, and steps its frames itself. tests/journeys/README.md lists the lines.
class Script {
public:
    static constexpr double FrameSeconds = 1.0 / 30;
    static constexpr double Patience = 60;  // seconds of game time

    /// With the engine's own commands.
    explicit Script(std::ostream& out);
    /// A later command replaces one of the same name.
    void Add(std::span<const ScriptCommand> commands);
    /// Stops at the first line that fails, tells why, what could be read and where its picture is, and gives false.
    bool Play(std::istream& lines, const std::string& name, const std::filesystem::path& failurePicture = {});
    void Run(std::string_view line);
    /// After each frame that the script has stepped, when what ended in it has been freed.
    Event<> stepped;

    // For commands

    std::ostream& Out() const { return _out; }
    /// At least one frame. Requests that are under way get the real time that they need.
    void Step(double seconds = 0);
    /// Steps until the condition holds; else fails with "waited in vain for <what>".
    void WaitUntil(const std::function<bool()>& condition, std::string_view what, double seconds = Patience);
    /// A real touch, and the frames in which it has its effect. Pixels from the bottom left.
    /// False when the tap was lost, since the game stopped taking touches while the finger was down.
    bool Tap(Vec2 point);
    /// Fails when something else lies under the finger.
    void Tap(const SceneObject& object);
    void Drag(Vec2 from, Vec2 to);

private:
    std::ostream& _out;
    std::vector<ScriptCommand> _commands;
};

/// tap, wait, check and the others that need nothing of the game.
std::span<const ScriptCommand> ScreenCommands();

}  // namespace engine
