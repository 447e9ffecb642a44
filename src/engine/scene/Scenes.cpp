/*
 * Loads, unloads and finds scenes for the game, while the World holds the state they share. Load
 * asks the sources for a Maker, then Build opens a scene in the World and lets the Maker fill it
 * through a Builder. The asynchronous calls post such work to the player and return an operation
 * that later tells how it went.
 */
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/scene/Builder.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class SceneOperation final : public AsyncOperation {
public:
    bool IsDone() const override { return _isDone; }
    bool Failed() const override { return !_error.empty(); }
    std::string ErrorText() const override { return _error; }

    /// Runs the work early in the next frame, when none of the game's code is on the call stack.
    static Ptr<AsyncOperation> Start(std::function<void()> work) {
        const auto operation = Make<SceneOperation>();
        // The lambda holds the operation too, so it lives until the work has run, even if the
        // caller drops it.
        Player::Current().Post([operation, work = std::move(work)] {
            try {
                work();
            } catch (const std::exception& error) {
                operation->_error = error.what();
                Errors::Report(error);
            }
            operation->_isDone = true;
        });
        return operation;
    }

private:
    bool _isDone = false;
    std::string _error;
};

/// Finds a scene by path or by name. It never returns the scene of kept objects.
Scene* FindByPath(std::string_view path) {
    // A path wins over a name: "b" finds the scene with the path "b" before "a/b", whose name is
    // also "b".
    for (Scene* scene : Scenes::Loaded())
        if (scene->Path() == path && scene != &World::Current().KeptScene()) return scene;
    return Scenes::FindLoaded(path);
}

// Unless additive, the old scenes are gone before the Maker runs. If it throws, they don't come
// back: the half-built scene is closed, and the next source may try.
void Build(const Scenes::Maker& make, const std::string& path, bool additive) {
    World& world = World::Current();
    Scene& scene = additive ? world.OpenScene(path) : world.ReplaceScenes(path);
    try {
        Builder builder(&scene);
        make(builder);
        builder.Finish();
    } catch (...) {
        world.CloseScene(scene);
        throw;
    }
}

}  // namespace

std::string_view Scenes::WithoutExtension(std::string_view path) {
    constexpr std::string_view extension = ".tessan";
    if (path.ends_with(extension)) path.remove_suffix(extension.size());
    return path;
}

void Scenes::Load(std::string_view path, bool additive) {
    const std::vector<Source> sources = World::Current().sceneSources;  // a copy, because a scene may add others
    const std::string name(WithoutExtension(path));
    std::exception_ptr fault;
    for (auto source = sources.rbegin(); source != sources.rend(); ++source) {
        try {
            const Maker make = (*source)(name);
            if (!make) continue;
            Build(make, name, additive);
            // Say A, B and C were added in this order. If C throws, B returns an empty Maker and A
            // builds the scene, the load succeeds and C's error is only reported.
            if (fault) Errors::Try(nullptr, [&] { std::rethrow_exception(fault); });  // reports it
            return;
        } catch (...) {
            if (!fault) fault = std::current_exception();
        }
    }
    if (fault) std::rethrow_exception(fault);
    throw GameError("there is no scene " + name);
}

Ptr<AsyncOperation> Scenes::LoadAsync(std::string_view path, bool additive) {
    // The caller's view may be gone when the work runs, so the path is copied.
    return SceneOperation::Start([path = std::string(path), additive] { Load(path, additive); });
}

Ptr<AsyncOperation> Scenes::UnloadAsync(std::string_view path) {
    return SceneOperation::Start([path = std::string(WithoutExtension(path))] {
        // Looked up only now, so the scene must be loaded when the work runs, not when it is
        // requested.
        Scene* scene = FindByPath(path);
        if (!scene) throw GameError("no scene " + path + " is loaded");
        World::Current().CloseScene(*scene);
    });
}

Scene& Scenes::Active() { return World::Current().ActiveScene(); }

bool Scenes::SetActive(std::string_view name) {
    Scene* scene = FindByPath(WithoutExtension(name));
    if (scene) World::Current().SetActiveScene(*scene);
    return scene != nullptr;
}

Scene* Scenes::FindLoaded(std::string_view name) {
    name = WithoutExtension(name);
    // If several scenes share the name, the oldest is found.
    for (Scene* scene : Loaded())
        if (scene->Name() == name && scene != &World::Current().KeptScene()) return scene;
    return nullptr;
}

const std::vector<Scene*>& Scenes::Loaded() { return World::Current().LoadedScenes(); }

Color Scenes::AmbientLight() { return World::Current().ambientLight; }

void Scenes::SetAmbientLight(const Color& color) { World::Current().ambientLight = color; }

void Scenes::AddSource(Source source) { World::Current().sceneSources.push_back(std::move(source)); }

}  // namespace engine
