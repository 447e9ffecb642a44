#pragma once
#include "base/Event.h"
#include "engine/IClock.h"
#include <filesystem>
#include <functional>
#include <typeindex>
#include <unordered_map>

namespace engine {

/// The steps of a frame in which other parts of the engine do their work, in this order.
enum class FrameStep {
    Device,  // events of the window and the device; also raised while paused, since they end the pause
    News,    // results of other threads: a pause, posted calls, finished operations
    Input,   // keys and touches
    Motion,  // tweens, springs, animators, clips, timelines; particles
    Layout,  // anchors, grids and tables that have asked to be arranged
    Drawing,
    Count
};

enum class Display {
    None,       // nothing is drawn, as in most tests
    OffScreen,  // drawn, and readable by TakePicture
    Window,
};

struct PlayerSettings {
    std::filesystem::path content = "content";
    /// The folder for stored data; empty means this user's persistent folder.
    std::filesystem::path data;
    /// The scene that Run, or the first Step, opens. An empty name opens an empty scene.
    std::string firstScene;
    Display display = Display::None;
    int width = 1024;
    int height = 768;
    /// Whether a window takes this size also if the player left it with another one.
    bool hasFixedSize = false;
    /// In a stepped run, time advances only through Step.
    bool isStepped = false;
};

/// The running engine. It owns the main loop, the clock, the scenes, the loaded content, and the parts for drawing,
/// sound and input. A test makes its own.
class Player final {
public:
    explicit Player(PlayerSettings settings);
    ~Player();
    Player(const Player&) = delete;
    Player& operator=(const Player&) = delete;

    static Player& Current();
    static bool Exists();
    static IClock& Clock();
    const PlayerSettings& Settings() const { return _settings; }

    /// Runs the main loop until Quit, and returns the exit code. Throws if the first scene can't be made.
    int Run();
    /// Runs one frame of the given length.
    void Step(double seconds = 1.0 / 30);
    /// Runs the action early in the next frame. Any thread.
    void Post(std::function<void()> action);
    /// Pauses the game when the device sends it to the background, and resumes it. No frame runs while it is paused.
    /// Any thread.
    void SetPaused(bool paused);
    bool IsPaused() const;
    /// Makes Run return after this frame.
    void Quit(int exitCode = 0);
    bool IsQuitting() const;
    /// Limits the number of frames a second in Run; 0 means no limit.
    void SetTargetFrameRate(int framesPerSecond);
    /// Saves a screenshot of the last frame. Returns false if nothing is drawn.
    bool TakePicture(const std::filesystem::path& file);
    /// The implementation of TakePicture, set by the drawing code.
    std::function<bool(const std::filesystem::path& file)> pictureTaker;

    /// The event that is raised at this step of every frame.
    Event<>& At(FrameStep step) { return _steps[static_cast<size_t>(step)]; }

    /// This Player's only T, which is made at first use. Parts are destroyed in reverse order of creation, after all
    /// scenes.
    template <class T>
    T& Part() {
        std::shared_ptr<void>& part = _parts[typeid(T)];
        if (!part) KeepPart(part = std::make_shared<T>());
        return *static_cast<T*>(part.get());
    }

    /// Like Part, but returns null instead of making the T.
    template <class T>
    T* FindPart() const {
        const auto part = _parts.find(typeid(T));
        return part == _parts.end() ? nullptr : static_cast<T*>(part->second.get());
    }

private:
    void KeepPart(std::shared_ptr<void> part) { _partsInOrder.push_back(std::move(part)); }
    void OpenFirstScene();
    void Frame(double seconds);
    void End();
    void Close();
    void TakeNews();
    void TellPaused(bool paused);

    PlayerSettings _settings;
    Event<> _steps[static_cast<size_t>(FrameStep::Count)];
    std::unordered_map<std::type_index, std::shared_ptr<void>> _parts;
    std::vector<std::shared_ptr<void>> _partsInOrder;
    struct Core;
    std::unique_ptr<Core> _core;
};

}  // namespace engine
