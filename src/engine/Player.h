#pragma once
#include "base/Event.h"
#include "engine/IClock.h"
#include <filesystem>
#include <functional>
#include <typeindex>
#include <unordered_map>

namespace engine {

/// The places in a frame where other parts of the engine do their work, in this order.
enum class FrameStep {
    Device,  // events of the window and the device; also while the game is paused, since they end the pause
    News,    // what has come from other threads: a pause, posted calls, finished operations
    Input,   // keys and touches
    Motion,  // tweens, springs, animators, clips, timelines; particles
    Layout,  // anchors, and the grids and tables that have asked to be arranged
    Drawing,
    Count
};

enum class Display {
    None,       // nothing is drawn: most tests
    OffScreen,  // drawn, and readable by TakePicture
    Window,
};

struct PlayerSettings {
    std::filesystem::path content = "content";
    /// The folder for stored data; empty means this user's persistent folder.
    std::filesystem::path data;
    /// The scene that Run, or the first Step, opens. Without a name it is an empty scene.
    std::string firstScene;
    Display display = Display::None;
    int width = 1024;
    int height = 768;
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

    /// Runs the main loop until Quit, and returns the exit code. An error while the first scene is made is thrown.
    int Run();
    /// Runs one frame of this length.
    void Step(double seconds = 1.0 / 30);
    /// Runs the action early in the next frame. Any thread.
    void Post(std::function<void()> action);
    /// Pauses the game when the device sends it to the background, and resumes it. No frame runs while it is paused.
    /// Any thread.
    void SetPaused(bool paused);
    bool IsPaused() const;
    /// Run returns after this frame.
    void Quit(int exitCode = 0);
    bool IsQuitting() const;
    /// Limits Run to so many frames a second; 0 means no limit.
    void SetTargetFrameRate(int framesPerSecond);
    /// Saves a screenshot of the last frame. Returns false when nothing is drawn.
    bool TakePicture(const std::filesystem::path& file);
    /// Does the work of TakePicture; the drawing code sets it.
    std::function<bool(const std::filesystem::path& file)> pictureTaker;

    /// The event that is raised at this step of every frame.
    Event<>& At(FrameStep step) { return _steps[static_cast<size_t>(step)]; }

    /// This Player's only T, made at first use. Parts are destroyed in reverse order of creation, after all scenes.
    template <class T>
    T& Part() {
        std::shared_ptr<void>& part = _parts[typeid(T)];
        if (!part) KeepPart(part = std::make_shared<T>());
        return *static_cast<T*>(part.get());
    }

    /// Like Part, but gives null instead of making the T.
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
