#pragma once
#include "meta/presenters/traits.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

class InventoryScreenView;
class IPopupFactory;
class IResourceController;
class ITrackLoadingTimeService;
class IUIExecutor;
class IUltraProgressionMediator;
class IUltraProgressionService;
class IUpgradePresenter;
class IViewPresenter;
class MasterAssetSettings;
class RegimentUpgradesController;
class RewardFeedbackTargetService;

/// The screen with what the player owns besides regiments. Training cards can be sold for gold, and all entries can be
/// converted to dust.
class InventoryScreen final : public TransitioningScreen, public IUIStateHandler<AnimationInformation> {
public:
    InventoryScreen(IViewPresenter& presenter, IUIExecutor& executor, IPopupFactory& popupFactory,
                    IUltraProgressionService& ultraProgression, IUltraProgressionMediator& ultraProgressionMediator,
                    RegimentUpgradesController& upgrades, IResourceController& resources,
                    ITrackLoadingTimeService& loadingTimes, RewardFeedbackTargetService& feedbackTargets,
                    MasterAssetSettings& settings);

    engine::Routine OnPreEntry() override;
    void OnEntry() override { OnEntryWithArguments({}); }
    void OnEntryWithArguments(AnimationInformation info) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    using Entries = std::vector<Ptr<IMatchable>>;
    using Loader = void (InventoryScreen::*)(bool keepPosition);

    Ref<engine::Tween> transitionInTween() const override;
    Ref<engine::Tween> transitionOutTween() const override;
    void OnTransitionInAnimFinished() override;
    void OnTransitionOutFinished() override;
    void CreateViewIfNull();
    void Close();

    template <Loader Load>
    void OpenTab() {
        _currentTab = Load;
        (this->*Load)(false);
    }
    void LoadUpgrades(bool keepPosition) { ShowUpgrades(keepPosition, nullptr); }
    void LoadConsumables(bool keepPosition);
    void LoadShards(bool keepPosition);
    void LoadMaterials(bool keepPosition);
    void LoadItems(bool keepPosition);
    void ShowUpgrades(bool keepPosition, const Ptr<IMatchable>& selected);
    /// Called after a reply. The player may have changed the tab or left the screen meanwhile.
    void ReloadCurrentTab();

    void SellUpgrade(const Ptr<IUpgradePresenter>& upgrade);
    void ConfirmSellUpgrade(Ptr<IUpgradePresenter> upgrade);
    void ConvertItem(const Ptr<IMatchable>& item);
    void ShowConvertPopup();
    void ConfirmConvertItem(const std::string& itemId, int amount);
    /// Returns an empty id for an entry that the action doesn't apply to.
    std::string IdForMassAction(const Ptr<IMatchable>& entry, MassInventoryAction action) const;
    void MassAction(const Entries& items, MassInventoryAction action, int count, int rewardPreview);
    void ConfirmMassAction(const Entries& items, MassInventoryAction action);
    void ReloadOnConversionSuccess(int particleAmount);
    void ShowDustParticleEffect(int amount);

    IViewPresenter& _presenter;
    IUIExecutor& _executor;
    IPopupFactory& _popupFactory;
    IUltraProgressionService& _ultraProgression;
    IUltraProgressionMediator& _ultraProgressionMediator;
    RegimentUpgradesController& _upgrades;
    IResourceController& _resources;
    ITrackLoadingTimeService& _loadingTimes;
    RewardFeedbackTargetService& _feedbackTargets;
    MasterAssetSettings& _settings;
    Ref<InventoryScreenView> _view;
    Loader _currentTab = &InventoryScreen::LoadUpgrades;
    Ptr<IMatchable> _converting;
};

}  // namespace Diza
