#include "engine/ecs/ReactiveSystem.h"

namespace engine::ecs {

void* AnyRepository::Need(size_t place, const std::type_info& kind) const {
    if (void* found = Find(place)) return found;
    throw GameError("there is no " + ReadableName(kind.name()));
}

void AnyRepository::FailTwice(const std::type_info& kind) {
    throw GameError("there is a " + ReadableName(kind.name()) + " already, and only one may be there");
}

void AnyRepository::Add(size_t place, TypeKey kind, std::shared_ptr<void> component) {
    const Ptr<Entity> entity = _places[place] = Make<Entity>(kind, std::move(component));
    added.Raise(entity);
}

void AnyRepository::Remove(size_t place) {
    if (const Ptr<Entity> entity = std::exchange(_places[place], nullptr)) entity->_isThere = false;
}

void AnyRepository::DestroyAll() {
    for (size_t place = 0; place < _places.size(); ++place) Remove(place);
}

ReactiveSystem::ReactiveSystem(AnyRepository& repository, Ptr<IReactiveSubSystem> system)
    : _system(std::move(system)), _kind(_system->GetTriggeringMatcher()) {
    repository.added.Add(this, &ReactiveSystem::Collect);
}

void ReactiveSystem::Collect(const Ptr<Entity>& entity) {
    if (entity->Kind() == _kind && std::ranges::find(_collected, entity) == _collected.end())
        _collected.push_back(entity);
}

void ReactiveSystem::Execute() {
    if (_collected.empty()) return;
    const std::vector<Ptr<Entity>> entities = std::exchange(_collected, {});
    _system->Execute(entities);
}

}  // namespace engine::ecs
