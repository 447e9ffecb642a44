#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Scenes.h"

namespace engine {

/// The scenes of one player, and the lists of objects that each frame updates. Internal to the engine.
class World {
public:
    explicit World(const IClock& clock);
    ~World();
    World(const World&) = delete;

    static World& Current();  // throws if there is no player
    static World* Find();     // returns null if there is none

    // Scenes

    Scene& ActiveScene() { return *_active; }
    void SetActiveScene(Scene& scene) { _active = &scene; }
    Scene& KeptScene() { return _kept; }
    /// The loaded scenes, oldest first. The scene of the objects that are kept across scenes comes last.
    const std::vector<Scene*>& LoadedScenes() const { return _loaded; }
    Scene& OpenScene(std::string_view path);
    void CloseScene(Scene& scene);
    /// Destroys all scenes, except for the objects that are kept across scenes, and makes a new active scene.
    Scene& ReplaceScenes(std::string_view path);

    std::vector<Scenes::Source> sceneSources;
    Color ambientLight{0.5f, 0.5f, 0.5f, 1};

    // The parts of a frame

    void RunStarts();
    void RunFrames();
    void RunLateFrames();
    /// Runs the calls of CallAfter and DestroyAfter that are due.
    void RunCalls();
    Routines& AllRoutines() { return _routines; }
    /// Frees ended objects, and removes the entries of ended components and routines from the lists.
    void Sweep();

    void TellPaused(bool paused);
    /// Runs OnQuit, then destroys all objects. Those that carry containers are destroyed last, innermost first.
    void Quit();

    // Components

    /// Adds a new component to the lists of hooks.
    void Enter(Component& component);
    void Leave(Component& component);
    void AwaitStart(Component& component);
    /// Runs OnDisabled and OnDestroyed, then ends the containers and the objects' lives. The memory is freed at the end
    /// of the frame.
    static void End(const std::vector<SceneObject*>& objects, const std::vector<Component*>& components);

    void CallAfter(double seconds, Component& owner, std::function<void()> action);
    void DestroyAfter(double seconds, SceneObject& object);

private:
    struct Entry {
        uint64_t age;
        Component* component;  // null once it has ended
    };
    struct Call {
        double due;
        int madeIn;        // the frame in which it was made; it runs in a later one
        Component* owner;  // null for DestroyAfter
        Ref<SceneObject> object;
        std::function<void()> action;
    };

    void Tell(const std::function<void(Component&)>& hook);
    void Run(const std::vector<Entry>& entries, void (Component::*hook)());
    void AddCall(double seconds, Component* owner, SceneObject& object, std::function<void()> action);
    void Empty(const std::vector<Scene*>& scenes);

    const IClock& _clock;
    Routines _routines;

    std::vector<std::unique_ptr<Scene>> _scenes;
    std::vector<std::unique_ptr<Scene>> _closed;  // until the frame ends, since ended objects ask for their names
    std::vector<Scene*> _loaded;
    Scene _kept;
    Scene* _active = nullptr;

    uint64_t _lastAge = 0;
    std::vector<Entry> _frames, _lateFrames;  // oldest first
    bool _hasGaps = false;
    bool _hasQuit = false;
    std::vector<Component*> _starts;  // null entries are components that have ended
    std::vector<Call> _calls;         // in the order they were made
    double _nextCall = 0;             // no call is due before this time
};

}  // namespace engine
