#pragma once
#include "base/Object.h"
#include "base/fields.h"
#include <functional>
#include <vector>

namespace engine {

class Component;

/// An ordered list of what a button, a tween or a slider calls. What content has bound stands first; replacing and
/// clearing remove that too. Running goes over a copy, and a handler that fails is reported.
class Handlers {
public:
    /// Stops with the object's life.
    template <class T, class C>
    void Add(T* object, void (C::*method)()) {
        static_assert(sizeof method == 16);
        Handler handler{LifeOf(object), dynamic_cast<const void*>(object)};
        std::memcpy(handler.method, &method, sizeof method);
        handler.call = [object, method] { (object->*method)(); };
        Add(std::move(handler));
    }
    /// Any callable, as long as the owner lives.
    void Add(const base::Object* owner, std::function<void()> call);
    template <class T, class C>
    bool Remove(T* object, void (C::*method)()) {
        unsigned char bytes[16];
        std::memcpy(bytes, &method, sizeof bytes);
        return Remove(dynamic_cast<const void*>(object), bytes);
    }
    /// All of this owner.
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

    /// Puts what content has written in front: "#..:ShopView.OnConfirmClick" is an action of a component found from the
    /// one that holds the list. Resolved at each run, so that it also reaches what is made later. A view that has
    /// cleared the list before it was bound has cleared this too.
    void Bind(Component& holder, const std::vector<std::string>& calls);

private:
    struct Handler {
        Life life;
        const void* identity = nullptr;
        unsigned char method[16] = {};
        std::function<void()> call;

        bool Runs() const { return life.IsNone() || life.Lasts(); }
    };
    void Add(Handler handler);
    bool Remove(const void* identity, const unsigned char (&method)[16]);

    std::vector<Handler> _handlers;
    bool _isCleared = false;
};

}  // namespace engine
