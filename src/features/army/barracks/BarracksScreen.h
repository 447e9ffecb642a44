#pragma once
#include "engine/animation/Tween.h"
#include "engine/scene/Routine.h"
#include "features/army/abilities/RegimentAbilitiesScreen.h"
#include "features/army/barracks/BarracksScreenView.h"
#include "features/army/figure/Regiment3dWidget.h"
#include "features/army/stats/RegimentStatsScreen.h"
#include "frame/Callback.h"
#include "meta/presenters/observers.h"
#include "model/items/Slot.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

class BarracksSettings;
class IAbilityPresenter;
class IAutoFitTooltipManager;
class ICrashlyticsService;
class IFactionService;
class IFeatureController;
class IItemPresenter;
class IPopupFactory;
class IRegimentItemsScreen;
class IRegimentPresenter;
class IRegimentUpgradeSetItemPresenter;
class ISlotPresenter;
class ITrackLoadingTimeService;
class ITutorialService;
class IUIExecutor;
class IUltraProgressionMediator;
class IViewPresenter;
class MasterAssetSettings;
class RegimentPortraitWidget;
class ShopController;
struct ControllersReloadedSignal;
struct RegimentRecoveryFinishedSignal;

/// The screen of one regiment, which the player can promote here. It leads to the regiment's equipment, abilities and
/// potions. The screen stays entered, with its regiment, while one of its sub-screens is open.
class BarracksScreen final : public TransitioningScreen,
                             public IUIStateHandler<Ptr<IRegimentPresenter>>,
                             public IUIStateHandler<AnimationInformation>,
                             public IUIStateHandler<UnitRecoveryEvent>,
                             public IUIStateHandler<ItemEquippedEvent>,
                             public IUIStateHandler<UnitUnlockedEvent>,
                             public IRegimentUpgradeObserver,
                             public IRegimentPurchaseObserver,
                             public IRegimentPromotionObserver {
public:
    BarracksScreen(IUIExecutor& executor, IViewPresenter& viewPresenter, IPopupFactory& popupFactory,
                   IRegimentItemsScreen& items, IFeatureController& featureController, IFactionService& factionService,
                   IUltraProgressionMediator& ultraProgressionMediator, ITutorialService& tutorialService,
                   ShopController& shop, ITrackLoadingTimeService& loadingTimes, ICrashlyticsService& crashlytics,
                   engine::SignalBus& signals, Ptr<IAutoFitTooltipManager> tooltipManager,
                   const MasterAssetSettings& settings);

    engine::Routine OnPreEntry() override;
    void OnEntry() override { OnEntryWithArguments(AnimationInformation{}); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override;
    void OnEntryWithArguments(AnimationInformation info) override;
    void OnEntryWithArguments(UnitRecoveryEvent) override { Cheer(); }
    void OnEntryWithArguments(ItemEquippedEvent event) override;
    void OnEntryWithArguments(UnitUnlockedEvent event) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override { RefreshRegimentStats(); }
    void OnRegimentPurchase(const std::string& regimentId) override;
    void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) override;

private:
    Ref<engine::Tween> transitionInTween() const override { return _view ? _view->BuildUpTween : nullptr; }
    Ref<engine::Tween> transitionOutTween() const override { return _view ? _view->BuildDownTween : nullptr; }
    void OnTransitionInAnimFinished() override;
    void OnTransitionOutFinished() override;

    // Showing a regiment
    void CreateViewIfNull();
    void ConnectView();
    Ptr<IRegimentPresenter> RegimentToShow();
    void Init(Ptr<IRegimentPresenter> regiment, bool show);
    void LoadRegiments(const RegimentPresenters& regiments);
    void LoadRegiment(Ptr<IRegimentPresenter> regiment);
    void FollowWhereabouts();
    void LoadAbilities(const IRegimentPresenter& regiment);
    void SetCurrentRegiment(Ptr<IRegimentPresenter> regiment);
    void RefreshRegimentStats();
    void ReloadScreenContent();
    bool CanReload() const;
    void OnControllersReloaded(const ControllersReloadedSignal&);
    void StopListening();

    // Taps
    void HandleOnClicked(RegimentPortraitWidget& portrait);
    void SelectRegiment(Ptr<IRegimentPresenter> regiment);
    void OnItemSelected(Ptr<IItemPresenter> item);
    void OnItemClicked(Ptr<ISlotPresenter> slot, Ptr<IItemPresenter> item);
    void OnBagClicked(Slot slot);
    void ShowBags();
    void OnAbilityClicked(Ptr<IAbilityPresenter> ability, Vec3 position);
    void OnFactionClicked();
    void OnInfoClicked();
    void OnPromoteRegimentClicked();
    void BuyCurrentRegiment();
    void PromoteCurrentRegiment();
    void OnOpenPotionPopupClicked();
    void OnOpenDustPopupClicked();
    void OnConsumablePopupClosed(bool didRegimentChange);

    // The 3D model
    void Cheer();
    void PlayIdleAnimation();
    void PlaySickAnimation();
    void SetAnimation();
    void AnimateProperState(const IRegimentPresenter& regiment, Slot slot);
    /// Calls `animate` now and again in the next frame, because a new model resets its animator when it starts.
    void AnimateTwice(Callback animate);
    void OnRecoveryFinished(const RegimentRecoveryFinishedSignal& signal);

    IUIExecutor& _executor;
    IViewPresenter& _viewPresenter;
    IPopupFactory& _popupFactory;
    IRegimentItemsScreen& _items;
    IFeatureController& _featureController;
    IFactionService& _factionService;
    IUltraProgressionMediator& _ultraProgressionMediator;
    ITutorialService& _tutorialService;
    ShopController& _shop;
    ITrackLoadingTimeService& _loadingTimes;
    ICrashlyticsService& _crashlytics;
    engine::SignalBus& _signals;
    Ptr<IAutoFitTooltipManager> _tooltipManager;
    const BarracksSettings& _assets;

    Ref<BarracksScreenView> _view;
    Ref<Regiment3dWidget> _regiment3d;
    Ptr<RegimentStatsScreen> _regimentStats;
    Ptr<RegimentAbilitiesScreen> _abilities;
    Subscription _recoveries, _reloads, _whereabouts;

    Ptr<IRegimentPresenter> _currentRegiment;    // null when the screen is left
    Ptr<IRegimentPresenter> _listeningRegiment;  // notifies this screen of the purchase of any regiment
    Ptr<IItemPresenter> _currentItem;            // the item with which the statistics are compared
    bool _wasReentry = false;
    bool _isOutdated = false;  // by news that came while a popup was open
};

}  // namespace Diza
