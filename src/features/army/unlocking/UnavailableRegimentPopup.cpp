#include "features/army/unlocking/UnavailableRegimentPopup.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "engine/drawing/Texture.h"
#include "features/army/unlocking/UnlockRegimentCommand.h"
#include "features/shop/items/ShopController.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/GameModel.h"
#include "model/player/MissedRewards.h"
#include "model/regiments/regimentSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/rewardRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/popupRequests.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/State.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/views/ScreenServices.h"

namespace Diza {

namespace {

/// A placeholder for an ability that isn't announced yet.
class ComingSoonAbility final : public IAbilityPresenter {
public:
    std::string Id() const override { return "Unknown_Ability"; }
    std::string Icon() const override { return "AB_MissingNo"; }
    std::string Name() const override { return "Ability_ComingSoon_title"; }
    std::string Description() const override { return Localized("Ability_ComingSoon_description"); }
    bool IsLocked() const override { return false; }
};

}  // namespace

Held<IPopup> UnavailableRegimentPopup::Open(const UnavailableRegimentPopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().CreateInstanceFromPath<UnavailableRegimentPopup>(
        UiUtils::Templates().UNAVAILABLE_REGIMENT_POPUP);
    popup->Show(request.regiment, request.onClosed);
    return popup;
}

void UnavailableRegimentPopup::Show(Ptr<IRegimentPresenter> regiment, Callback onClosed) {
    using enum UnavailableRegimentState;
    _regiment = std::move(regiment);
    _onClosed = std::move(onClosed);
    const UnavailableRegimentState state = LockState();
    const bool isUnknown = state == PlaceholderAndNobodyKnowsYetWhatItsGoingToBe;
    const bool isPlaceholder = isUnknown || state == PlaceholderAndWeHaveInfo;

    SetActiveOf(RegimentProgress, !isPlaceholder);
    if (!isPlaceholder) RegimentProgress->LoadRegiment(_regiment);
    PopupTitle->SetText(Localized(isUnknown ? "RegimentGrid_InfoPopup_ComingSoon" : _regiment->Name()));
    DescriptionLabel->SetText(Localized(_regiment->Narrative()));
    ShowIllustration(isPlaceholder);
    // Missing shards may come, and a regiment's sale may end.
    Follow(this, &UnavailableRegimentPopup::LockState, [this](UnavailableRegimentState now) {
        SetActiveOf(LockedState, now == Locked);
        SetActiveOf(UnlockableState, now == Unlockable);
        SetActiveOf(ComingSoonState, now == PlaceholderAndWeHaveInfo);
    });
    ShowAbilities(isUnknown ? AbilityPresenters() : _regiment->Abilities());
    if (_regiment->State() == RegimentState::Locked)
        Follow(this, &UnavailableRegimentPopup::IsUnlockedElsewhere, [this](bool isUnlocked) {
            if (isUnlocked) Close();
        });
}

UnavailableRegimentState UnavailableRegimentPopup::LockState() const {
    using enum UnavailableRegimentState;
    switch (_regiment->State()) {
    case RegimentState::KnownRegimentPlaceholder:
        return PlaceholderAndWeHaveInfo;
    case RegimentState::UnknownRegimentPlaceholder:
        return PlaceholderAndNobodyKnowsYetWhatItsGoingToBe;
    case RegimentState::Locked:
        return _regiment->IsUnlockableAndAffordable() ? Unlockable : Locked;
    default:
        return _regiment->IsPromotionAvailableAndAffordable() ? Unlockable : Locked;
    }
}

bool UnavailableRegimentPopup::IsUnlockedElsewhere() const {
    return !IsWaitingOnCommand() && _gameModel->User().State()->regiments.Has(_regiment->Id());
}

void UnavailableRegimentPopup::ShowIllustration(bool isPlaceholder) {
    using Illustration = ::Diza::RegimentIllustration;
    if (!RegimentIllustration) return;
    SetActiveOf(RegimentIllustration, isPlaceholder);
    if (isPlaceholder) return Illustration::ShowPlaceholder(*RegimentIllustration);

    const AssetReference path = _regiment->RegimentAtlasPath();
    if (!path || !UiUtils::ResourcesManager().IsAssetDownloaded(path)) return;
    Illustration::Load(*RegimentIllustration, path, [sprite = RegimentIllustration](Ref<engine::Texture> texture) {
        if (!texture) return;
        SetActiveOf(sprite, true);
        Illustration::ShowTexture(*sprite, texture);
    });
}

void UnavailableRegimentPopup::ShowAbilities(AbilityPresenters abilities) {
    if (!_abilities) {
        _abilities = Make<RegimentAbilitiesScreen>(Abilities, UiUtils::Templates().ABILITY_WIDGET_WITH_NAME);
        _abilities->OnAbilityClicked = [this](Ptr<IAbilityPresenter> ability, Vec3 position) {
            if (ability) _screenServices->TooltipManager()->CreateTooltipIfNecessary(ability, position);
        };
    }
    while (abilities.size() < 2) abilities.push_back(Make<ComingSoonAbility>());
    if (const auto first = _regiment->DefaultAbility()) abilities.insert(abilities.begin(), first);
    _abilities->LoadAbilities(abilities);
    for (const Ptr<IAbilityPresenter>& ability : abilities) _abilities->VisuallyUnlockAbility(ability);
}

void UnavailableRegimentPopup::OnCloseClicked() {
    if (!IsWaitingOnCommand()) Close();
}

void UnavailableRegimentPopup::OnUnlockClicked() {
    if (IsWaitingOnCommand()) return;
    SetActiveOf(UnlockButton, false);
    const auto command = Make<UnlockRegimentCommand>(_regiment, *_presenter, *_shop);
    _command = command.Get();
    command->ExecuteAsync(Guard(this, [this](bool isUnlocked) {
        if (!isUnlocked) return;
        Close();
        WelcomeRegiment();
    }));
    _hasSentPurchase = _regiment->State() == RegimentState::Locked && _regiment->ShopItem();
}

void UnavailableRegimentPopup::WelcomeRegiment() {
    const std::string id = _regiment->Id();
    const auto joined = Make<ParsedRewardToken>();
    joined->created = DizaTime::UtcNowUnix();
    joined->rewards = {Make<ParsedReward>(ParsedReward{id, "regiment"})};
    // The game may end during the film. The map then presents the regiment.
    const std::string unseen = MissedRewards::Keep(id, joined);
    const auto enterBarracks = [id, unseen, presenter = _presenter, screens = _screens, signals = _signals] {
        MissedRewards::Forget(unseen);
        if (screens->IsInState(State::RegimentGridBarracks) || screens->IsInState(State::RegimentGridDrillSergeant))
            screens->UnlockUnit(presenter->GetRegiment(id));
        signals->Fire(RegimentUnlockedSignal{id});
    };
    _popups->ShowUnlockUnitPopup(_presenter->GetRegiment(id), enterBarracks, true);
}

void UnavailableRegimentPopup::OnFrame() {
    // If the purchase has ended without closing the popup, it has failed and can be tried again.
    if (!IsWaitingOnCommand() && std::exchange(_hasSentPurchase, false)) SetActiveOf(UnlockButton, true);
}

void UnavailableRegimentPopup::OnShardBarClicked() {
    if (const auto item = _regiment->ShopItem(); item && item->Affordable()) return;
    _screenServices->TooltipManager()->CreateTooltipIfNecessary(PromoteButtonWidget::ShardUsageOf(*_regiment),
                                                                ProgressBarTooltipPivot->Transform().Position());
}

}  // namespace Diza
