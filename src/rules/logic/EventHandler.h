#pragma once
#include "base/AnyMethod.h"
#include "base/Ptr.h"
#include "rules/logic/BattleObjects.h"

namespace BattleLogic {

/// The untyped core of EventHandler: an ordered list that can be changed while a trigger iterates over it.
class HandlerList {
public:
    struct Entry {
        void* object = nullptr;          // passed to the call
        const void* identity = nullptr;  // the address of the complete object, by which the handler is removed
        BattleObject* bound = nullptr;   // the object, if it is a BattleObject
        AnyMethod operation;
        void (*call)(const Entry&, void* subject) = nullptr;
        Life life;  // empty if the object isn't tracked
        std::shared_ptr<void> keep;
    };
    using Entries = std::vector<Entry>;

    void Add(Entry entry);
    /// Removes the first handler with this object and operation.
    bool Remove(const void* identity, AnyMethod operation);
    int Count() const { return _entries ? static_cast<int>(_entries->size()) : 0; }
    void Trigger(void* subject) const;
    std::shared_ptr<const Entries> Now() const { return _entries; }

private:
    Entries& Own();

    std::shared_ptr<Entries> _entries;
};

/// An ordered list of handlers. A handler is an object with one of its member functions, and may be in the list several
/// times. A trigger uses the list as it was when it started, so handlers may add and remove handlers.
template <class T>
class EventHandler {
public:
    EventHandler() = default;
    EventHandler(const EventHandler&) = delete;
    EventHandler& operator=(const EventHandler&) = delete;

    /// Doesn't keep the object alive. The operation may omit the subject parameter.
    template <class O, class C, class... P>
    void AddAction(O* object, void (C::*operation)(P...)) {
        _handlers.Add(Bind(object, operation));
    }
    /// The list keeps the object alive until the handler is removed.
    template <class O, class C, class... P>
    void AddAction(const Ptr<O>& object, void (C::*operation)(P...)) {
        HandlerList::Entry entry = Bind(object.Get(), operation);
        entry.keep = object.Shared();
        _handlers.Add(std::move(entry));
    }
    /// Adds any callable, which can't be removed again.
    void AddAction(std::function<void(T&)> action) {
        HandlerList::Entry entry;
        auto kept = std::make_shared<std::function<void(T&)>>(std::move(action));
        entry.object = kept.get();
        entry.identity = kept.get();
        entry.keep = std::move(kept);
        entry.call = [](const HandlerList::Entry& self, void* subject) {
            (*static_cast<std::function<void(T&)>*>(self.object))(*static_cast<T*>(subject));
        };
        _handlers.Add(std::move(entry));
    }

    /// Removes the first equal handler. Returns false if there is none.
    template <class O, class C, class... P>
    bool RemoveAction(O* object, void (C::*operation)(P...)) {
        const HandlerList::Entry entry = Bind(object, operation);
        return _handlers.Remove(entry.identity, entry.operation);
    }

    int ActionsCount() const { return _handlers.Count(); }
    void Trigger(T& subject) const { _handlers.Trigger(&subject); }

    /// Returns the handlers' objects of this class, in list order. The result keeps an object alive if the list does.
    template <class U>
    std::vector<Ptr<U>> BoundObjects() const {
        std::vector<Ptr<U>> found;
        if (const auto now = _handlers.Now())
            for (const HandlerList::Entry& entry : *now)
                if (U* object = dynamic_cast<U*>(entry.bound))
                    found.push_back(Ptr<U>(std::shared_ptr<U>(entry.keep, object)));
        return found;
    }

private:
    template <class O, class C, class... P>
    static HandlerList::Entry Bind(O* object, void (C::*operation)(P...)) {
        static_assert(sizeof...(P) == 0 || std::is_same_v<void(P...), void(T&)>, "takes the subject, or nothing");
        HandlerList::Entry entry;
        C* called = object;
        entry.object = called;
        if constexpr (std::is_polymorphic_v<O>)
            entry.identity = dynamic_cast<const void*>(object);
        else
            entry.identity = object;
        if constexpr (std::is_base_of_v<BattleObject, O>)
            entry.bound = object;
        else if (const Object* tracked = ObjectOf(object))
            entry.life = tracked->ObjectLife();
        entry.operation = AnyMethod(operation);
        entry.call = [](const HandlerList::Entry& self, [[maybe_unused]] void* subject) {
            const auto stored = self.operation.template As<void (C::*)(P...)>();
            if constexpr (sizeof...(P) == 0)
                (static_cast<C*>(self.object)->*stored)();
            else
                (static_cast<C*>(self.object)->*stored)(*static_cast<T*>(subject));
        };
        return entry;
    }

    HandlerList _handlers;
};

}  // namespace BattleLogic
