#pragma once
#include "base/DateTime.h"
#include "base/Ref.h"
#include <atomic>
#include <exception>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>

namespace engine {
class IClock;
}

namespace Diza {

/// The localised texts. Asked on any thread.
class ILocalizedTexts {
public:
    virtual ~ILocalizedTexts() = default;
    /// The key itself when it has no text.
    virtual std::string GetLocalizedString(std::string_view key) = 0;
};

/// Sends single log lines to the game server.
class ILogTransport {
public:
    virtual ~ILogTransport() = default;
    virtual void SendMessageToPapertrail(const std::string& message, bool logResponse) = 0;
};

/// Records errors that don't stop the game.
class IExceptionRecorder {
public:
    virtual ~IExceptionRecorder() = default;
    virtual void RecordException(const std::string& name, const std::string& reason,
                                 const std::exception* exception = nullptr) = 0;
};

/// The enciphered store of who the player is on this device.
class IIdentityStore {
public:
    virtual ~IIdentityStore() = default;
    virtual bool HasKey(std::string_view key) = 0;
    virtual void DeleteKey(std::string_view key) = 0;
};

/// Where the lines of DebugLog go. The build decides; until it has, they go to the engine's log.
enum class LogRoute { Engine, CoreLogger, RemoteLogger };

/// Holds the services that the foundation needs from the game above it, and the state of its static classes such as
/// DebugLog and DizaTime. The game has one; a test makes its own, which is the current one until it is destroyed.
class Foundation {
public:
    /// Without a clock it uses the Player's, and without a Player the device's.
    explicit Foundation(const engine::IClock* clock = nullptr);
    ~Foundation();
    Foundation(const Foundation&) = delete;
    Foundation& operator=(const Foundation&) = delete;

    static Foundation& Current();

    // Set at start-up; null until then.

    Ref<ILocalizedTexts> texts;
    Ref<ILogTransport> logTransport;
    Ref<IExceptionRecorder> exceptionRecorder;
    Ref<IIdentityStore> identities;
    std::function<std::string()> countryCode;  // of the device's locale: "US"

    // State that the static classes read all the time, without a lock.

    std::atomic<int64_t> serverClientTimeOffset = 0;  // ticks: device minus server
    std::atomic<LogRoute> logRoute = LogRoute::Engine;
    std::atomic<int> loggingVerbosity = 0;

    /// Further state of a static class, made at first use. Any thread.
    template <class T>
    T& Part() {
        const std::lock_guard guard(_lock);
        std::shared_ptr<void>& part = _parts[typeid(T)];
        if (!part) part = std::make_shared<T>();
        return *static_cast<T*>(part.get());
    }

    /// The device's clock, without the server's correction.
    DateTime DeviceUtc() const;
    DateTime DeviceLocal() const;
    /// Monotonic seconds, for stopwatches.
    double RealTime() const;

    static bool IsMainThread();
    /// Runs the action on the main thread: at once when called there, else early in the next frame. From another thread
    /// it is dropped when there is no Player.
    static void OnMainThread(std::function<void()> action);

private:
    const engine::IClock* Clock() const;

    const engine::IClock* _clock;
    Foundation* _before;
    std::mutex _lock;
    std::unordered_map<std::type_index, std::shared_ptr<void>> _parts;
};

}  // namespace Diza
