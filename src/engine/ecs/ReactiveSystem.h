#pragma once
#include "engine/ecs/Repository.h"

namespace engine::ecs {

/// A system that runs once a frame. The owner decides on the order.
class ISystem {
public:
    virtual ~ISystem() = default;
    virtual void Execute() = 0;
};

/// The event that wakes a reactive system. Replacing a component counts as adding it.
enum class EventType { Added = 0 };

/// The type of component that wakes a system: Matches<DragGestureComponent>().
using Matcher = TypeKey;
template <class T>
constexpr Matcher Matches() {
    return KeyOf<T>();
}

/// The work of a reactive system. It runs only if a component of its type was added.
class IReactiveSubSystem {
public:
    virtual ~IReactiveSubSystem() = default;
    virtual Matcher GetTriggeringMatcher() const = 0;
    virtual EventType GetEventType() const { return EventType::Added; }
    /// The entities may have lost the component in the meantime.
    virtual void Execute(const std::vector<Ptr<Entity>>& entities) = 0;
};

/// Collects the entities whose component was added since its last run. So later systems see a change in the same frame,
/// and the system that made it sees it in the next one.
class ReactiveSystem final : public base::Object, public ISystem {
public:
    ReactiveSystem(AnyRepository& repository, Ptr<IReactiveSubSystem> system);

    void Execute() override;

    const Ptr<IReactiveSubSystem>& SubSystem() const { return _system; }

private:
    void Collect(const Ptr<Entity>& entity);

    Ptr<IReactiveSubSystem> _system;
    Matcher _kind;
    std::vector<Ptr<Entity>> _collected;  // without duplicates
};

}  // namespace engine::ecs
