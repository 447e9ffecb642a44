#pragma once
#include "engine/ui/UILabel.h"
#include "ui/presenters/stats/IRarityPresenter.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IConsumablePresenter;
class IFeatureController;
class IItemPresenter;
class IRegimentPresenter;
class IResourcePresenter;
class IUltraProgressionMediator;
class IUpgradePresenter;
class ItemTooltipWidget;
class RewardPreviewTooltipWidget;
class RewardTooltipWidget;
enum class FeatureType;

/// The tooltip of a regiment in the results of a battle.
class RegimentTooltipWidget final : public UIWidget<RegimentTooltipWidget> {
public:
    Ref<engine::UILabel> Title, Subtitle, CurrentRank, NextRank, NextRankXp, RankUp, MaxXp1, MaxXp2;
    Ref<engine::SceneObject> NextRankGroup, RankUpGroup, MaxXpGroup;

    FIELDS_OF(DizaUIWidget, Title, Subtitle, CurrentRank, NextRank, NextRankXp, RankUp, MaxXp1, MaxXp2, NextRankGroup,
              RankUpGroup, MaxXpGroup)

    engine::Service<IFeatureController> features{this};
    engine::Service<IUltraProgressionMediator> paragon{this};
};

// Each of these functions fills a tooltip with the texts of one kind of content.
void ResourceRewardTooltipDisplay(const IResourcePresenter& resource, RewardTooltipWidget& tooltip,
                                  const std::string& category);
void ResourceRewardPreviewTooltipDisplay(const IResourcePresenter& resource, RewardPreviewTooltipWidget& tooltip,
                                         const std::string& category);
void ConsumableTooltipDisplay(const IConsumablePresenter& consumable, RewardTooltipWidget& tooltip,
                              const std::string& category);
void FeatureRewardTooltipDisplay(FeatureType feature, RewardTooltipWidget& tooltip);
void UpgradeRewardTooltipDisplay(const IUpgradePresenter& upgrade, RewardTooltipWidget& tooltip,
                                 const std::string& category);
void ItemRewardTooltipDisplay(Ptr<IItemPresenter> item, ItemTooltipWidget& tooltip, const std::string& category);
void ItemOrUpgradePreviewTooltipDisplay(RewardPreviewTooltipWidget& tooltip, RarityPresenters itemRarities,
                                        const RarityPresenters& upgradeRarities, const std::string& category);
void Special3StarTooltipDisplay(RewardPreviewTooltipWidget& tooltip);
void RegimentRankTooltipDisplay(const IRegimentPresenter& regiment, bool isRankUp, RegimentTooltipWidget& tooltip);

}  // namespace Diza
