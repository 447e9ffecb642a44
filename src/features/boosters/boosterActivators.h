#pragma once
#include "engine/scene/Component.h"
#include "model/config/boosterTypes.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IBoosterService;

/// Requests a booster view from code.
class BoosterViewActivator final : public base::Object, public IBoosterActivatorComponent {
public:
    explicit BoosterViewActivator(BoosterViewType type, Ref<engine::SceneObject> parent = nullptr,
                                  std::string definition = {})
        : _type(type), _parent(std::move(parent)), _definition(std::move(definition)) {}

    Ref<engine::SceneObject> Parent() const override { return _parent; }
    BoosterViewType ViewType() const override { return _type; }
    std::string Definition() const override { return _definition; }
    void AdjustPositionWithoutPanel() override {}

private:
    BoosterViewType _type;
    Ref<engine::SceneObject> _parent;
    std::string _definition;
};

/// Shows a booster panel in a screen's layout for as long as this component exists.
class BoosterWidgetActivatorComponent final : public engine::Component, public IBoosterActivatorComponent {
public:
    Ref<engine::SceneObject> Parent() const override { return ParentTransform; }
    BoosterViewType ViewType() const override { return Type; }
    std::string Definition() const override { return {}; }
    void AdjustPositionWithoutPanel() override;

    void OnStarted() override;
    void OnDestroyed() override;

    BoosterViewType Type = BoosterViewType::Battle;
    Ref<engine::SceneObject> ParentTransform;
    float DisplacementXPos = 0;
    Ref<engine::SceneObject> DisplacementTarget;  // moves left if there is no panel; may be null

    FIELDS(Type, ParentTransform, DisplacementXPos, DisplacementTarget)

private:
    engine::Routine Displace();

    engine::Service<engine::SignalBus> _signals{this};
    engine::Service<IBoosterService> _boosters{this};
    bool _isEnabled = false;
};

}  // namespace Diza
