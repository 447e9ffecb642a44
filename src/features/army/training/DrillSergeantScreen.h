#pragma once
#include "meta/presenters/observers.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"
#include "ui/screens/screenArguments.h"

namespace engine {
class SignalBus;
}  // namespace engine

namespace Diza {

class DrillSergeantScreenView;
class IPopupFactory;
class IPurchaseService;
class IRegimentUpgradeSetPresenter;
class ITrackLoadingTimeService;
class ITutorialService;
class IUltraProgressionMediator;
class IUpgradePresenter;
class IViewPresenter;
class RegimentPortraitWidget;
class RegimentUpgradesController;
class TrainingUnitScreen;
struct ControllersReloadedSignal;
struct VorgauntLevelUpPopupClosedSignal;

/// The training ground: the player puts cards into a regiment's sets, and claims the bonus of each completed set.
class DrillSergeantScreen final : public TransitioningScreen,
                                  public IRegimentUpgradeObserver,
                                  public IUIStateHandler<AnimationInformation>,
                                  public IUIStateHandler<Ptr<IRegimentPresenter>>,
                                  public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IUpgradePresenter>> {
public:
    using Set = Ptr<IRegimentUpgradeSetPresenter>;
    using SetItem = Ptr<IRegimentUpgradeSetItemPresenter>;

    DrillSergeantScreen(IViewPresenter& presenter, IPopupFactory& popups, IPurchaseService& purchases,
                        RegimentUpgradesController& upgrades, IUltraProgressionMediator& paragon,
                        engine::SignalBus& signalBus, ITrackLoadingTimeService& loadingTimes,
                        ITutorialService& tutorials, const MasterAssetSettings& settings);

    engine::Routine OnPreEntry() override;
    void OnEntry() override { Enter({}); }
    void OnEntryWithArguments(AnimationInformation info) override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment, Ptr<IUpgradePresenter> card) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    void UpgradeStarted(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) override;
    void UpgradeFinished(const Ptr<IRegimentPresenter>& regiment, const SetItem& item) override;
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override { DeselectUpgrade(); }

private:
    Ref<engine::Tween> transitionInTween() const override;
    Ref<engine::Tween> transitionOutTween() const override;
    void OnTransitionOutFinished() override;

    void Enter(AnimationInformation info);
    void CreateView();
    void Show();
    void Hide();
    void SelectRegiment(const Ptr<IRegimentPresenter>& regiment, bool forceReload);
    void SelectUpgrade(const Ptr<IUpgradePresenter>& card);
    void DeselectUpgrade();
    /// Updates the selected regiment. Does nothing when the screen has been left.
    void ReloadContent();

    void HandleOnClicked(RegimentPortraitWidget& portrait);
    void OnUpgradeSelected(const Set& set, const SetItem& item);
    void OnFinishUpgradeSet(const Set& set);
    void OnControllersReloaded(const ControllersReloadedSignal&);
    void OnLevelUpPopupClosed(const VorgauntLevelUpPopupClosedSignal&) { ReloadContent(); }

    IViewPresenter& _presenter;
    IPopupFactory& _popups;
    IPurchaseService& _purchases;
    RegimentUpgradesController& _upgrades;
    IUltraProgressionMediator& _paragon;
    ITrackLoadingTimeService& _loadingTimes;
    ITutorialService& _tutorials;
    const PrefabAssetReference& _panel;

    Ref<DrillSergeantScreenView> _view;  // kept between visits
    Ptr<TrainingUnitScreen> _unitScreen;
    Ptr<IRegimentPresenter> _regiment;
    Ptr<IStatsPresenter> _regimentStatsBeforeUpgradeApplied;
    Ptr<IUpgradePresenter> _upgrade;
    bool _isShown = false;
    bool _isOutdated = false;  // by news that came while a popup was open
};

}  // namespace Diza
