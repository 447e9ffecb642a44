#pragma once
#include "meta/presenters/traits.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/TransitioningScreen.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

class InventoryScreenView;
class IConsumablePresenter;
class IItemPresenter;
class IMaterialPresenter;
class IPopupFactory;
class IResourceController;
class IResourcePresenter;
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
    /// The id, amount and level of each entry.
    using Stock = std::vector<std::tuple<std::string, int, int>>;

    Ref<engine::Tween> transitionInTween() const override;
    Ref<engine::Tween> transitionOutTween() const override;
    void OnTransitionInAnimFinished() override;
    void OnTransitionOutFinished() override;
    void CreateViewIfNull();
    void Close();

    /// Shows the entries that `List` returns, and keeps the tab in step with them.
    template <auto List, auto Show>
    void OpenTab();
    std::vector<Ptr<IUpgradePresenter>> Cards() const;
    std::vector<Ptr<IConsumablePresenter>> Consumables() const;
    std::vector<Ptr<IResourcePresenter>> Shards() const;
    std::vector<Ptr<IMaterialPresenter>> Materials() const;
    std::vector<Ptr<IItemPresenter>> Items() const;

    /// Whether the open tab still holds what it held at this call. The player may part with things on another device
    /// while a question about them is open.
    std::function<bool()> WhileStockLasts() const;

    void SellUpgrade(const Ptr<IUpgradePresenter>& upgrade);
    void ConfirmSellUpgrade(Ptr<IUpgradePresenter> upgrade);
    void ConvertItem(const Ptr<IMatchable>& item);
    void ShowConvertPopup();
    void ConfirmConvertItem(const std::string& itemId, int amount);
    /// Returns an empty id for an entry that the action doesn't apply to.
    std::string IdForMassAction(const Ptr<IMatchable>& entry, MassInventoryAction action) const;
    void MassAction(const Entries& items, MassInventoryAction action, int count, int rewardPreview);
    void ConfirmMassAction(const Entries& items, MassInventoryAction action);
    void CelebrateConversion(int particleAmount);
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
    std::function<Stock()> _stock;  // of the open tab
    Subscription _following;
    Ptr<IMatchable> _converting;
};

}  // namespace Diza
