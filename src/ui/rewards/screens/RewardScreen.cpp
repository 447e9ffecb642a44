#include "ui/rewards/screens/RewardScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/drawing/Layers.h"
#include "foundation/ParsedReward.h"
#include "frame/naming/MetaGameConstants.h"
#include "meta/rewards/Reward.h"
#include "ui/presenters/rewards/MultipleRewardResourcesPresenter.h"
#include "ui/rewards/screens/FactionMilestoneBattleReward.h"
#include "ui/rewards/widgets/BattleRewardWidget.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

bool IsMilestone(const Ptr<Reward>& reward) { return reward->Category() == RewardScreen::MilestoneRewardCategory; }

}  // namespace

RewardScreen::RewardScreen(Ptr<ITooltipManager> manager, std::vector<Ref<engine::SceneObject>> slots)
    : tooltipManager(std::move(manager)), rewardsTransform(std::move(slots)) {}

RewardScreen::RewardScreen(Ptr<ITooltipManager> manager, Ref<engine::SceneObject> parent)
    : tooltipManager(std::move(manager)), rewardTransform(parent) {}

void RewardScreen::AddQuestGold(Rewards& rewards, int gold) {
    constexpr const char* QuestCategory = "alliancequest";
    const auto isOfQuest = [](const Ptr<Reward>& reward) { return reward->Category() == QuestCategory; };
    if (gold > 0 && std::ranges::none_of(rewards, isOfQuest))
        rewards.insert(std::ranges::find_if(rewards, IsMilestone),
                       Make<NonApplicableReward>(ParsedReward{"gold", "resource", gold, QuestCategory}));
}

RewardScreen::Rewards RewardScreen::WorthShowing(Rewards rewards) {
    std::erase_if(rewards, [](const Ptr<Reward>& reward) {
        const RewardType type = reward->RewardType();
        return type == RewardType::None || type == RewardType::ShopItem || type == RewardType::Feature;
    });
    return rewards;
}

RewardScreen::Widgets RewardScreen::CreateRewardWidgets(const Rewards& rewards, int startingIndex, bool playSounds) {
    DisposeRewards();
    const size_t firstMilestone = std::ranges::find_if(rewards, IsMilestone) - rewards.begin();
    for (size_t i = 0; i < rewards.size(); ++i) {
        const auto parent = ParentAt(startingIndex + i);
        if (!parent) continue;
        if (i != firstMilestone) {
            Add<BattleRewardWidget>(parent).ShowReward(tooltipManager, rewards[i], playSounds);
            continue;
        }
        auto& heading = Add<FactionMilestoneBattleReward>(parent);
        heading.ConfigureMilestoneRewardCount(static_cast<int>(std::ranges::count_if(rewards, IsMilestone)));
        heading.ShowReward(tooltipManager, rewards[i], playSounds);
    }
    return widgets;
}

RewardScreen::Widgets RewardScreen::CreateRewardWidgetsOnLayer(const Rewards& rewards, int startingIndex,
                                                               std::string_view tooltipLayer) {
    for (const auto& widget : CreateRewardWidgets(rewards, startingIndex, false))
        widget->SetTooltipLayerForResource(engine::Layers::Index(tooltipLayer));
    return widgets;
}

void RewardScreen::DisposeRewards() { DisposeAll(widgets); }

Ref<engine::SceneObject> RewardScreen::ParentAt(size_t slot) const {
    return slot < rewardsTransform.size() ? rewardsTransform[slot] : rewardTransform;
}

template <class T>
T& RewardScreen::Add(Ref<engine::SceneObject> parent) {
    const Ref<T> widget = UiUtils::ResourcesManager().GetInstance<T>(parent, Vec3());
    widget->Hide();
    widgets.emplace_back(widget);
    return *widget;
}

RewardScreen::Widgets BattleRewardScreen::CreateRewardWidgets(const Rewards& rewards, int startingIndex,
                                                              bool playSounds) {
    DisposeRewards();
    Rewards gold;  // in reverse order
    size_t slot = startingIndex;
    for (const Ptr<Reward>& reward : rewards) {
        if (reward->Id() == NamingConventions::MetaGameConstants::SOFT_CURRENCY)
            gold.insert(gold.begin(), reward);
        else if (const auto parent = ParentAt(slot++))
            Add<BattleRewardWidget>(parent).ShowReward(tooltipManager, reward, playSounds);
    }
    const auto parent = ParentAt(slot);
    if (gold.empty() || !parent) return widgets;

    auto& widget = Add<BattleRewardWidget>(parent);
    if (gold.size() == 1)
        widget.ShowReward(tooltipManager, gold[0], playSounds);
    else
        widget.ShowReward(Make<MultipleRewardResourcesPresenter>(gold), tooltipManager, "stars");
    widget.ShowBoosterFx(
        std::ranges::any_of(gold, [](const auto& part) { return part->Category() == BOOSTER_CATEGORY; }));
    return widgets;
}

}  // namespace Diza
