/*
 * Separates the end of an object's life from its deletion: the shared pointer's deleter only ends
 * the life and queues the object, and FreeEnded deletes it later.
 */
#include "base/Object.h"
#include <mutex>
#include <vector>

namespace base {
namespace {

struct Ended {
    std::mutex lock;
    std::vector<Object*> objects;
};

// Never destroyed, because the last objects end while the program's static variables are being destroyed.
Ended& EndedObjects() {
    static auto* const ended = new Ended;
    return *ended;
}

}  // namespace

std::shared_ptr<Object> Share(Object* made) {
    std::shared_ptr<Object> shared(made, &FreeLater);
    made->_self = shared;
    made->Created();
    return shared;
}

void FreeLater(Object* object) noexcept {
    object->EndLife();
    auto& ended = EndedObjects();
    const std::lock_guard guard(ended.lock);
    ended.objects.push_back(object);
}

void FreeEnded() {
    auto& ended = EndedObjects();
    std::vector<Object*> now;
    for (;;) {
        {
            const std::lock_guard guard(ended.lock);
            if (ended.objects.empty()) return;
            // Taking the whole batch lets the lock go before the deletes, because a destructor may
            // drop the last Ptr to another object and so call FreeLater again.
            now.swap(ended.objects);
        }
        for (Object* object : now) delete object;
        now.clear();
    }
}

}  // namespace base
