/*
 * Carries work and results between threads through one State that the Foundation holds. Enqueue
 * puts actions into its inbox, and the queue component takes them out on the main thread in
 * OnFrame. Tessan3D::Init records the paths and the main thread's id, then attaches that
 * component. Exceptions of worker threads go another way: to listeners, under a lock of their own.
 */
#include "foundation/threads/ThreadSafe.h"

#include "base/numbers.h"
#include "engine/Errors.h"
#include "engine/Workers.h"
#include "engine/storage/Folders.h"
#include "foundation/Foundation.h"

namespace Diza::ThreadSafe {

namespace {

/// What the classes here share.
struct State {
    // Guards every field here except the listeners. It isn't recursive, so a thread must not hold
    // two Locked objects at once.
    std::mutex lock;

    std::vector<std::function<void()>> inbox;
    bool hasEnded = false;  // the queue is gone: nobody will run what comes now
    Ref<MainThreadComputationQueue> shared;
    Ref<MainThreadComputationQueue> dispatcher;

    std::thread::id mainThread;
    std::string persistentDataPath;
    std::string applicationDataPath;
    ConnectivityInfo connectivity;

    std::recursive_mutex listenersLock;  // a listener may add another one
    Event<const std::exception&> listeners;
};

State& Current() { return Foundation::Current().Part<State>(); }

/// The state for one statement or block, in which nobody else changes it.
class Locked {
public:
    State* operator->() { return &_state; }

private:
    // Must stay above the guard: members are set up in this order, and the guard locks a mutex
    // inside the state.
    State& _state = Current();
    std::lock_guard<std::mutex> _guard{_state.lock};
};

}  // namespace

// Time

DateTime Time::Now() { return Foundation::Current().DeviceLocal(); }

// Asked for directly: the local hour that comes twice in autumn can't be converted back.
DateTime Time::UtcNow() { return Foundation::Current().DeviceUtc(); }

int Time::EpochTime(DateTime date) { return Truncate(date.Unix()); }

// MainThreadComputationQueue

MainThreadComputationQueue* MainThreadComputationQueue::Shared() { return Locked()->shared.Get(); }

void MainThreadComputationQueue::Enqueue(std::function<void()> action) {
    Locked state;
    // A dropped action is destroyed without running. For ExecuteOnMainThread that breaks the
    // promise, so its caller gets the error of ThrowEnded and doesn't wait forever.
    if (!state->hasEnded) state->inbox.push_back(std::move(action));
}

void MainThreadComputationQueue::OnStarted() { Locked()->shared = this; }

void MainThreadComputationQueue::OnFrame() {
    std::vector<std::function<void()>> batch;
    // The lock is held for the swap only, so an action can call Enqueue itself without a deadlock.
    Locked()->inbox.swap(batch);
    for (const auto& action : batch) engine::Errors::Try(this, action);
}

void MainThreadComputationQueue::OnDestroyed() {
    // Declared before the lock and so destroyed after its release; the destructors of the actions
    // may then use the state themselves.
    std::vector<std::function<void()>> dropped;  // whoever waits for one of them is released as it goes
    Locked state;
    state->hasEnded = true;
    state->inbox.swap(dropped);
}

// Tessan3D

std::string Tessan3D::Paths::PersistentDataPath() { return Locked()->persistentDataPath; }

std::string Tessan3D::Paths::ApplicationDataPath() { return Locked()->applicationDataPath; }

std::thread::id Tessan3D::Threads::MainThread() { return Locked()->mainThread; }

bool Tessan3D::Threads::OnMainThread() { return ThreadExtensions::IsMainThread(std::this_thread::get_id()); }

ConnectivityInfo Tessan3D::Connectivity::Status() { return Locked()->connectivity; }

void Tessan3D::Connectivity::SetStatus(const ConnectivityInfo& status) { Locked()->connectivity = status; }

void Tessan3D::Init() {
    if (Threads::MainThread() != std::thread::id()) return;
    {
        // The block ends before the call below, which takes the same lock.
        Locked state;
        state->persistentDataPath = engine::Folders::Persistent();
        state->applicationDataPath = state->persistentDataPath + "/files";
        state->mainThread = std::this_thread::get_id();
    }
    AttachMainThreadComputationQueue();
}

void Tessan3D::AttachMainThreadComputationQueue() {
    if (Locked()->dispatcher) return;
    auto& object = engine::SceneObject::Make("MainThreadComputationQueue");
    object.KeepAcrossScenes();
    auto& queue = object.AddComponent<MainThreadComputationQueue>();
    // Locked only now and not while the component is made, because its OnStarted takes this lock
    // too.
    Locked state;
    state->dispatcher = queue;
    state->hasEnded = false;
}

bool ThreadExtensions::IsMainThread(std::thread::id thread) {
    // Without the first test, an empty id would match the empty main thread id that stands before
    // Init.
    return thread != std::thread::id() && thread == Tessan3D::Threads::MainThread();
}

// Scheduler

void Scheduler::StartOnWorkerThread(std::function<void()> work) {
    engine::Workers::Current().Start([work = std::move(work)](const std::stop_token&) {
        try {
            work();
        } catch (...) {
            // With no listener DispatchException rethrows, and an exception that left the thread
            // would end the program. This still runs inside the catch block, so current_exception
            // finds the failure.
            engine::Errors::Try(nullptr, [] { DispatchException(std::current_exception()); });
        }
    });
}

void Scheduler::DispatchException(std::exception_ptr failure) {
    State& state = Current();
    // Held while the listeners run, so threads that fail at the same time take turns.
    const std::lock_guard guard(state.listenersLock);
    if (state.listeners.Count() == 0) std::rethrow_exception(failure);
    try {
        // Thrown again to get a typed reference for the listeners. Anything not derived from
        // std::exception passes through to the caller, even when there are listeners.
        std::rethrow_exception(failure);
    } catch (const std::exception& exception) {
        state.listeners.Raise(exception);
    }
}

Subscription Scheduler::ListenToAsyncComputationExceptions(std::function<void(const std::exception&)> listener) {
    State& state = Current();
    const std::lock_guard guard(state.listenersLock);
    return state.listeners.Listen(std::move(listener));
}

// Before Init nobody is known as the main thread; but that one can't wait for itself.
bool Scheduler::RunsHere() { return Tessan3D::Threads::OnMainThread() || Foundation::IsMainThread(); }

void Scheduler::ThrowEnded() { throw GameError("the main thread ended before it did this work"); }

}  // namespace Diza::ThreadSafe
