#pragma once
#include "engine/Log.h"
#include "engine/Player.h"
#include "engine/scene/Builder.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/ScratchFolder.h"
#include <mutex>

/// A player for one test, its frames stepped by hand. Errors that the test did not expect fail it.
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
    /// Steps until the condition holds; the test fails when it never does.
    void StepUntil(const std::function<bool()>& condition, int atMost = 1000);

    /// A component on a new object.
    template <class T>
    T& Add(std::string name = "Object", engine::SceneObject* parent = nullptr) {
        return engine::SceneObject::Make(std::move(name), parent).AddComponent<T>();
    }
    /// A scene that is made from code and can be loaded under this path.
    void AddScene(std::string path, engine::Scenes::Maker make);
    /// Loads it and steps until it is there.
    void Load(std::string_view scene, bool additive = false);

    /// An error whose text holds this will be reported; if not, the test fails.
    void Expect(std::string text);
    /// Warnings and notices, for tests that ask for them.
    std::vector<std::string> Notices() const;

    /// One list for all that happens in a test: what should come in some order is recorded here and compared at once.
    static void Record(std::string what);
    /// "created A, created B"; the list is empty afterwards.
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
