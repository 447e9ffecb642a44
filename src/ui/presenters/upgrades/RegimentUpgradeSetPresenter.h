#pragma once
#include "base/Ref.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"

namespace Diza {

class IPresenterSource;
struct StatefulRegimentUpgradeSet;
struct StatefulRegimentUpgradeSetItem;

class RegimentUpgradeSetItemPresenter final : public base::Object, public IRegimentUpgradeSetItemPresenter {
public:
    RegimentUpgradeSetItemPresenter(Ptr<StatefulRegimentUpgradeSetItem> item, IPresenterSource& source);

    std::string Id() const override;
    std::string UpgradeSetId() const override;
    std::string UpgradeSetItemId() const override;
    UpgradeSetItemState State() const override;
    Ptr<IUpgradePresenter> Upgrade() const override;
    bool CanBeApplied() const override { return IsOpenForHeldCard() && IsAffordable(); }
    bool CanBeAppliedWithAmount(int amount) const override;
    bool IsAffordable() const override;
    bool CanBeAppliedIgnoringCosts() const override;

private:
    bool IsOpenForHeldCard() const;

    Ptr<StatefulRegimentUpgradeSetItem> _upgradeSetItem;
    Ref<IPresenterSource> _source;
};

class RegimentUpgradeSetPresenter final : public base::Object, public IRegimentUpgradeSetPresenter {
public:
    RegimentUpgradeSetPresenter(Ptr<StatefulRegimentUpgradeSet> upgradeSet, IPresenterSource& source);

    std::string Id() const override;
    UpgradeSetState State() const override;
    std::string StateIconName() const override;
    std::string Name() const override;
    int RequiredLevel() const override;
    std::string LocalizedRequiredLevelText() const override;
    UpgradePresenters CompletionBonus() const override;
    std::vector<Ptr<IRegimentUpgradeSetItemPresenter>> Upgrades() const override;
    bool HasAvailableUpgrades() const override;
    bool HasAvailableUpgradesFromAmount(int amount) const override;
    bool HasUpgradeRunning() const override;
    bool IsClaimable() const override;
    int SortId() const override;

    bool Presents(const Ptr<StatefulRegimentUpgradeSet>& upgradeSet) const { return _upgradeSet == upgradeSet; }

private:
    Ptr<StatefulRegimentUpgradeSet> _upgradeSet;
    Ref<IPresenterSource> _source;
};

}  // namespace Diza
