#include "ui/kit/SemaphoreManager.h"
#include "engine/Log.h"

namespace Diza {

bool SemaphoreManager::IsActive(int category, int64_t identifier) const {
    return std::ranges::count(_activeSemaphores, Semaphore{category, identifier}) > 0;
}

bool SemaphoreManager::RaiseSemaphore(int category, int64_t identifier) {
    if (IsActive(category, identifier)) {
        engine::Warn(nullptr,
                     "[SEMAPHORE MANAGER] Impossible to set semaphore: a semaphore with category {0} and identifier "
                     "{1} is already set.",
                     category, identifier);
        return false;
    }
    _activeSemaphores.push_back({category, identifier});
    SemaphoreActivatedEvent.Raise(category, identifier);
    return true;
}

void SemaphoreManager::SetActiveSemaphore(int category, int64_t identifier, bool active) {
    if (active)
        RaiseSemaphore(category, identifier);
    else
        ClearIfActive(category, identifier);
}

void SemaphoreManager::ClearIfActive(int category, int64_t identifier) {
    if (IsActive(category, identifier)) Release({category, identifier});
}

void SemaphoreManager::ClearIfActive(int category) {
    if (IsActive(category)) ClearSemaphore(category);
}

void SemaphoreManager::ClearSemaphore(int category, int64_t identifier) {
    if (IsActive(category, identifier)) return Release({category, identifier});
    engine::Warn(
        nullptr,
        "[SEMAPHORE MANAGER] Impossible to clear semaphore: a semaphores with category {0} and ID {1} is not present.",
        category, identifier);
}

void SemaphoreManager::ClearSemaphore(int category) {
    std::vector<Semaphore> raised(_activeSemaphores.rbegin(), _activeSemaphores.rend());
    std::erase_if(raised, [&](const Semaphore& semaphore) { return semaphore.Category != category; });
    if (raised.empty())
        engine::Warn(nullptr,
                     "[SEMAPHORE MANAGER] Impossible to clear semaphore category: a semaphores with category {0} are "
                     "not present.",
                     category);
    for (const Semaphore& semaphore : raised) ClearIfActive(category, semaphore.Identifier);
}

void SemaphoreManager::ClearAllSemaphores() {
    while (!_activeSemaphores.empty()) {
        const Semaphore first = _activeSemaphores.front();
        SemaphoreReleasedEvent.Raise(first.Category, first.Identifier);
        if (first.Identifier != 0 && !IsActive(first.Category)) SemaphoreReleasedEvent.Raise(first.Category, 0);
        std::erase(_activeSemaphores, first);
    }
}

void SemaphoreManager::Dispose() {
    _activeSemaphores.clear();
    _identifierCounter = 0;
    SemaphoreActivatedEvent.Clear();
    SemaphoreReleasedEvent.Clear();
}

void SemaphoreManager::Release(Semaphore semaphore) {
    SemaphoreReleasedEvent.Raise(semaphore.Category, semaphore.Identifier);
    std::erase(_activeSemaphores, semaphore);
}

}  // namespace Diza
