/*
 * Holds the scenes of the player and drives their components through each frame: pending starts,
 * frame hooks and delayed calls. Enter adds a component to the lists of its hooks, and Leave takes
 * it out when End destroys it. Hooks may create and destroy objects at any point, so the loops
 * here work on indexes or copies, and ended components leave null entries behind. Sweep later
 * closes these gaps and frees ended objects and closed scenes, so it must not run inside such a
 * loop.
 */
#include "engine/scene/World.h"
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include "engine/scene/Builder.h"

namespace engine {
namespace {

World* current = nullptr;

/// While a scene ends, hooks may make new objects, which are destroyed in another round. This limits the rounds.
constexpr int Rounds = 8;

/// Ended objects. They are freed after all ended components, since these may ask for their object's name and parents
/// until the very end. The list is never destroyed, because templates outlast the world.
std::vector<SceneObject*>& EndedObjects() {
    static auto* const objects = new std::vector<SceneObject*>;
    return *objects;
}

}  // namespace

World::World(const IClock& clock) : _clock(clock), _routines(clock) {
    // The kept scene must be in the list first, because OpenScene inserts before the last entry.
    _loaded.push_back(&_kept);
    current = this;
    _active = &OpenScene("");
}

World::~World() {
    // Hooks and End still call Current while the objects are destroyed, so the pointer is cleared
    // last.
    Quit();
    Sweep();
    current = nullptr;
}

World& World::Current() {
    if (!current) throw GameError("there is no player");
    return *current;
}

World* World::Find() { return current; }

// Scenes

Scene& World::OpenScene(std::string_view path) {
    Scene& scene = *_scenes.emplace_back(std::make_unique<Scene>());
    scene._path = path;
    // "levels/one" gives "one". Without a slash, rfind returns npos, and adding 1 wraps to 0, so
    // the whole path is the name.
    scene._name = path.substr(path.rfind('/') + 1);
    _loaded.insert(_loaded.end() - 1, &scene);
    return scene;
}

void World::CloseScene(Scene& scene) {
    Empty({&scene});
    // Keeps an active scene at all times: the oldest one left or, if only the kept scene remains,
    // a new empty one.
    if (_active == &scene) _active = _loaded.size() > 1 ? _loaded.front() : &OpenScene("");
}

Scene& World::ReplaceScenes(std::string_view path) {
    // Leaves out the last entry, the kept scene. Empty gets a copy, since it erases from the list
    // itself.
    Empty(std::vector(_loaded.begin(), _loaded.end() - 1));
    _active = &OpenScene(path);
    return *_active;
}

void World::Empty(const std::vector<Scene*>& scenes) {
    // Hooks may make new objects while their scene ends, so this takes several rounds. In the last one the scene counts
    // as ended, and no more objects can be made in it.
    for (int round = 0; round <= Rounds; ++round)
        for (Scene* scene : scenes) {
            scene->_isEnded = round == Rounds;
            // Destroying changes the list of roots, hence the copy. A hook may have moved one of
            // the copied roots to another scene or under a parent, and such a root is spared.
            for (SceneObject* root : std::vector(scene->_roots))
                if (root->Scene() == scene && !root->Parent()) root->Destroy();
        }
    for (Scene* scene : scenes) {
        // The kept scene is a member and not owned by the list of scenes, so it stays loaded.
        if (scene == &_kept) continue;
        std::erase(_loaded, scene);
        const auto owner = std::ranges::find(_scenes, scene, &std::unique_ptr<Scene>::get);
        _closed.push_back(std::move(*owner));
        _scenes.erase(owner);
    }
}

// The parts of a frame

void World::RunStarts() {
    for (size_t i = 0; i < _starts.size(); ++i) {  // by index, because OnStarted may add components
        Component* component = _starts[i];
        if (!component) continue;
        component->_awaitsStart = false;
        if (!component->_isAwake) continue;  // OnStarted follows when it is enabled again
        // Set before the hook, so a component whose OnStarted throws still gets its frame hooks
        // and isn't started twice.
        component->_isStarted = true;
        Errors::Try(component, [&] { component->OnStarted(); });
    }
    _starts.clear();
}

void World::Run(const std::vector<Entry>& entries, void (Component::*hook)()) {
    // The count is taken first, so components that enter during the loop wait for the next run.
    // Access is by index because their entries may reallocate the list.
    for (size_t i = 0, count = entries.size(); i < count; ++i) {
        Component* component = entries[i].component;
        if (component && component->_isAwake && component->_isStarted)
            Errors::Try(component, [&] { (component->*hook)(); });
    }
}

void World::RunFrames() { Run(_frames, &Component::OnFrame); }

void World::RunLateFrames() { Run(_lateFrames, &Component::OnLateFrame); }

void World::RunCalls() {
    if (_calls.empty() || LatestDue(_clock) < _nextCall) return;
    const int frame = _clock.FrameCount();
    const double now = LatestDue(_clock);
    // Due calls move to a list of their own, because their actions may add calls or make Leave
    // erase some.
    std::vector<Call> due;
    _nextCall = INFINITY;
    for (Call& call : _calls)
        if (call.due <= now && call.madeIn < frame)
            due.push_back(std::move(call));
        else
            _nextCall = std::min(_nextCall, call.due);
    // Moving a call leaves its numbers intact, so the same condition finds the ones that were
    // taken.
    std::erase_if(_calls, [&](const Call& call) { return call.due <= now && call.madeIn < frame; });
    // Calls due at 2, 1.5 and 2 run as 1.5, then both 2s in the order they were made.
    std::ranges::stable_sort(due, {}, &Call::due);
    for (Call& call : due) {
        if (!call.owner) {
            if (call.object) call.object->Destroy();
        } else if (call.object && !call.owner->_isEnding) {
            Errors::Try(call.owner, call.action);
        }
    }
}

void World::Sweep() {
    _routines.Sweep();
    for (SceneObject* object : EndedObjects()) delete object;
    EndedObjects().clear();
    // Closed scenes go after the ended objects, which may still refer to them.
    _closed.clear();
    if (!_hasGaps) return;
    _hasGaps = false;
    const auto isGap = [](const Entry& entry) { return !entry.component; };
    std::erase_if(_frames, isGap);
    std::erase_if(_lateFrames, isGap);
}

void World::TellPaused(bool paused) {
    Tell([paused](Component& component) { component.OnPaused(paused); });
}

void World::Quit() {
    // The destructor calls this again, and then nothing is left to do.
    if (std::exchange(_hasQuit, true)) return;
    Tell([](Component& component) { component.OnQuit(); });

    std::vector<SceneObject*> carriers = ObjectsWithContainers();
    const auto carries = [&](const SceneObject& object) {
        return std::ranges::any_of(carriers, [&](const SceneObject* carrier) { return carrier->IsInside(object); });
    };
    const auto destroyOthers = [&](auto& self, SceneObject& object) -> void {
        // An object with a container somewhere inside is spared for now, and its children are
        // judged one by one. So the users of services end before the containers that provide them.
        if (!carries(object)) return object.Destroy();
        for (SceneObject* child : std::vector(object.Children())) self(self, *child);
    };
    for (Scene* scene : std::vector(_loaded))
        for (SceneObject* root : std::vector(scene->_roots)) destroyOthers(destroyOthers, *root);
    for (SceneObject* carrier : carriers) carrier->Destroy();
    Empty(std::vector(_loaded));
    _active = &_kept;  // the scene of kept objects has ended, so nothing can be made any more
}

void World::Tell(const std::function<void(Component&)>& hook) {
    // Collects all components before the first hook runs, since hooks may change the hierarchy.
    // Those that end meanwhile are skipped below.
    std::vector<Component*> all;
    VisitActive([&](const SceneObject& object) {
        all.insert(all.end(), object.Components().begin(), object.Components().end());
        return true;
    });
    for (Component* component : all)
        if (component->_isReady && !component->_isEnding) Errors::Try(component, [&] { hook(*component); });
}

// Components

void World::Enter(Component& component) {
    // Ages only grow, so appending keeps the lists sorted for the binary search in Leave. The
    // first age is 1; 0 means that the component never entered.
    component._age = ++_lastAge;
    if (component._class->Hooks() & FrameHook) _frames.push_back({component._age, &component});
    if (component._class->Hooks() & LateFrameHook) _lateFrames.push_back({component._age, &component});
}

void World::Leave(Component& component) {
    const auto leave = [&](std::vector<Entry>& entries) {
        // If the component isn't in this list, the search may stop at a younger one, so the entry
        // is compared as well.
        const auto place = std::ranges::lower_bound(entries, component._age, {}, &Entry::age);
        if (place != entries.end() && place->component == &component) {
            // The entry is cleared rather than erased, because Run may be walking this list.
            place->component = nullptr;
            _hasGaps = true;
        }
    };
    leave(_frames);
    leave(_lateFrames);
    if (component._awaitsStart) std::ranges::replace(_starts, &component, nullptr);
    component.StopAllRoutines();
    if (component._hasCalls) {
        std::vector<Call> dropped;  // destroying a call may change the list, so this happens after the loop
        for (Call& call : _calls)
            if (call.owner == &component) dropped.push_back(std::move(call));
        std::erase_if(_calls, [&](const Call& call) { return call.owner == &component; });
    }
}

void World::AwaitStart(Component& component) {
    component._awaitsStart = true;
    _starts.push_back(&component);
}

// The order matters: all are marked as ending before any hook runs, so each hook sees the final
// state of the others. Containers end after OnDestroyed, which may still use their services, and
// lives end after that.
void World::End(const std::vector<SceneObject*>& objects, const std::vector<Component*>& components) {
    for (SceneObject* object : objects) {
        object->_isEnding = true;
        object->_isActiveInHierarchy = false;
    }
    for (Component* component : components) component->_isEnding = true;
    for (Component* component : components)
        if (component->_age) Current().Leave(*component);

    for (Component* component : components) component->Refresh();
    for (Component* component : components)
        if (component->_isCreated) Errors::Try(component, [&] { component->OnDestroyed(); });
    EndContainers(components);

    for (Component* component : components) component->EndLife();
    for (SceneObject* object : objects) object->EndLife();
    for (Component* component : components) FreeLater(component);
    EndedObjects().insert(EndedObjects().end(), objects.begin(), objects.end());
}

void World::CallAfter(double seconds, Component& owner, std::function<void()> action) {
    // Tells Leave that it has to search the calls for this owner.
    owner._hasCalls = true;
    AddCall(seconds, &owner, owner.Object(), std::move(action));
}

void World::DestroyAfter(double seconds, SceneObject& object) { AddCall(seconds, nullptr, object, nullptr); }

void World::AddCall(double seconds, Component* owner, SceneObject& object, std::function<void()> action) {
    // A negative delay counts as 0: at time 10, a delay of -1 is due at 10, but still runs in a
    // later frame.
    const double due = _clock.Time() + std::max(0.0, seconds);
    // With no calls pending, the old value means nothing and may lie in the past, so it is
    // replaced instead of compared.
    _nextCall = _calls.empty() ? due : std::min(_nextCall, due);
    _calls.push_back({due, _clock.FrameCount(), owner, &object, std::move(action)});
}

}  // namespace engine
