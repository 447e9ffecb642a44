#pragma once
#include "base/Ptr.h"
#include "battle/logic/BattleObjects.h"
#include <cstring>

namespace BattleLogic {

/// The plain core of every EventHandler: an ordered list that stays as it is while somebody runs over it.
class HandlerList {
public:
    struct Entry {
        void* object = nullptr;          // what the call gets
        const void* identity = nullptr;  // the whole object, for removal
        BattleObject* bound = nullptr;   // the same object, when the battle's own
        unsigned char operation[16] = {};
        void (*call)(const Entry&, void* subject) = nullptr;
        Life life;  // none: not tracked
        std::shared_ptr<void> keep;
    };
    using Entries = std::vector<Entry>;

    void Add(Entry entry);
    /// The first one bound to this object and operation.
    bool Remove(const void* identity, const unsigned char (&operation)[16]);
    int Count() const { return _entries ? static_cast<int>(_entries->size()) : 0; }
    void Trigger(void* subject) const;
    std::shared_ptr<const Entries> Now() const { return _entries; }

private:
    Entries& Own();

    std::shared_ptr<Entries> _entries;
};

/// An ordered list of handlers. A handler is an object together with one of its operations; the same one may stand in
/// the list twice. A trigger runs over the list as it stood, so handlers may add and remove handlers.
template <class T>
class EventHandler {
public:
    EventHandler() = default;
    EventHandler(const EventHandler&) = delete;
    EventHandler& operator=(const EventHandler&) = delete;

    /// The object is not kept alive. An operation may leave out the subject.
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
    /// Any callable; it stays for good.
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

    /// Removes the first equal handler; false when there is none.
    template <class O, class C, class... P>
    bool RemoveAction(O* object, void (C::*operation)(P...)) {
        const HandlerList::Entry entry = Bind(object, operation);
        return _handlers.Remove(entry.identity, entry.operation);
    }

    int ActionsCount() const { return _handlers.Count(); }
    void Trigger(T& subject) const { _handlers.Trigger(&subject); }

    /// The objects of this class that handlers are bound to, in list order, kept alive where the list does so.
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
        static_assert(sizeof operation == 16);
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
        std::memcpy(entry.operation, &operation, 16);
        entry.call = [](const HandlerList::Entry& self, [[maybe_unused]] void* subject) {
            void (C::*stored)(P...);
            std::memcpy(&stored, self.operation, 16);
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
