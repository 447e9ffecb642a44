#pragma once
#include "engine/scene/SceneObject.h"

namespace Diza {

class BattleRewardWidget;
class ITooltipManager;
class Reward;

/// Creates widgets for rewards, under one parent or in a row of slots, and disposes them.
class RewardScreen {
public:
    static constexpr const char* MilestoneRewardCategory = "milestone";

    using Rewards = std::vector<Ptr<Reward>>;
    using Widgets = std::vector<Ref<BattleRewardWidget>>;

    /// Adds what alliance quests have earned in a battle, unless the server has listed it already.
    static void AddQuestGold(Rewards& rewards, int gold);
    /// Leaves out features and shop items, which have no name here. The player sees what they unlock.
    static Rewards WorthShowing(Rewards rewards);

    RewardScreen(Ptr<ITooltipManager> tooltipManager, std::vector<Ref<engine::SceneObject>> slots);
    RewardScreen(Ptr<ITooltipManager> tooltipManager, Ref<engine::SceneObject> parent);
    virtual ~RewardScreen() = default;

    /// Replaces the widgets of the last call. Each new widget is hidden until its Show. Rewards without a slot are left
    /// out.
    virtual Widgets CreateRewardWidgets(const Rewards& rewards, int startingIndex, bool playSounds);
    /// Creates widgets without sounds. The tooltips of resources are shown on the given layer.
    Widgets CreateRewardWidgetsOnLayer(const Rewards& rewards, int startingIndex, std::string_view tooltipLayer);
    void DisposeRewards();
    void Destroy() { DisposeRewards(); }

protected:
    /// Returns the slot's object. For an index without a slot, returns the common parent, which may be null.
    Ref<engine::SceneObject> ParentAt(size_t slot) const;
    /// Creates a hidden widget.
    template <class T>
    T& Add(Ref<engine::SceneObject> parent);

    Ptr<ITooltipManager> tooltipManager;
    Widgets widgets;

private:
    Ref<engine::SceneObject> rewardTransform;
    std::vector<Ref<engine::SceneObject>> rewardsTransform;
};

/// Combines all gold of a battle into one reward, after the others.
class BattleRewardScreen final : public RewardScreen {
public:
    static constexpr const char* BOOSTER_CATEGORY = "booster";

    using RewardScreen::RewardScreen;

    Widgets CreateRewardWidgets(const Rewards& rewards, int startingIndex, bool playSounds) override;
};

}  // namespace Diza
