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
    Device,  // what window and device have to tell; also while the game is paused, since they end the pause
    News,    // answers from outside: pause, posted calls, finished operations
    Input,   // keys and touches
    Motion,  // tweens, springs, animators, clips, timelines; particles
    Layout,  // anchors, grids and tables that wait for it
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
    /// Empty: the persistent folder of this user.
    std::filesystem::path data;
    /// Opened by Run, or by the first Step; empty: an empty scene.
    std::string firstScene;
    Display display = Display::None;
    int width = 1024;
    int height = 768;
    /// Stepped by hand: the clocks follow Step alone.
    bool isStepped = false;
};

/// The one object that the game runs in: it owns the loop, the clock, the scenes, the loaded content and the parts that
/// draw, sound and listen. A test makes its own.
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

    /// To the end of the game; the exit code. An error while the first scene is made escapes.
    int Run();
    /// One frame by hand.
    void Step(double seconds = 1.0 / 30);
    /// Runs the action early in the next frame. Any thread.
    void Post(std::function<void()> action);
    /// The device has taken the game away, or given it back. No frame runs in between. Any thread.
    void SetPaused(bool paused);
    bool IsPaused() const;
    /// Run returns after this frame.
    void Quit(int exitCode = 0);
    bool IsQuitting() const;
    /// Frames a second in Run; 0 is as many as possible.
    void SetTargetFrameRate(int framesPerSecond);
    /// False when nothing is drawn. The picture shows the last frame.
    bool TakePicture(const std::filesystem::path& file);
    /// Given by whoever draws.
    std::function<bool(const std::filesystem::path& file)> pictureTaker;

    /// Raised once a frame at this place.
    Event<>& At(FrameStep step) { return _steps[static_cast<size_t>(step)]; }

    /// The one T of this player, made at first use. The parts end in reverse order, after all scenes.
    template <class T>
    T& Part() {
        std::shared_ptr<void>& part = _parts[typeid(T)];
        if (!part) KeepPart(part = std::make_shared<T>());
        return *static_cast<T*>(part.get());
    }

    /// Null before its first use.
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
