#include "features/army/potions/ConsumablesPopupWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/army/potions/ConsumablesController.h"
#include "features/army/potions/potionSteps.h"
#include "foundation/StringUtils.h"
#include "frame/Follow.h"
#include "frame/IAudioService.h"
#include "frame/tracking/TrackingCallPresenter.h"
#include "frame/tutorial/tutorialSignals.h"
#include "model/items/ConsumableType.h"
#include "net/INetworkPopupSender.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

Held<IPopup> ConsumablesPopupWidget::Open(const ConsumablePopupRequest& request) {
    const auto popup = UiUtils::ResourcesManager().CreateInstanceFromPath<ConsumablesPopupWidget>(
        UiUtils::Templates().CONSUMABLE_POPUP);
    popup->Show(request.regiment, request.onClose);
    return popup;
}

void ConsumablesPopupWidget::Show(Ptr<IRegimentPresenter> regiment, FlagCallback onClose) {
    _regiment = std::move(regiment);
    _onClose = std::move(onClose);
    _didRegimentChangeXp = false;

    for (const auto& widget : std::exchange(_consumableWidgets, {})) widget->Dispose();
    for (const auto& potion : _presenter->GetConsumables(ConsumableType::Potion)) {
        const auto widget = UiUtils::ResourcesManager().CreateInstanceFromPath<ConsumableWidget>(
            UiUtils::Templates().CONSUMABLE_WIDGET, _grid->Object(), Vec3());
        widget->Init(potion, {.AmountDisplayOption = ConsumableAmountDisplayOptions::FancyAmount},
                     [this](auto tapped, ConsumableWidget& its) { SelectConsumableWithWidget(tapped, its); });
        _consumableWidgets.push_back(widget);
    }
    _grid->Reposition();
    ShowPortrait();

    const auto owned =
        std::ranges::find_if(_consumableWidgets, [](const auto& widget) { return widget->Presenter()->Amount() > 0; });
    ConsumableWidget& first = owned != _consumableWidgets.end() ? **owned : *_consumableWidgets.at(0);
    SelectConsumableWithWidget(first.Presenter(), first);
    UpdateRankUpButton();
    Follow(this, &ConsumablesPopupWidget::Stock, &ConsumablesPopupWidget::ShowStock);
}

std::vector<int> ConsumablesPopupWidget::Stock() const {
    std::vector<int> amounts = {RegimentHelper::GetVorgauntLevel()};
    for (const auto& potion : _presenter->GetConsumables(ConsumableType::Potion)) amounts.push_back(potion->Amount());
    return amounts;
}

void ConsumablesPopupWidget::ShowStock() {
    for (const auto& widget : _consumableWidgets)
        widget->ChangeConsumable(_presenter->GetConsumable(widget->Presenter()->Id(), ConsumableType::Potion));
    ReturnToChoosing();
}

void ConsumablesPopupWidget::ShowPortrait() {
    RegimentPortrait->Init(_regiment, nullptr, 0, _regiment->CurrentXP(), false, *RegimentPortrait->Object().Parent(),
                           {.DisableCollider = true}, {.DisableCollider = true, .KeepImprovementHidden = true});
    RegimentPortrait->ShowXpBars(false);
    RegimentPortrait->Show();
    RegimentNameLabel->SetText(Localized(_regiment->Name()));
}

std::string ConsumablesPopupWidget::RankText(int level) const {
    return Localized("Barracks_StatHeader_RegimentRankAndLevel", Localized(_regiment->ClassName()), level);
}

void ConsumablesPopupWidget::HandleOnCloseClicked() {
    if (CanCloseWithBackButton()) Close();
}

void ConsumablesPopupWidget::Close() {
    CloseThen([onClose = _onClose, didChange = _didRegimentChangeXp, signals = _signals] {
        CallIfSet(onClose, didChange);
        signals->Fire(PotionScreenClosedSignal{});
    });
}

// Selecting potions

void ConsumablesPopupWidget::SelectConsumableWithWidget(Ptr<IConsumablePresenter> potion, ConsumableWidget& widget) {
    SelectConsumable(std::move(potion));
    for (const auto& other : _consumableWidgets) other.Get() == &widget ? other->Select() : other->Deselect();
}

void ConsumablesPopupWidget::SelectConsumable(Ptr<IConsumablePresenter> potion) {
    _currentlySelectedConsumable = potion;
    const bool isOwned = potion->Amount() > 0;
    ConsumableNameLabel->SetText(potion->LocalizedName());
    ConsumableDescriptionLabel->SetText(potion->LocalizedDetailedDescription());
    NoConsumables->SetActive(!isOwned);
    if (IsBusy()) return;  // The animation controls the bar.

    const LevelProgress step = RegimentHelper::QueryConsumeWith(*_regiment, potion->EffectAmount()).at(0);
    ConsumeButton->SetClickable(isOwned);
    RegimentRankLabel->SetText(RankText(_regiment->Level()));
    XpTextLabel->SetText(StringUtils::FormatRegimentXpForProgressBar(step.XpBefore, _regiment->MaxLevelXP(),
                                                                     _regiment->HasNextRank(), {"ffffff"}));
    XpSlider->SetValue(step.ProgressBefore);
    XpPreviewSlider->SetValue(isOwned ? step.ProgressAfter : 0);
}

void ConsumablesPopupWidget::RefreshWidgetsOf(const std::string& potionId) {
    _currentlySelectedConsumable = _presenter->GetConsumable(potionId, ConsumableType::Potion);
    for (const auto& widget : _consumableWidgets)
        if (widget->Presenter()->Id() == potionId) widget->ChangeConsumable(_currentlySelectedConsumable);
}

void ConsumablesPopupWidget::UpdateRankUpButton() {
    _neededConsumablesToRankUp = RegimentHelper::GetNeededConsumablesToRank(
        _regiment->Level(), _presenter->GetConsumables(ConsumableType::Potion), *_regiment);
    ConsumeAllNeedToRankButton->SetClickable(_neededConsumablesToRankUp && !_neededConsumablesToRankUp->IsEmpty() &&
                                             _regiment->Level() < RegimentHelper::GetVorgauntLevel());
}

void ConsumablesPopupWidget::DisableButtons() {
    ConsumeButton->SetClickable(false);
    ConsumeAllNeedToRankButton->SetClickable(false);
}

void ConsumablesPopupWidget::ReturnToChoosing() {
    // After an accepted loss the regiment can't gain any more experience.
    if (IsBusy() || (_consumeConfirmed && _didRegimentChangeXp)) return;
    UpdateRankUpButton();
    for (const auto& widget : _consumableWidgets)
        if (widget->Presenter()->Id() == _currentlySelectedConsumable->Id())
            SelectConsumableWithWidget(widget->Presenter(), *widget);
}

// Applying potions

void ConsumablesPopupWidget::HandleOnApplyConsumableButtonClicked() {
    if (!IsBusy() && !AsksAboutLoss(_currentlySelectedConsumable->EffectAmount())) TrackAndApply();
}

void ConsumablesPopupWidget::HandleOnApplyAllNeededConsumableButtonClicked() {
    if (IsBusy() || !_neededConsumablesToRankUp) return;
    _useNeededPotionsToRank = AsksAboutLoss(XpOfBag());
    if (!_useNeededPotionsToRank) ApplyBag();
}

int ConsumablesPopupWidget::XpOfBag() const {
    int xp = 0;
    for (const auto& [potion, count] : *_neededConsumablesToRankUp) xp += potion->EffectAmount() * count;
    return xp;
}

bool ConsumablesPopupWidget::AsksAboutLoss(int xp) {
    const int lost = RegimentHelper::GetMaxLostXpFromPotion(*_regiment, xp);
    if (lost < 1) return false;
    const auto question = _popups->ShowConsumableConfirmationPopup(
        lost, Guard(this, [this](bool confirmed) { OnLostXpConfirmationPopupClose(confirmed); }));
    question->KeepWhile([self = Ref(this), asked = Stock()] { return self && self->Stock() == asked; });
    Hide();
    return true;
}

void ConsumablesPopupWidget::OnLostXpConfirmationPopupClose(bool confirmed) {
    if (!confirmed) return Close();
    _consumeConfirmed = true;
    Enable();
    _popups->SetCurrentPopup(Ref(this));
    std::exchange(_useNeededPotionsToRank, false) ? ApplyBag() : TrackAndApply();
}

void ConsumablesPopupWidget::TrackAndApply() {
    const std::string id = _currentlySelectedConsumable->Id();
    const Ptr<TrackPurchaseData> purchase = _presenter->Tracking().createPurchaseCall();
    purchase->Item = "apply_xp";
    purchase->Card = id;
    purchase->send();

    const auto steps = RegimentHelper::QueryConsumeWith(*_regiment, _currentlySelectedConsumable->EffectAmount());
    _isCurrentlyApplyingConsumable = _isAwaitingAnswer = true;
    _patience = StartRoutine(AllowClosingAfterTimeOut());
    const Callback answered = Guard(this, [this] { OnAnswered(); });
    _potions->ApplyPotion(_regiment, id, answered, answered);
    RefreshWidgetsOf(id);
    CheckConsumeConfirmationAndApply(steps);
}

engine::Routine ConsumablesPopupWidget::AllowClosingAfterTimeOut() {
    co_yield engine::Seconds{INetworkPopupSender::TimeOut / 1000.0};
    _isCurrentlyApplyingConsumable = false;
}

void ConsumablesPopupWidget::ApplyBag() {
    OrderedMap<std::string, int> counts;
    for (const auto& [potion, count] : *_neededConsumablesToRankUp) counts.Set(potion->Id(), count);
    const auto onSuccess = [this, ids = counts.Keys(), xp = _regiment->CurrentXP(),
                            steps = RegimentHelper::QueryConsumeWith(*_regiment, XpOfBag())] {
        for (const std::string& id : ids) RefreshWidgetsOf(id);
        const bool isDrunk = _presenter->GetRegiment(_regiment->Id())->CurrentXP() != xp;
        if (isDrunk) CheckConsumeConfirmationAndApply(steps);  // else on another device, by another regiment
        OnAnswered();
    };
    _isAwaitingAnswer = true;
    DisableButtons();
    _potions->ApplyPotionsForLevel(_regiment, counts, Guard(this, onSuccess), Guard(this, [this] { OnAnswered(); }));
}

void ConsumablesPopupWidget::OnAnswered() {
    StopRoutine(_patience);
    _isCurrentlyApplyingConsumable = _isAwaitingAnswer = false;
    _regiment = _presenter->GetRegiment(_regiment->Id());
    ReturnToChoosing();
}

void ConsumablesPopupWidget::CheckConsumeConfirmationAndApply(const std::vector<LevelProgress>& steps) {
    _didRegimentChangeXp = _isAnimating = true;
    DisableButtons();
    QueueProgress(steps);
    _visualSteps->AddStep(Make<ExecuteActionVisualStep>(Guard(this, [this] {
        _isAnimating = false;
        ReturnToChoosing();
    })));
    if (!_consumeConfirmed) return;
    for (const auto& widget : _consumableWidgets) {
        widget->Deselect();
        widget->SetState(false);
    }
}

void ConsumablesPopupWidget::QueueProgress(const std::vector<LevelProgress>& steps) {
    for (size_t i = 0; i < steps.size(); ++i) {
        const LevelProgress& step = steps[i];
        const bool isPastCap = _consumeConfirmed && (step.ProgressBefore >= 1 ||  // the regiment was full already
                                                     step.LevelAfter > RegimentHelper::GetVorgauntLevel());
        const bool isFull =
            isPastCap || (_consumeConfirmed && step.LevelAfter == RegimentHelper::GetMaxVorgauntLevel());
        _visualSteps->AddStep(Make<AnimateXpVisualStep>(
            this, AnimateXpVisualStep::Bar{XpSlider, XpPreviewSlider, XpTextLabel}, step,
            _regiment->HasRank(step.LevelAfter + 1), AnimateXpVisualStep::DurationOf(i, steps.size()), isFull));
        if (isPastCap) return;
        if (step.IsLevelUP)
            _visualSteps->AddStep(Make<Consumables::LevelUpVisualStep>(
                *RegimentPortrait, _regiment->LocalizedRankNameForLevel(step.LevelAfter), step, RegimentRankLabel,
                RankText(step.LevelAfter), RankUpSound, *_audio));
    }
}

}  // namespace Diza
