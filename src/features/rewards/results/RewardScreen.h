#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

class BattleRewardWidget;
class ITooltipManager;
class Reward;

/// Turns rewards into widgets under one parent or in a row of slots, and disposes them again.
class RewardScreen {
public:
    static constexpr const char* MilestoneRewardCategory = "milestone";

    using Rewards = std::vector<Ptr<Reward>>;
    using Widgets = std::vector<Ref<BattleRewardWidget>>;

    RewardScreen(Ptr<ITooltipManager> tooltipManager, std::vector<Ref<engine::SceneObject>> slots);
    RewardScreen(Ptr<ITooltipManager> tooltipManager, Ref<engine::SceneObject> parent);
    virtual ~RewardScreen() = default;

    /// In place of those of the last call, and hidden until each one's Show. A reward beyond the slots is left out.
    virtual Widgets CreateRewardWidgets(const Rewards& rewards, int startingIndex, bool playSounds);
    /// Silent, with the tooltips of resources on this layer.
    Widgets CreateRewardWidgetsOnLayer(const Rewards& rewards, int startingIndex, std::string_view tooltipLayer);
    void DisposeRewards();
    void Destroy() { DisposeRewards(); }

protected:
    /// None beyond the slots.
    Ref<engine::SceneObject> ParentAt(size_t slot) const;
    /// A new widget, hidden.
    template <class T>
    T& Add(Ref<engine::SceneObject> parent);

    Ptr<ITooltipManager> tooltipManager;
    Widgets widgets;

private:
    Ref<engine::SceneObject> rewardTransform;
    std::vector<Ref<engine::SceneObject>> rewardsTransform;
};

/// Shows all gold of a battle as one reward, after the others.
class BattleRewardScreen final : public RewardScreen {
public:
    static constexpr const char* BOOSTER_CATEGORY = "booster";

    using RewardScreen::RewardScreen;

    Widgets CreateRewardWidgets(const Rewards& rewards, int startingIndex, bool playSounds) override;
};

}  // namespace Diza
