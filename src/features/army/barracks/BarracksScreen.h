#pragma once
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"
#include "features/forge/paragon/IUltraProgressionMediator.h"
#include "features/shop/pages/PageScreen.h"
#include "meta/features/IFeatureController.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/observers.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

/// The barracks: the player looks at one regiment, promotes it, and goes on to its equipment, abilities and potions.
class BarracksScreen final : public PageScreen<BarracksScreenView>,
                             public IUIStateHandler<Ptr<IRegimentPresenter>>,
                             public IUIStateHandler<AnimationInformation>,
                             public IUIStateHandler<UnitRecoveryEvent>,
                             public IUIStateHandler<ItemEquippedEvent>,
                             public IUIStateHandler<UnitUnlockedEvent>,
                             public IRegimentPromotionObserver {
public:
    BarracksScreen(IViewPresenter& presenter, IPopupFactory& popups, IFeatureController& features,
                   IUltraProgressionMediator& paragon)
        : _viewPresenter(presenter), _popupFactory(popups), _featureController(features), _paragon(paragon) {}

    void OnEntry() override { Init(RegimentToShow()); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override { Init(regiment); }
    void OnEntryWithArguments(AnimationInformation) override { OnEntry(); }
    void OnEntryWithArguments(UnitRecoveryEvent) override { OnEntry(); }
    void OnEntryWithArguments(ItemEquippedEvent event) override { Init(event.regiment); }
    void OnEntryWithArguments(UnitUnlockedEvent event) override { Init(event.unlockedRegiment); }
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) override;

private:
    Ptr<IRegimentPresenter> RegimentToShow() const;
    void CreateViewIfNull();
    void Init(const Ptr<IRegimentPresenter>& regiment);
    void LoadRegiment(const Ptr<IRegimentPresenter>& regiment);
    void HandleOnClicked(RegimentPortraitWidget& portrait);
    void OnPromoteRegimentClicked();
    void OnConsumablePopupClosed(bool didRegimentChange);

    IViewPresenter& _viewPresenter;
    IPopupFactory& _popupFactory;
    IFeatureController& _featureController;
    IUltraProgressionMediator& _paragon;
    Ptr<IRegimentPresenter> _currentRegiment;
};

}  // namespace Diza
