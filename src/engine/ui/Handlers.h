#pragma once
#include "base/AnyMethod.h"
#include "base/Object.h"
#include "base/fields.h"
#include <functional>
#include <vector>

namespace engine {

class Component;

/// The ordered callbacks of a button, a tween or a slider. Those that content has bound come first, and replacing or
/// clearing the list removes them too. Running works on a copy of the list; a handler that throws is reported.
class Handlers {
public:
    /// Adds a method, which is called as long as its object lives.
    template <class T, class C>
    void Add(T* object, void (C::*method)()) {
        Add(Handler{LifeOf(object), dynamic_cast<const void*>(object), AnyMethod(method),
                    [object, method] { (object->*method)(); }});
    }
    /// Adds any callable, which is called as long as the owner lives.
    void Add(const base::Object* owner, std::function<void()> call);
    template <class T, class C>
    bool Remove(T* object, void (C::*method)()) {
        return Remove(dynamic_cast<const void*>(object), AnyMethod(method));
    }
    /// Removes all handlers of this owner.
    void RemoveAll(const base::Object* owner);
    void Clear();
    template <class T, class C>
    void Replace(T* object, void (C::*method)()) {
        Clear();
        Add(object, method);
    }
    void Replace(const base::Object* owner, std::function<void()> call) {
        Clear();
        Add(owner, std::move(call));
    }
    size_t Count() const;

    void Run(const base::Object* context = nullptr) const;

    /// Puts the handlers that content names in front. "#..:ShopView.OnConfirmClick" is an action of a component, found
    /// relative to `holder`. It is resolved at each run, so its target may be made later. Nothing is bound if the list
    /// was cleared before.
    void Bind(Component& holder, const std::vector<std::string>& calls);

private:
    struct Handler {
        Life life;
        const void* identity = nullptr;
        AnyMethod method;
        std::function<void()> call;

        bool Runs() const { return life.IsNone() || life.Lasts(); }
    };
    void Add(Handler handler);
    bool Remove(const void* identity, AnyMethod method);

    std::vector<Handler> _handlers;
    bool _isCleared = false;
};

}  // namespace engine
