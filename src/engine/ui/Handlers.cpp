#include "engine/ui/Handlers.h"
#include "engine/Errors.h"
#include "engine/Log.h"
#include "engine/scene/references.h"

namespace engine {

void Handlers::Add(Handler handler) {
    std::erase_if(_handlers, [](const Handler& one) { return !one.Runs(); });
    _handlers.push_back(std::move(handler));
}

void Handlers::Add(const base::Object* owner, std::function<void()> call) {
    Handler handler;
    if (owner) {
        handler.life = owner->ObjectLife();
        handler.identity = dynamic_cast<const void*>(owner);
    }
    handler.call = std::move(call);
    Add(std::move(handler));
}

bool Handlers::Remove(const void* identity, AnyMethod method) {
    const auto last = std::find_if(_handlers.rbegin(), _handlers.rend(), [&](const Handler& one) {
        return one.identity == identity && one.method == method;
    });
    if (last == _handlers.rend()) return false;
    _handlers.erase(std::next(last).base());
    return true;
}

void Handlers::RemoveAll(const base::Object* owner) {
    const void* identity = dynamic_cast<const void*>(owner);
    std::erase_if(_handlers, [&](const Handler& one) { return one.identity == identity; });
}

void Handlers::Clear() {
    _handlers.clear();
    _isCleared = true;
}

size_t Handlers::Count() const { return static_cast<size_t>(std::ranges::count_if(_handlers, &Handler::Runs)); }

void Handlers::Run(const base::Object* context) const {
    if (_handlers.empty()) return;
    const auto* reported = dynamic_cast<const Object*>(context);
    const std::vector<Handler> now = _handlers;  // a copy, because a handler may destroy the list
    for (const Handler& handler : now)
        if (handler.Runs()) Errors::Try(reported, handler.call);
}

void Handlers::Bind(Component& holder, const std::vector<std::string>& calls) {
    if (_isCleared) return;
    std::vector<Handler> bound;
    for (const std::string& call : calls) {
        Handler& handler = bound.emplace_back();
        handler.life = holder.ObjectLife();
        handler.identity = dynamic_cast<const void*>(&holder);
        handler.call = [&holder, call] {
            const FoundAction action = FindAction(holder.Object(), call);
            if (!action)
                Warn(&holder, "{0} calls {1}, and nothing is there", holder.Object().Path(), call);
            else if (!action.Call())
                Warn(&holder, "{0} wants a value, and {1} has none", call, holder.Object().Path());
        };
    }
    _handlers.insert(_handlers.begin(), std::move_iterator(bound.begin()), std::move_iterator(bound.end()));
}

}  // namespace engine
