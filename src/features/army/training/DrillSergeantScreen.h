#pragma once
#include "features/army/training/DrillSergeantScreenView.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"
#include "features/forge/paragon/IUltraProgressionMediator.h"
#include "features/shop/pages/PageScreen.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

/// The training ground: the player puts cards into a regiment's sets, and claims the bonus of each completed set.
class DrillSergeantScreen final : public PageScreen<DrillSergeantScreenView>,
                                  public IUIStateHandler<AnimationInformation>,
                                  public IUIStateHandler<Ptr<IRegimentPresenter>>,
                                  public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IUpgradePresenter>> {
public:
    DrillSergeantScreen(IViewPresenter& presenter, IPopupFactory& popups, IPurchaseService& purchases,
                        RegimentUpgradesController& upgrades, IUltraProgressionMediator& paragon)
        : _presenter(presenter), _popups(popups), _purchases(purchases), _upgrades(upgrades), _paragon(paragon) {}

    void OnEntry() override { Show(ChooseRegiment()); }
    void OnEntryWithArguments(AnimationInformation) override { OnEntry(); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override { Show(regiment); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IUpgradePresenter>) override { Show(regiment); }
    void OnExit(bool isReentry) override;

private:
    using Set = Ptr<IRegimentUpgradeSetPresenter>;
    using SetItem = Ptr<IRegimentUpgradeSetItemPresenter>;

    Ptr<IRegimentPresenter> ChooseRegiment() const;
    void Show(const Ptr<IRegimentPresenter>& regiment);
    void HandleOnClicked(RegimentPortraitWidget& portrait);
    /// Shows the selected regiment as it is now, and flashes the statistics that have changed since last time.
    void Refresh();
    void ShowSets();
    void OnUpgradeSelected(const Set& set, const SetItem& item);
    void OnFinishUpgradeSet(const Set& set);

    IViewPresenter& _presenter;
    IPopupFactory& _popups;
    IPurchaseService& _purchases;
    RegimentUpgradesController& _upgrades;
    IUltraProgressionMediator& _paragon;
    Ptr<IRegimentPresenter> _regiment;
    Ptr<IStatsPresenter> _regimentStatsBeforeUpgradeApplied;
};

}  // namespace Diza
