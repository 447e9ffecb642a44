#pragma once
#include "engine/container/SignalBus.h"
#include "engine/container/parameters.h"
#include "features/boosters/BoosterView.h"
#include "features/boosters/IBoosterMediator.h"
#include "ui/popups/IPopup.h"
#include "ui/screens/BaseUI.h"
#include <map>

namespace Diza {

class BoosterMerchantController;
class IAssetReference;
class IBoosterService;
class IPopupFactory;
class IPurchaseService;
class IResourcesManager;
class ITaskScheduler;
class ITooltipManager;
class IViewPresenter;
class MasterAssetSettings;

/// One view of the mediator. It exists from the moment when the view is requested.
struct BoosterViewContainer {
    BoosterViewType Type = BoosterViewType::All;
    bool HasParent = false;
    Ref<engine::SceneObject> Parent;
    std::string Definition;
    bool IsLoading = true;
    Ref<BoosterView> View;
    std::map<std::string, Ref<BaseBoosterItemView>> Items;  // by booster, with the object for the current state

    /// Updates the countdowns of running boosters.
    void TriggerUpdate() const;
};

/// Creates the booster views, keeps them up to date, and handles their taps.
class BoosterMediator final : public BaseUI,
                              public IBoosterMediator,
                              public IPopup,
                              public IUIStateHandler<Ref<IBoosterActivatorComponent>> {
public:
    BoosterMediator(MasterAssetSettings& settings, IBoosterService& service, IResourcesManager& resourcesManager,
                    ITaskScheduler& scheduler, engine::SignalBus& signalBus, BoosterMerchantController& merchant,
                    engine::Lazy<IPopupFactory> popupFactory, engine::Lazy<IViewPresenter> viewPresenter,
                    engine::Lazy<IPurchaseService> purchaseService);

    void Show(const IBoosterActivatorComponent& activator) override;
    /// Hides a view without a parent. Other views are destroyed with their parent.
    void Hide(BoosterViewType type);
    /// Refreshes the views of this type, or all views for All.
    void Refresh(BoosterViewType type = BoosterViewType::All);
    void ShowPurchasePopup(const std::string& name);
    void ShowDisabledTooltip(const Vec3& position);

    void OnEntryWithArguments(Ref<IBoosterActivatorComponent> activator) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

    /// Called for the back key. Closes the description of a booster, or else the popup of running boosters.
    void Close() override;
    bool IsShown() const override { return IsOpen(BoosterViewType::Info) || IsOpen(BoosterViewType::Popup); }

private:
    using Container = Ptr<BoosterViewContainer>;

    void OnHideSignal(const BoosterPanelHideSignal& signal);
    void OnClose(BoosterViewType type) { Hide(type); }
    void OnUse(const std::string& name);
    void ShowInfo(const std::string& name);
    bool IsOpen(BoosterViewType type) const;
    void DropEnded();
    /// Calls back only if the view is still needed.
    void Load(const Container& container, const IAssetReference& reference,
              std::function<void(const Ref<engine::SceneObject>&)> onLoaded);

    void FollowBoosters(const Container& container);
    void Build(const Container& container);
    void BuildInfo(BoosterViewContainer& container);
    void BuildPanel(BoosterViewContainer& container, const Ref<engine::SceneObject>& itemTemplate);
    void BuildPopup(BoosterViewContainer& container, const Ref<engine::SceneObject>& itemTemplate);
    /// Shows each item in the state of its booster.
    void FillPanel(BoosterViewContainer& container);
    void FillItem(BoosterViewContainer& container, BoosterViewData& data, BaseBoosterItemView& item,
                  BoosterItemViewData itemData);
    void Finish(BoosterViewContainer& container, BoosterViewData data);
    std::string BonusOf(const std::string& name) const;
    void StartTicking();

    MasterAssetSettings& _settings;
    IBoosterService& _service;
    IResourcesManager& _resourcesManager;
    ITaskScheduler& _scheduler;
    BoosterMerchantController& _merchant;
    engine::Lazy<IPopupFactory> _popupFactory;
    engine::Lazy<IViewPresenter> _viewPresenter;
    engine::Lazy<IPurchaseService> _purchaseService;
    std::vector<Container> _views;  // one for each type and parent, because hidden screens keep their panels
    Ptr<ITooltipManager> _baseTooltipManager;
};

}  // namespace Diza
