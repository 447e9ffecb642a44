#include "features/boosters/BoosterMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/BoosterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/Guard.h"
#include "features/boosters/boosterActivators.h"
#include "features/forge/merchants/MerchantsController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/ITaskScheduler.h"
#include "frame/Follow.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/purchases/IPurchaseService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/MerchantElementPresenter.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {
namespace {

constexpr const char* BoosterTickId = "boosterMediator";

BaseBoosterItemView& LookOf(engine::SceneObject& item, BoosterItemViewState state) {
    switch (state) {
    case BoosterItemViewState::Use:
        return *item.Get<BoosterItemUseView>();
    case BoosterItemViewState::Buy:
        return *item.Get<BoosterItemBuyView>();
    case BoosterItemViewState::InProgress:
        return *item.Get<BoosterItemInProgressView>();
    case BoosterItemViewState::Disabled:
        return *item.Get<BoosterItemDisabledView>();
    }
    throw GameError("Argument out of range: state");
}

std::string BoosterTitle(const std::string& name) {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::GetBoosterTitleForType(name));
}

}  // namespace

void BoosterViewContainer::TriggerUpdate() const {
    for (const auto& [name, item] : Items)
        if (item && item->Data().Wrapper.IsInProgress()) item->OnUpdatePerSecond();
}

BoosterMediator::BoosterMediator(MasterAssetSettings& settings, IBoosterService& service,
                                 IResourcesManager& resourcesManager, ITaskScheduler& scheduler,
                                 engine::SignalBus& signalBus, BoosterMerchantController& merchant,
                                 engine::Lazy<IPopupFactory> popupFactory, engine::Lazy<IViewPresenter> viewPresenter,
                                 engine::Lazy<IPurchaseService> purchaseService)
    : _settings(settings),
      _service(service),
      _resourcesManager(resourcesManager),
      _scheduler(scheduler),
      _merchant(merchant),
      _popupFactory(popupFactory),
      _viewPresenter(viewPresenter),
      _purchaseService(purchaseService) {
    signalBus.Subscribe<BoosterPanelHideSignal>(this, &BoosterMediator::OnHideSignal);
}

void BoosterMediator::Show(const IBoosterActivatorComponent& activator) {
    const BoosterViewType type = activator.ViewType();
    if (type == BoosterViewType::All || type == BoosterViewType::Project)
        throw GameError(std::string("building a view for this type is not supported: ").append(NameOf(type)));
    const Ref<engine::SceneObject> parent = activator.Parent();
    DropEnded();
    const auto shown = std::ranges::find_if(_views, [&](const Container& container) {
        return container->Type == type && container->Parent.Get() == parent.Get();
    });
    if (shown != _views.end()) {
        if (!(*shown)->IsLoading) return Refresh(type);
        _views.erase(shown);
    }

    const auto container = Make<BoosterViewContainer>(BoosterViewContainer{
        .Type = type, .HasParent = activator.HasParent(), .Parent = parent, .Definition = activator.Definition()});
    _views.push_back(container);
    Load(container, _settings.BoosterSettings->GetViewForType(type), [this, container](const auto& source) {
        container->View = container->HasParent ? _resourcesManager.InstantiatePrefab<BoosterView>(source)
                                               : UiUtils::DuplicateIntoUIRoot(*source).template Get<BoosterView>();
        container->IsLoading = false;
        if (container->HasParent) {  // set the parent now, so that the view is always destroyed with its screen
            engine::SceneObject& view = container->View->Object();
            view.SetParent(container->Parent.Get());
            view.Transform().SetLocalPosition({});
            view.Transform().SetLocalScale({1, 1, 1});
        }
        if (container->Type == BoosterViewType::Popup || container->Type == BoosterViewType::Info) {
            container->View->OnClose.Add(this, &BoosterMediator::OnClose);
            _popupFactory->SetCurrentPopup(this);
        }
        FollowBoosters(container);
    });
}

void BoosterMediator::FollowBoosters(const Container& container) {
    const auto states = [this, type = container->Type] {
        std::vector<BoosterWrapper> boosters = _service.GetBoosters(type);
        for (const BoosterWrapper& active : _service.GetActiveBoosters(type)) boosters.push_back(active);
        std::vector<std::tuple<std::string, int, int, BoosterItemViewState>> shown;
        for (const BoosterWrapper& each : boosters)
            shown.emplace_back(each.BoosterType, each.InventoryAmount, each.Expires, each.State);
        return shown;
    };
    Follow(container->View.Get(), states, [this, container, isBuilt = false]() mutable {
        std::exchange(isBuilt, true) ? Refresh(container->Type) : Build(container);
    });
}

void BoosterMediator::Hide(BoosterViewType type) {
    const auto entry = std::ranges::find_if(
        _views, [&](const Container& container) { return container->Type == type && !container->HasParent; });
    if (entry == _views.end()) return;
    const Container container = *entry;
    _views.erase(entry);
    if (!container->View) return;
    engine::SceneObject& view = container->View->Object();
    view.SetActive(false);
    _resourcesManager.Unload(&view);
}

void BoosterMediator::Refresh(BoosterViewType type) {
    DropEnded();
    for (const Container& container : std::vector(_views)) {
        if (container->IsLoading || (type != BoosterViewType::All && type != container->Type)) continue;
        if (container->Type == BoosterViewType::Info)
            BuildInfo(*container);
        else if (container->Type == BoosterViewType::Popup)
            _service.GetActiveBoosters(container->Type).empty() ? Hide(container->Type) : Build(container);
        else
            FillPanel(*container);
    }
}

void BoosterMediator::ShowPurchasePopup(const std::string& name) {
    const auto offer = _service.GetMerchantItemById(name);
    if (!offer) return;
    const auto element =
        Make<MerchantElementConsumablePresenter>(_viewPresenter->GetConsumable(name, ConsumableType::Scroll), offer);
    const auto buy = Guard(this, [this, name] {
        if (const std::string id = _service.GetBoosterIdForPurchasing(name); !id.empty()) _merchant.BuyMerchantItem(id);
    });
    const auto pay =
        Guard(this, [this, element, buy] { _purchaseService->PurchaseWithCost(element->GetCostPresenter(), buy); });
    _popupFactory->ShowMerchantConfirmationPopup(element, _merchant, pay, {});
}

void BoosterMediator::ShowDisabledTooltip(const Vec3& position) {
    if (!_baseTooltipManager) _baseTooltipManager = Make<BaseTooltipManager>(Make<TooltipPool>());
    _baseTooltipManager->CreateTooltipIfNecessary("booster_inactive_tooltip_title",
                                                  "booster_inactive_tooltip_description", position);
}

void BoosterMediator::OnEntryWithArguments(Ref<IBoosterActivatorComponent>) {
    Show(BoosterViewActivator(BoosterViewType::Popup));
}

void BoosterMediator::OnExit(bool isReentry) {
    if (isReentry) return;
    Hide(BoosterViewType::Info);
    Hide(BoosterViewType::Popup);
}

void BoosterMediator::Dispose() {
    if (const auto tooltips = std::exchange(_baseTooltipManager, nullptr)) tooltips->Dispose();
}

void BoosterMediator::Close() {
    Hide(IsOpen(BoosterViewType::Info) ? BoosterViewType::Info : BoosterViewType::Popup);
    if (IsShown()) _popupFactory->SetCurrentPopup(this);
}

bool BoosterMediator::IsOpen(BoosterViewType type) const {
    return std::ranges::any_of(_views,
                               [&](const Container& container) { return container->Type == type && container->View; });
}

void BoosterMediator::OnHideSignal(const BoosterPanelHideSignal& signal) {
    const IBoosterActivatorComponent& activator = *signal.BoosterActivatorComponent;
    if (!activator.HasParent()) Hide(activator.ViewType());
}

void BoosterMediator::OnUse(const std::string& name) {
    _service.ActivateBooster(name);
    Hide(BoosterViewType::Info);
}

void BoosterMediator::ShowInfo(const std::string& name) {
    Show(BoosterViewActivator(BoosterViewType::Info, nullptr, name));
}

void BoosterMediator::DropEnded() {
    std::erase_if(_views, [](const Container& container) {
        return container->IsLoading ? container->HasParent && !container->Parent : !container->View;
    });
}

void BoosterMediator::Load(const Container& container, const IAssetReference& reference,
                           std::function<void(const Ref<engine::SceneObject>&)> onLoaded) {
    _resourcesManager.LoadAsync<engine::SceneObject>(
        reference, Guard(this, [this, container, onLoaded](Ref<engine::SceneObject> source) {
            DropEnded();
            if (std::ranges::count(_views, container) > 0) onLoaded(source);
        }));
}

void BoosterMediator::Build(const Container& container) {
    if (container->Type == BoosterViewType::Info) return BuildInfo(*container);
    const auto build =
        container->Type == BoosterViewType::Popup ? &BoosterMediator::BuildPopup : &BoosterMediator::BuildPanel;
    Load(container, _settings.BoosterSettings->GetViewItemForType(container->Type),
         [this, container, build](const auto& source) { (this->*build)(*container, source); });
}

void BoosterMediator::BuildInfo(BoosterViewContainer& container) {
    const std::string& name = container.Definition;
    const BoosterWrapper booster = _service.GetBooster(name, container.Type);
    container.View->OnUse.Clear();
    if (booster.InventoryAmount > 0 && !booster.IsInProgress())
        container.View->OnUse.Add(this, &BoosterMediator::OnUse);
    Finish(container, {.Title = BoosterTitle(name),
                       .Description = StringUtils::GetLocalizedString(
                           NamingConventions::Localization::GetBoosterDescriptionForType(name)),
                       .Bonus = BonusOf(name),
                       .InventoryAmount = booster.InventoryAmount,
                       .UseType = name,
                       .Icon = _settings.BoosterSettings->GetSprite(name)});
}

void BoosterMediator::BuildPanel(BoosterViewContainer& container, const Ref<engine::SceneObject>& itemTemplate) {
    for (const BoosterWrapper& booster : _service.GetBoosters(container.Type))
        if (!_service.IsGlobal(booster.BoosterType))
            container.Items[booster.BoosterType] =
                _resourcesManager.InstantiatePrefab<BaseBoosterItemView>(itemTemplate);
    FillPanel(container);
}

void BoosterMediator::BuildPopup(BoosterViewContainer& container, const Ref<engine::SceneObject>& itemTemplate) {
    const auto before = container.View->Data().Items;
    container.Items.clear();
    BoosterViewData data{.IsScrollView = true,
                         .Title = StringUtils::GetLocalizedString("activeboosterwindow_header_text")};
    for (const BoosterWrapper& booster : _service.GetActiveBoosters(container.Type))
        FillItem(
            container, data, *_resourcesManager.InstantiatePrefab<BoosterActivePopupItemView>(itemTemplate),
            {.Wrapper = booster, .Category = BoosterTitle(booster.BoosterType), .Boost = BonusOf(booster.BoosterType)});
    Finish(container, std::move(data));
    for (const auto& item : before)
        if (item) _resourcesManager.Unload(&item->Object());
}

void BoosterMediator::FillPanel(BoosterViewContainer& container) {
    BoosterViewData data;
    for (const BoosterWrapper& booster : _service.GetBoosters(container.Type)) {
        const auto item = container.Items.find(booster.BoosterType);
        if (item == container.Items.end()) continue;  // global boosters have no item in the panel
        item->second->ClearButtons();
        FillItem(container, data, LookOf(item->second->Object(), booster.State),
                 {.Wrapper = booster, .BoosterId = _service.GetBoosterId(booster.BoosterType)});
    }
    Finish(container, std::move(data));
}

void BoosterMediator::FillItem(BoosterViewContainer& container, BoosterViewData& data, BaseBoosterItemView& item,
                               BoosterItemViewData itemData) {
    if (item.OnUse.Count() == 0) {  // true until this object has been initialized once
        item.OnUse.Add(this, &BoosterMediator::ShowInfo);
        item.OnPurchase.Add(this, &BoosterMediator::ShowPurchasePopup);
        item.OnTooltip.Add(this, &BoosterMediator::ShowDisabledTooltip);
    }
    itemData.MainViewType = container.Type;
    itemData.BoosterSprite = _settings.BoosterSettings->GetSprite(itemData.Wrapper.BoosterType);
    data.HasInProgressItems |= itemData.Wrapper.IsInProgress();
    data.Items.emplace_back(&item);
    container.Items[itemData.Wrapper.BoosterType] = &item;
    item.Initialize(std::move(itemData));
}

void BoosterMediator::Finish(BoosterViewContainer& container, BoosterViewData data) {
    data.MainViewType = container.Type;
    data.HasActivator = true;
    if (data.HasInProgressItems) StartTicking();
    container.View->Object().SetActive(true);
    container.View->Initialize(std::move(data));
}

std::string BoosterMediator::BonusOf(const std::string& name) const {
    return StringUtils::SafeFormat(
        StringUtils::GetLocalizedString(NamingConventions::Localization::GetBoosterBonusDescriptionForType(name)),
        _service.GetLocaPlaceholders(name));
}

void BoosterMediator::StartTicking() {
    // Ask the scheduler instead of a flag, because a reload of the game clears its events.
    if (_scheduler.IsScheduledWithId(BoosterTickId)) return;
    const auto tick = [this](const std::string&) {
        for (const Container& container : std::vector(_views)) container->TriggerUpdate();
    };
    _scheduler.ScheduleRecurringEvent(1, Guard(this, tick), BoosterTickId, BoosterTickId);
}

}  // namespace Diza
