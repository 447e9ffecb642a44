#pragma once
#include "engine/ecs/Repository.h"

namespace engine::ecs {

/// Runs once a frame, in the order of whoever holds the systems.
class ISystem {
public:
    virtual ~ISystem() = default;
    virtual void Execute() = 0;
};

/// What a reactive system waits for. Replacing counts as adding.
enum class EventType { Added = 0 };

/// Which kind of component wakes a system: Matches<DragGestureComponent>().
using Matcher = TypeKey;
template <class T>
constexpr Matcher Matches() {
    return KeyOf<T>();
}

/// The work of a system that runs only when a component of its kind was added.
class IReactiveSubSystem {
public:
    virtual ~IReactiveSubSystem() = default;
    virtual Matcher GetTriggeringMatcher() const = 0;
    virtual EventType GetEventType() const { return EventType::Added; }
    /// The component may have gone in the meantime.
    virtual void Execute(const std::vector<Ptr<Entity>>& entities) = 0;
};

/// Collects the entities whose component was added since its last turn. So a change is seen by later systems in the
/// same frame, and by its maker in the next one.
class ReactiveSystem final : public base::Object, public ISystem {
public:
    ReactiveSystem(AnyRepository& repository, Ptr<IReactiveSubSystem> system);

    void Execute() override;

    const Ptr<IReactiveSubSystem>& SubSystem() const { return _system; }

private:
    void Collect(const Ptr<Entity>& entity);

    Ptr<IReactiveSubSystem> _system;
    Matcher _kind;
    std::vector<Ptr<Entity>> _collected;  // each once
};

}  // namespace engine::ecs
