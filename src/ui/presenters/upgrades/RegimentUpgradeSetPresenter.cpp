#include "ui/presenters/upgrades/RegimentUpgradeSetPresenter.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/StringUtils.h"
#include "frame/lookups.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "model/upgrades/StatefulRegimentUpgradeSet.h"
#include "ui/presenters/IPresenterSource.h"

namespace Diza {

RegimentUpgradeSetItemPresenter::RegimentUpgradeSetItemPresenter(Ptr<StatefulRegimentUpgradeSetItem> item,
                                                                 IPresenterSource& source)
    : _upgradeSetItem(std::move(item)), _source(source) {}

std::string RegimentUpgradeSetItemPresenter::Id() const { return _upgradeSetItem->Id; }

std::string RegimentUpgradeSetItemPresenter::UpgradeSetId() const { return _upgradeSetItem->UpgradeSetId; }

std::string RegimentUpgradeSetItemPresenter::UpgradeSetItemId() const { return _upgradeSetItem->UpgradeSetItemId; }

UpgradeSetItemState RegimentUpgradeSetItemPresenter::State() const { return _upgradeSetItem->State; }

Ptr<IUpgradePresenter> RegimentUpgradeSetItemPresenter::Upgrade() const {
    return _source->GetUpgrade(_upgradeSetItem->UpgradeId);
}

bool RegimentUpgradeSetItemPresenter::IsOpenForHeldCard() const {
    return State() == UpgradeSetItemState::Open && Upgrade()->Amount() > 0;
}

bool RegimentUpgradeSetItemPresenter::CanBeAppliedWithAmount(int amount) const {
    return IsOpenForHeldCard() && Upgrade()->UseCosts().at(0)->Amount() <= static_cast<float>(amount);
}

bool RegimentUpgradeSetItemPresenter::IsAffordable() const { return _source->CanAfford(Upgrade()->UseCosts(), false); }

bool RegimentUpgradeSetItemPresenter::CanBeAppliedIgnoringCosts() const {
    return State() == UpgradeSetItemState::Open && _source->HasUpgradeOfPlayer(_upgradeSetItem->UpgradeId);
}

RegimentUpgradeSetPresenter::RegimentUpgradeSetPresenter(Ptr<StatefulRegimentUpgradeSet> upgradeSet,
                                                         IPresenterSource& source)
    : _upgradeSet(std::move(upgradeSet)), _source(source) {}

std::string RegimentUpgradeSetPresenter::Id() const { return _upgradeSet->Id; }

UpgradeSetState RegimentUpgradeSetPresenter::State() const { return _upgradeSet->State; }

std::string RegimentUpgradeSetPresenter::StateIconName() const {
    return NamingConventions::Assets::UpgradeSetStateIconName(State());
}

std::string RegimentUpgradeSetPresenter::Name() const { return NamingConventions::Localization::UpgradeSetName(Id()); }

int RegimentUpgradeSetPresenter::RequiredLevel() const { return _upgradeSet->RequiredLevel; }

int RegimentUpgradeSetPresenter::SortId() const { return _upgradeSet->SortId; }

std::string RegimentUpgradeSetPresenter::LocalizedRequiredLevelText() const {
    return StringUtils::SafeFormat("{0} {1} {2}", StringUtils::GetLocalizedString("TrainingCardSet_Requires"),
                                   StringUtils::GetLocalizedString("Unit_Rank"), RequiredLevel());
}

UpgradePresenters RegimentUpgradeSetPresenter::CompletionBonus() const {
    UpgradePresenters cards;
    for (const std::string& id : _upgradeSet->CompletionBonus) cards.push_back(_source->GetUpgrade(id));
    return cards;
}

std::vector<Ptr<IRegimentUpgradeSetItemPresenter>> RegimentUpgradeSetPresenter::Upgrades() const {
    auto items = _upgradeSet->Upgrades;
    StableSort(items, [](const auto& a, const auto& b) { return ToLower(a->UpgradeId) < ToLower(b->UpgradeId); });
    std::vector<Ptr<IRegimentUpgradeSetItemPresenter>> presenters;
    for (const auto& item : items) presenters.push_back(Make<RegimentUpgradeSetItemPresenter>(item, *_source));
    return presenters;
}

// Badges call these for every set of every regiment, so they don't use the sorted list.

bool RegimentUpgradeSetPresenter::HasAvailableUpgrades() const {
    return std::ranges::any_of(_upgradeSet->Upgrades, [this](const auto& item) {
        return RegimentUpgradeSetItemPresenter(item, *_source).CanBeApplied();
    });
}

bool RegimentUpgradeSetPresenter::HasAvailableUpgradesFromAmount(int amount) const {
    return std::ranges::any_of(_upgradeSet->Upgrades, [&](const auto& item) {
        return RegimentUpgradeSetItemPresenter(item, *_source).CanBeAppliedWithAmount(amount);
    });
}

bool RegimentUpgradeSetPresenter::HasUpgradeRunning() const {
    return AnyOf(_upgradeSet->Upgrades, [](const auto& item) { return item.State == UpgradeSetItemState::Running; });
}

bool RegimentUpgradeSetPresenter::IsClaimable() const {
    return State() == UpgradeSetState::Open &&
           !AnyOf(_upgradeSet->Upgrades, [](const auto& item) { return item.State != UpgradeSetItemState::Finished; });
}

}  // namespace Diza
