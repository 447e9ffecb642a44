#include "features/navigation/NavigationRootScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/CharacterSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/chat/eventlog/EventlogScreenChoice.h"
#include "features/forge/smithy/IForgeService.h"
#include "foundation/StringUtils.h"
#include "frame/Follow.h"
#include "frame/features/IFeatureController.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IEventlogService.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/items/StatefulItem.h"
#include "model/modelSignals.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/signals/eventlogSignals.h"
#include "ui/input/InputBlockerService.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/rewards/feedback/RewardFeedbackTargetService.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tutorial/backKey.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

constexpr State StatesThatOutlastAPause[] = {State::Announcements,        State::LiberationRewards,
                                             State::LeaderboardRewards,   State::LeaderboardAnimRewards,
                                             State::LeaderboardNewSeason, State::LeaderboardBracketChanged,
                                             State::RegimentGridBarracks, State::RegimentGridDrillSergeant,
                                             State::DailyLoginRewards,    State::Barracks,
                                             State::PromotionRewards,     State::UnitRecovery,
                                             State::GatchaRewards,        State::Shop};

}  // namespace

void NavigationRootScreenView::Init(IViewPresenter& presenter, IPopupFactory& popupFactory, IUIExecutor& uiExecutor) {
    instance = this;
    _presenter = presenter;
    _popupFactory = popupFactory;
    _uiExecutor = uiExecutor;
    for (NavigationButtonWidget* button : Buttons()) button->Init(presenter);
    levelWidget->Init();
    ListenToSignals();
    AddFeedbackTargets();
    Follow(
        this, [this] { return _paragon->IsActiveForPlayer(); }, &NavigationRootScreenView::ShowDust);
    FollowForge();
    PreloadAllChars();
}

std::vector<NavigationButtonWidget*> NavigationRootScreenView::Buttons() const {
    return Object().GetAllInChildren<NavigationButtonWidget>(engine::Search::All);
}

/// The targets are removed together with the view.
void NavigationRootScreenView::AddFeedbackTargets() {
    using Type = RewardFeedbackTargetType;
    const std::pair<Type, engine::Component*> targets[] = {
        {Type::Consumable, DrillSgtButton.Get()}, {Type::Diamond, Resource3->Icon.Get()},
        {Type::Gold, Resource2->Icon.Get()},      {Type::Dust, Resource1->Icon.Get()},
        {Type::Item, BarracksButton.Get()},       {Type::Shard, BarracksButton.Get()},
        {Type::Upgrade, DrillSgtButton.Get()},    {Type::ShopVoucher, WorldMapButton.Get()},
        {Type::Scrolls, InventoryButton.Get()},   {Type::Experience, levelWidget.Get()},
        {Type::FactionEnergy, levelWidget.Get()}, {Type::ForgeMaterials, ForgeButton.Get()},
    };
    for (const auto& [type, target] : targets) _feedbackTargets->Add(type, target->Object());
}

void NavigationRootScreenView::ListenToSignals() {
    using View = NavigationRootScreenView;
    _signals->Subscribe<FeatureUnlockedSignal>(this, &View::OnFeatureUnlocked);
    _signals->Subscribe<RegimentPromotionFinishedSignal>(this, &View::ShowBarracksImprovement);
    _signals->Subscribe<EventlogUpdatedSignal>(this, &View::ShowEventlogMark);
    _signals->Subscribe<EventLogSeenSignal>(this, &View::ShowEventlogMark);
}

void NavigationRootScreenView::OnDestroyed() {
    for (NavigationButtonWidget* button : Buttons()) button->Dispose();
}

void NavigationRootScreenView::PreloadAllChars() {
    const CharacterSettings& characters = *_settings->CharacterSettings;
    std::vector<AssetReference> art;
    for (const auto& unlocked : _presenter->GetUnlockedPlayerRegiments()) {
        const Ptr<StatefulRegiment> regiment = _regiments->GetPlayerRegiment(unlocked->Id());
        const Ptr<StatefulItem> armor = regiment->GetItemInSlot(ItemSlot::Armor);
        const std::string id = StringUtils::CalculateSpeciesClassHash(
            static_cast<int>(regiment->Species()), static_cast<int>(regiment->UnitType()), regiment->ArtHeadID(),
            armor ? armor->BaseItem()->ArtPackageID() : 1);
        art.push_back(characters.GetPrefabGuidForCharacterID(id));
        art.push_back(characters.GetIllustrationForCharacterID(id));
    }
    UiUtils::ResourcesManager().PreloadAssetBundlesForAssets(std::move(art));
}

void NavigationRootScreenView::SetVisibility(const IFeatureController& featureController) {
    for (const NavigationButtonWidget* button : Buttons())
        if (button->Feature != FeatureType::None)
            button->Object().SetActive(featureController.IsFeatureUnlocked(button->Feature));
    ShopButton->SetActive(featureController.IsFeatureUnlocked(FeatureType::Shop));
    GoldShopButton->SetActive(featureController.IsFeatureUnlocked(FeatureType::GoldShop));
    ShowEventlogMark();
}

void NavigationRootScreenView::ShowEventlogMark() {
    const IEventlogStatus& log = EventlogScreenChoice::CurrentLog(*_services);
    EventlogButton->Object().SetActive(log.HasItems());
    EventlogButton->ToggleImprovementIndicator(log.HasUnreadEventlogItems());
}

void NavigationRootScreenView::OnFeatureUnlocked(const FeatureUnlockedSignal& signal) {
    if (signal.FeatureType == FeatureType::Shop) ShopButton->SetActive(true);
    if (signal.FeatureType == FeatureType::GoldShop) GoldShopButton->SetActive(true);
    for (const NavigationButtonWidget* button : Buttons())
        if (button->Feature != FeatureType::None && button->Feature == signal.FeatureType)
            button->Object().SetActive(true);
}

void NavigationRootScreenView::ShowDust(bool countsDust) {
    for (const auto& object : _toggleOnMaxVorgauntLevel) SetActiveOf(object, !countsDust);
    SetActiveOf(Resource1, countsDust);
}

void NavigationRootScreenView::LoadResource(const Ptr<IUserResourcePresenter>& resource) {
    const std::pair<std::string_view, Ref<ResourceWidget>> counters[] = {
        {"dust", Resource1}, {"gold", Resource2}, {"hardCurrency", Resource3}};
    for (const auto& [type, counter] : counters)
        if (type == resource->Type()) counter->Load(resource);
}

void NavigationRootScreenView::HighlightNavBarButtonForState(State state) {
    if (!_uiExecutor) return;
    const std::vector<NavigationButtonWidget*> buttons = Buttons();
    while (true) {
        for (NavigationButtonWidget* button : buttons)
            if (std::ranges::count(button->Screens, state)) return button->ToggleThisButtonOn();
        const State above = _uiExecutor->GetSuperstateOrReturnSameStateOf(state);
        if (above == state) return WorldMapButton->ToggleThisButtonOn();
        state = above;
    }
}

void NavigationRootScreenView::ShowImprovements() {
    ShowBarracksImprovement();
    ShowDrillSgtImprovement();
    ShowMapImprovement();
}

void NavigationRootScreenView::ShowBarracksImprovement() {
    BarracksButton->ToggleImprovementIndicator(_presenter->CanPromoteAnyRegiment() ||
                                               _presenter->CanUnlockAnyRegiment());
}

void NavigationRootScreenView::ShowDrillSgtImprovement() {
    if (!_drillSgtRefresh) _drillSgtRefresh = StartRoutine(RefreshDrillSgtImprovement());
}

engine::Routine NavigationRootScreenView::RefreshDrillSgtImprovement() {
    co_yield engine::Seconds{0.5};
    DrillSgtButton->ToggleImprovementIndicator(_presenter->HasUpgradeForAnyRegiment() ||
                                               _presenter->HasClaimableUpgradeSetBonusForAnyRegiment());
}

void NavigationRootScreenView::FollowForge() {
    const auto marks = [this] {
        return std::pair(_forge->ShouldShowGreenForgeImprovementIcon(), _forge->ShouldShowYellowForgeImprovementIcon());
    };
    Follow(this, marks, [this](const std::pair<bool, bool>& shown) {
        const auto [canImprove, hasMaterials] = shown;
        ForgeButton->ToggleImprovementIndicator(canImprove);
        ForgeButton->TogglePotentialImprovementIndicator(!canImprove && hasMaterials);
    });
}

/// A screen that is still opening can't be closed yet.
void NavigationRootScreenView::OnLateFrame() {
    if (!TakeBackKey() || !_uiExecutor) return;
    if (_uiExecutor->ComingState() == _uiExecutor->CurrentState()) CallIfSet(OnAndroidBackButtonPressedAction);
}

void NavigationRootScreenView::OnPaused(bool paused) {
    if (paused) _isAnswerAwaited = _input->IsAnswerAwaited();  // it would come to a closed screen
    if (paused || _isAnswerAwaited || !_uiExecutor) return;
    if (_tutorials->IsRunningTutorial()) return;  // it would end with the screen that it is about
    // A screen that is still opening counts, or a reward would be closed before the player has seen it.
    if (std::ranges::count(StatesThatOutlastAPause, _uiExecutor->ComingState()) > 0) return;
    _popupFactory->CloseAllPopups();
    while (TooltipPool::HideAny()) continue;
    WorldMapButton->HandleOnClicked();
}

}  // namespace Diza
