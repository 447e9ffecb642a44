#pragma once
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/scene/Builder.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/ScratchFolder.h"
#include <mutex>

/// A player for one test, whose frames the test steps. Unexpected errors in the log fail the test.
///
///     SteppedEngine engine;
///     auto& shop = engine.Add<ShopView>("Shop");
///     engine.Step(3);
class SteppedEngine {
public:
    explicit SteppedEngine(engine::PlayerSettings settings = {});
    ~SteppedEngine();
    SteppedEngine(const SteppedEngine&) = delete;

    static SteppedEngine& Current();

    void Step(int frames = 1, double seconds = 1.0 / 30);
    /// Steps until the condition holds. The test fails if this takes too many frames.
    void StepUntil(const std::function<bool()>& condition, int atMost = 1000);

    /// Adds a component to a new object.
    template <class T>
    T& Add(std::string name = "Object", engine::SceneObject* parent = nullptr) {
        return engine::SceneObject::Make(std::move(name), parent).AddComponent<T>();
    }
    /// Adds a scene that is built by code and can be loaded by this path.
    void AddScene(std::string path, engine::Scenes::Maker make);
    /// Loads a scene and steps until it is open.
    void Load(std::string_view scene, bool additive = false);

    /// Expects an error whose text contains this. The test fails if it isn't reported.
    void Expect(std::string text);
    /// The warnings and notices that were logged.
    std::vector<std::string> Notices() const;

    /// Records an event of the test. Tests use this list to check the order of events with a single comparison.
    static void Record(std::string what);
    /// Returns the recorded events, such as "created A, created B", and clears the list.
    std::string Recorded();

    engine::Player& Player() { return *_player; }

private:
    struct Reports;

    engine::ScratchFolder _data;
    std::shared_ptr<Reports> _reports;
    std::shared_ptr<engine::ILogWriter> _oldWriter;
    std::vector<std::string> _recorded;
    std::unique_ptr<engine::Player> _player;
};
