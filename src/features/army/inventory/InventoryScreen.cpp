#include "features/army/inventory/InventoryScreen.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/screenSettings.h"
#include "features/army/inventory/InventoryScreenView.h"
#include "features/forge/paragon/ShardTradeConfirmationPopup.h"
#include "features/forge/paragon/UltraProgressionSettings.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "foundation/SortingHelper.h"
#include "foundation/StringUtils.h"
#include "frame/Follow.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/forge/IUltraProgressionMediator.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/items/ConsumableType.h"
#include "model/player/IResourceController.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "services/tracking/ITrackLoadingTimeService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/regiments/RegimentHelper.h"
#include "ui/rewards/feedback/ParticleVelocityAttractor.h"
#include "ui/rewards/feedback/RewardFeedbackTargetService.h"
#include "ui/rewards/feedback/RewardsFeedbackView.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

template <class T>
std::vector<Ptr<T>> Owned(std::vector<Ptr<T>> entries) {
    std::erase_if(entries, [](const Ptr<T>& entry) { return entry->Amount() <= 0; });
    return entries;
}

}  // namespace

InventoryScreen::InventoryScreen(IViewPresenter& presenter, IUIExecutor& executor, IPopupFactory& popupFactory,
                                 IUltraProgressionService& ultraProgression,
                                 IUltraProgressionMediator& ultraProgressionMediator,
                                 RegimentUpgradesController& upgrades, IResourceController& resources,
                                 ITrackLoadingTimeService& loadingTimes, RewardFeedbackTargetService& feedbackTargets,
                                 MasterAssetSettings& settings)
    : _presenter(presenter),
      _executor(executor),
      _popupFactory(popupFactory),
      _ultraProgression(ultraProgression),
      _ultraProgressionMediator(ultraProgressionMediator),
      _upgrades(upgrades),
      _resources(resources),
      _loadingTimes(loadingTimes),
      _feedbackTargets(feedbackTargets),
      _settings(settings) {}

engine::Routine InventoryScreen::OnPreEntry() {
    const UIList& ui = UiUtils::Templates().UI;
    co_yield UiUtils::ResourcesManager().PreloadAssetBundlesForAssetsEnum(
        {_settings.InventoryAssetSettings->INVENTORY_PANEL, _settings.InventoryAssetSettings->ITEMSCELL,
         ui.GetPath<ShardsTableCell>(), ui.GetPath<ConsumablesTableCell>(), ui.GetPath<UpgradesTableCell>(),
         ui.GetPath<ItemsTableCell>()});
}

void InventoryScreen::OnEntryWithArguments(AnimationInformation info) {
    const bool isNew = !_view;
    if (isNew) _loadingTimes.StartTrackingFor(TrackingLoadingTarget::InventoryWindow);
    CreateViewIfNull();
    _view->ScreenViewHook->Show();
    _view->BuildDownTween->Sample(0);  // The view may still be in its closing animation.
    ShowTransitionInAnimation(info.Delay);
    _view->Reset();
    OpenTab<&InventoryScreen::Cards, &InventoryScreenView::ShowUpgrades>();
    if (isNew) _loadingTimes.StopTrackingFor(TrackingLoadingTarget::InventoryWindow);
}

void InventoryScreen::CreateViewIfNull() {
    if (_view) return;
    _view = UiUtils::ResourcesManager().CreateInstanceFromPath<InventoryScreenView>(
        _settings.InventoryAssetSettings->INVENTORY_PANEL);
    _view->OnClose.Add(this, &InventoryScreen::Close);
    _view->OnSellUpgrade.Add(this, &InventoryScreen::SellUpgrade);
    _view->OnConvertItem.Add(this, &InventoryScreen::ConvertItem);
    _view->OnMassAction.Add(this, &InventoryScreen::MassAction);
    using View = InventoryScreenView;
    _view->OnUpgradesTabSelected.Add(this, &InventoryScreen::OpenTab<&InventoryScreen::Cards, &View::ShowUpgrades>);
    _view->OnConsumablesTabSelected.Add(
        this, &InventoryScreen::OpenTab<&InventoryScreen::Consumables, &View::ShowConsumables>);
    _view->OnShardsTabSelected.Add(this, &InventoryScreen::OpenTab<&InventoryScreen::Shards, &View::ShowResources>);
    _view->OnMaterialsTabSelected.Add(this,
                                      &InventoryScreen::OpenTab<&InventoryScreen::Materials, &View::ShowMaterials>);
    _view->OnItemsTabSelected.Add(this, &InventoryScreen::OpenTab<&InventoryScreen::Items, &View::ShowItems>);
    _view->Init();
}

void InventoryScreen::Close() { _executor.CloseState(); }

void InventoryScreen::OnExit(bool isReentry) {
    if (!_view) return;
    _view->Deselect();
    if (isReentry) return;
    _view->ScreenViewHook->Hide();
    ShowTransitionOutAnimation();
}

void InventoryScreen::Dispose() {
    const Ref<InventoryScreenView> view = std::exchange(_view, nullptr);
    if (!view) return;
    view->ScreenViewHook->FinishHide();
    UiUtils::Destroy(&view->Object());
}

Ref<engine::Tween> InventoryScreen::transitionInTween() const { return _view ? _view->BuildUpTween : nullptr; }
Ref<engine::Tween> InventoryScreen::transitionOutTween() const { return _view ? _view->BuildDownTween : nullptr; }

void InventoryScreen::OnTransitionInAnimFinished() {
    _view->ScreenViewHook->FinishShow();
    TransitioningScreen::OnTransitionInAnimFinished();
}

// The hook was hidden at the exit already. Hiding it again would switch on the world map behind the next screen.
void InventoryScreen::OnTransitionOutFinished() {
    Dispose();
    TransitioningScreen::OnTransitionOutFinished();
}

// Tabs

template <auto List, auto Show>
void InventoryScreen::OpenTab() {
    _stock = [this] {
        Stock entries;
        for (const auto& entry : (this->*List)()) {
            if constexpr (requires { entry->Level(); })
                entries.emplace_back(entry->Id(), entry->Amount(), entry->Level());
            else if constexpr (requires { entry->Id(); })
                entries.emplace_back(entry->Id(), entry->Amount(), 0);
            else
                entries.emplace_back(entry->Type(), entry->Amount(), 0);
        }
        return entries;
    };
    _following = Follow(_view.Get(), _stock, [this, isOpen = false]() mutable {
        const Ptr<IMatchable> selected = isOpen ? _view->Selection() : nullptr;
        (_view.Get()->*Show)((this->*List)(), std::exchange(isOpen, true), selected);
    });
}

std::vector<Ptr<IUpgradePresenter>> InventoryScreen::Cards() const {
    return SortingHelper::SortUpgrades(Owned(_presenter.GetGroupedUpgrades()));
}

std::vector<Ptr<IConsumablePresenter>> InventoryScreen::Consumables() const {
    return Owned(_presenter.GetConsumables(ConsumableType::All));
}

std::vector<Ptr<IResourcePresenter>> InventoryScreen::Shards() const {
    std::vector<Ptr<IResourcePresenter>> shards;
    for (const auto& resource : Owned(_presenter.GetPlayerResources()))
        if (RegimentHelper::IsShard(resource->Type())) shards.push_back(resource);
    return SortingHelper::SortResources(shards);
}

std::vector<Ptr<IMaterialPresenter>> InventoryScreen::Materials() const {
    std::vector<Ptr<IMaterialPresenter>> materials;
    for (const auto type : {ForgeMaterialType::UpgradeMaterial, ForgeMaterialType::ReforgeMaterial})
        for (const std::string& id : ForgeMaterialSettings::Materials(type))
            materials.push_back(Make<MaterialPresenter>(
                id, _resources.GetAvailableAmount(id), ForgeMaterialSettings::GetIconNameForMaterial(id),
                ForgeMaterialSettings::GetRarityForMaterial(id), _resources.GetDustCostPresenter(id)));
    return Owned(std::move(materials));
}

std::vector<Ptr<IItemPresenter>> InventoryScreen::Items() const { return _presenter.GetItems(); }

// Selling and converting

std::function<bool()> InventoryScreen::WhileStockLasts() const {
    return [self = Ref(this), asked = _stock()] { return self && self->_stock() == asked; };
}

void InventoryScreen::SellUpgrade(const Ptr<IUpgradePresenter>& upgrade) {
    const auto sell = Guard(this, [this](Ptr<IUpgradePresenter> sold) { ConfirmSellUpgrade(sold); });
    _popupFactory.ShowSellCardPopup(upgrade, sell, {})->KeepWhile(WhileStockLasts());
}

void InventoryScreen::ConfirmSellUpgrade(Ptr<IUpgradePresenter> upgrade) {
    Make<TrackSellData>(*upgrade)->send();
    _upgrades.SellUpgradeCommand(upgrade->Id(), upgrade->SellAmount());
}

void InventoryScreen::ConvertItem(const Ptr<IMatchable>& item) {
    _converting = item;
    const auto shards = item.As<IResourcePresenter>();
    const std::string regimentId = shards ? RegimentHelper::GetRegimentIdFromShardId(shards->Type()) : "";
    const Ptr<IRegimentPresenter> regiment = shards ? _presenter.GetRegiment(regimentId) : nullptr;
    if (!regiment || !regiment->HasNextStarLevel()) return ShowConvertPopup();

    const std::string name = StringUtils::AddColorToString(
        _settings.AllianceQuestSettings->RegimentTextHighlightColor(), Localized(regimentId + "_title"));
    auto& warning = _popupFactory.ShowGenericPopup<ShardTradeConfirmationPopup>();
    warning.SetDescription(Localized("ultra_progression_shard_trade_description", name));
    warning.OnConfirmation.Add(this, &InventoryScreen::ShowConvertPopup);
    warning.KeepWhile(WhileStockLasts());
}

void InventoryScreen::ShowConvertPopup() {
    const auto convert = Guard(this, [this](const std::string& id, int amount) { ConfirmConvertItem(id, amount); });
    const Callback close = Guard(this, [this] { _popupFactory.CloseCurrentPopup(); });
    _popupFactory.ShowConvertPopup(_converting, convert, close)->KeepWhile(WhileStockLasts());
}

void InventoryScreen::ConfirmConvertItem(const std::string& itemId, int amount) {
    _ultraProgression.ConvertInventoryItem(itemId, amount,
                                           Guard(this, [this, amount] { CelebrateConversion(amount); }));
}

std::string InventoryScreen::IdForMassAction(const Ptr<IMatchable>& entry, MassInventoryAction action) const {
    if (action == MassInventoryAction::ConvertForDust) {
        const auto data = _ultraProgressionMediator.GetConvertItemPopupViewData(entry);
        return data ? data->ItemId : "";
    }
    const auto card = entry.As<IUpgradePresenter>();
    return card ? card->Id() : "";
}

void InventoryScreen::MassAction(const Entries& items, MassInventoryAction action, int count, int rewardPreview) {
    auto& question = _popupFactory.ShowGenericPopup<MassInventoryActionPopup>();
    question.Init(Guard(this, [this, items, action] { ConfirmMassAction(items, action); }), action, count,
                  rewardPreview);
    question.KeepWhile(WhileStockLasts());
}

void InventoryScreen::ConfirmMassAction(const Entries& items, MassInventoryAction action) {
    constexpr int ParticlesPerEntry = 20;
    std::vector<std::string> ids;
    for (const auto& item : items)
        if (std::string id = IdForMassAction(item, action); !id.empty()) ids.push_back(std::move(id));

    switch (action) {
    case MassInventoryAction::SellForGold:
        return _upgrades.MassSellUpgradeCommand(ids, {});
    case MassInventoryAction::ConvertForDust:
        return _ultraProgression.MassConvertInventoryItems(ids,
                                                           Guard(this, [this, count = static_cast<int>(ids.size())] {
                                                               CelebrateConversion(ParticlesPerEntry * count);
                                                           }));
    }
    throw GameError("Mass action not handled: " + std::to_string(static_cast<int>(action)));
}

// The player may have left the screen before the reply.
void InventoryScreen::CelebrateConversion(int particleAmount) {
    if (!_view) return;
    _view->BurnAnimator->SetTrigger("Burn");
    ShowDustParticleEffect(particleAmount);
    _view->Deselect();
}

void InventoryScreen::ShowDustParticleEffect(int amount) {
    const auto fly = [&targets = _feedbackTargets, source = _view->DustSource,
                      amount](Ref<ParticleVelocityAttractor> effect) {
        const Ref<engine::SceneObject> target = targets.GetTargetOfType(RewardFeedbackTargetType::Dust, source);
        ParticleVelocityAttractor& dust = *engine::Instantiate(effect.Get(), target.Get());
        dust.SetParticleSpawnRate(std::clamp(std::log(static_cast<float>(amount)), 0.2f, 3.0f));
        dust.Transform().SetPosition(source->Transform().Position());
        dust.Transform().SetLocalPosition(RewardsFeedbackView::AdjustByFxZOffset(dust.Transform().LocalPosition()));
        dust.FixSortOrder();
        dust.SetTarget(target);
    };
    UiUtils::ResourcesManager().LoadAsync<ParticleVelocityAttractor>(_settings.UltraProgression->EnergyFx,
                                                                     Guard(_view.Get(), fly));
}

}  // namespace Diza
