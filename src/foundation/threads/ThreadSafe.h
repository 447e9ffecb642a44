#pragma once
#include "base/DateTime.h"
#include "base/Event.h"
#include "engine/scene/Component.h"
#include <future>
#include <thread>

/// Passes work between threads. The game itself only uses the clock; the rest needs Tessan3D::Init first.
namespace Diza::ThreadSafe {

/// The device's own clock, without the server's correction. Any thread.
class Time {
public:
    static constexpr DateTime JANUARY_FIRST_1970 = DateTime::UnixStart;

    static DateTime Now();
    static DateTime UtcNow();
    /// Whole seconds since 1970; the fraction is dropped.
    static int EpochTime() { return EpochTime(UtcNow()); }
    static int EpochTime(DateTime date);
};

/// A queue that any thread can add actions to. They run in order on the main thread, once a frame.
class MainThreadComputationQueue final : public engine::Component {
public:
    static MainThreadComputationQueue* Shared();
    /// Any thread. After the queue has ended, actions are dropped.
    static void Enqueue(std::function<void()> action);

    void OnStarted() override;
    /// What is added meanwhile waits for the next frame. An action that fails is reported, the others run.
    void OnFrame() override;
    void OnDestroyed() override;
};

struct ConnectivityInfo {
    DateTime CreationUtcDateTime;
    bool HasConnectivity = false;
};

class Tessan3D {
public:
    struct Paths {
        static std::string PersistentDataPath();
        static std::string ApplicationDataPath();
    };
    struct Threads {
        /// The main thread's id; an empty id before Init.
        static std::thread::id MainThread();
        static bool OnMainThread();
    };
    struct Connectivity {
        static ConnectivityInfo Status();
        static void SetStatus(const ConnectivityInfo& status);
    };

    /// Call this once, on the main thread.
    static void Init();
    static void AttachMainThreadComputationQueue();
};

class ThreadExtensions {
public:
    static bool IsMainThread(std::thread::id thread);
};

class Scheduler {
public:
    /// Runs the work on a new thread. What it throws goes to DispatchException.
    static void StartOnWorkerThread(std::function<void()> work);
    static void StartOnMainThread(std::function<void()> work) { MainThreadComputationQueue::Enqueue(std::move(work)); }

    /// Runs the work on the main thread and waits for its result. Throws what the work throws, and also when the game
    /// ends first. It deadlocks on a thread that the main thread is waiting for.
    template <class F>
    static auto ExecuteOnMainThread(F work) -> std::invoke_result_t<F> {
        if (RunsHere()) return work();
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<F>()>>(std::move(work));
        auto result = task->get_future();
        MainThreadComputationQueue::Enqueue([task = std::move(task)] { (*task)(); });
        return Result(std::move(result));
    }

    /// Passes the exception to all listeners, or rethrows it when there is none.
    static void DispatchException(std::exception_ptr failure);
    /// Any thread may listen. Listeners are called on the thread that failed.
    [[nodiscard]] static Subscription
    ListenToAsyncComputationExceptions(std::function<void(const std::exception&)> listener);

private:
    static bool RunsHere();
    [[noreturn]] static void ThrowEnded();

    template <class R>
    static R Result(std::future<R> result) {
        try {
            return result.get();
        } catch (const std::future_error&) {
            ThrowEnded();
        }
    }
};

}  // namespace Diza::ThreadSafe

namespace Diza::Meta {

/// A module of the foundation kit and its version.
struct Module {
    std::string_view name;
    std::string_view version;
};

inline constexpr Module QRLMeta{"qrl", "1.2.3"};
inline constexpr Module Peltrin_Foundation{"Peltrin.Foundation", "0.0.62"};
inline constexpr Module Peltrin_Foundation_Collections{"Peltrin.Foundation.Collections", "0.0.62"};
inline constexpr Module Peltrin_Quirljson_Tessan3D{"Peltrin.Quirljson.Tessan3D", "1.2.5"};
inline constexpr Module Peltrin_ThreadSafe_Tessan3D{"Peltrin.ThreadSafe.Tessan3D", "1.3.5"};

}  // namespace Diza::Meta
