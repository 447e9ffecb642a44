#pragma once

#include "foundation/Pair.h"
#include "ui/kit/BaseView.h"
#include "ui/kit/viewContracts.h"
#include "ui/tooltips/managers/BattleBriefingTooltipManager.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IBattleBriefingFactionPresenter;
class IItemPresenter;
class IResourcePresenter;
class ITooltipPool;
class IUpgradePresenter;

/// Explains the kind of a battle.
class BattleBriefingFactionTooltip final : public DisposableView, public IBaseView<std::string> {
public:
    void Show(const IBattleBriefingFactionPresenter& faction);
    void SetDataContext(std::string battleType) override;

    Ref<engine::UILabel> titleLabel, descriptionLabel;

    FIELDS_OF(DisposableView, titleLabel, descriptionLabel)
};

/// Explains an item or a training card that a shire's liberation brings.
class BattleBriefingLiberationTooltip final : public DizaUIWidget {
public:
    void SetTexts(std::string title, std::string subtitle, std::string description);

    Ref<engine::UILabel> titleLabel, subtitleLabel, descriptionLabel;

    FIELDS_OF(DizaUIWidget, titleLabel, subtitleLabel, descriptionLabel)
};

/// The tooltips of the rewards for a crushing victory and for loot.
class BattleBriefingBonusRewardsTooltipManager final : public BattleBriefingTooltipManager {
public:
    explicit BattleBriefingBonusRewardsTooltipManager(Ptr<ITooltipPool> pool)
        : BattleBriefingTooltipManager(std::move(pool)) {}

    using BattleBriefingTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition, std::string category) override;
};

/// The tooltips of the rewards for liberating a shire.
class BattleBriefingLiberationRewardTooltipManager final : public BattleBriefingTooltipManager {
public:
    explicit BattleBriefingLiberationRewardTooltipManager(Ptr<ITooltipPool> pool)
        : BattleBriefingTooltipManager(std::move(pool)) {}

    using BattleBriefingTooltipManager::CreateTooltipIfNecessary;
    void CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition, std::string category) override;
    void CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition, std::string category) override;
};

}  // namespace Diza
