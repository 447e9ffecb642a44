#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

enum class RewardFeedbackTargetType {
    Consumable,
    Diamond,
    Gold,
    Dust,
    Item,
    Shard,
    Upgrade,
    ShopVoucher,
    Scrolls,
    Experience,
    FactionEnergy,
    ForgeMaterials
};

/// Knows the place on the screen to which each kind of reward flies.
class RewardFeedbackTargetService final : public base::Object {
public:
    void Add(RewardFeedbackTargetType type, engine::SceneObject& target) { _targets[type] = target; }
    void Remove(RewardFeedbackTargetType type) { _targets.erase(type); }

    /// Returns the fallback when there is no target of this type, or when it has been destroyed.
    Ref<engine::SceneObject> GetTargetOfType(RewardFeedbackTargetType type, Ref<engine::SceneObject> fallback) const {
        const auto found = _targets.find(type);
        return found != _targets.end() && found->second ? found->second : fallback;
    }

private:
    std::map<RewardFeedbackTargetType, Ref<engine::SceneObject>> _targets;
};

}  // namespace Diza
