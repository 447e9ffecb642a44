#pragma once
#include "base/Event.h"
#include "engine/container/lifecycle.h"

namespace Diza {

/// Knows which actions are still running, so that their buttons stay disabled. A semaphore is a category and an
/// identifier; identifier 0 stands for the whole category.
class SemaphoreManager final : public base::Object, public engine::IDisposable {
public:
    struct Semaphore {
        int Category = 0;
        int64_t Identifier = 0;

        bool operator==(const Semaphore&) const = default;
    };

    /// Raised with category and identifier after a semaphore is raised.
    Event<int, int64_t> SemaphoreActivatedEvent;
    /// Raised with category and identifier before a semaphore is discarded.
    Event<int, int64_t> SemaphoreReleasedEvent;

    bool IsActive(int category, int64_t identifier = 0) const;
    /// Returns false when the semaphore was raised already.
    bool RaiseSemaphore(int category, int64_t identifier = 0);
    void SetActiveSemaphore(int category, int64_t identifier, bool active);
    void ClearIfActive(int category, int64_t identifier);
    /// Clears the whole category if its semaphore with identifier 0 is raised.
    void ClearIfActive(int category);
    void ClearSemaphore(int category, int64_t identifier);
    /// Discards every semaphore of the category, the last raised first.
    void ClearSemaphore(int category);
    void ClearAllSemaphores();

    /// Returns a new identifier at each call.
    int64_t GetIdentifier() { return ++_identifierCounter; }

    void Dispose() override;

private:
    void Release(Semaphore semaphore);

    std::vector<Semaphore> _activeSemaphores;  // in the order in which they were raised
    int _identifierCounter = 0;
};

}  // namespace Diza
