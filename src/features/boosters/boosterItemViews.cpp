#include "features/boosters/boosterItemViews.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void BaseBoosterItemView::Initialize(BoosterItemViewData data) {
    const BoosterItemViewState state = data.Wrapper.State;
    if (!HasName(state)) throw GameError("Argument out of range: state");
    _data = std::move(data);
    SetSpriteOf(Icon, Data().BoosterSprite);
    SetActiveOf(UseContainer, state == BoosterItemViewState::Use);
    SetActiveOf(BuyContainer, state == BoosterItemViewState::Buy);
    // The widgets may still show another state.
    const float brightness = state == BoosterItemViewState::Disabled ? 128 / 255.f : 1;
    Icon->SetColor({brightness, brightness, brightness, 1});
    if (state != BoosterItemViewState::InProgress) SetActiveOf(Vfx, false);
}

std::string BaseBoosterItemView::ReuseIdentifier() const {
    return _data ? std::string(NameOf(_data->MainViewType)) : "";
}

engine::UIWidget* BaseBoosterItemView::Widget() const { return Object().Get<engine::UIWidget>(); }

void BaseBoosterItemView::ClearButtons() {
    if (Button) Button->clicks.Clear();
}

void BaseBoosterItemView::OnUpdatePerSecond() {
    SetTextOf(Text, DizaTime::FormatRemainingTime(Data().Wrapper.Expires));
}

void BaseBoosterItemView::OnStarted() { StartRoutine(ShowVfxLater()); }

engine::Routine BaseBoosterItemView::ShowVfxLater() {
    while (!_data) co_yield engine::NextFrame{};
    co_yield engine::Seconds{0.5f};
    if (_data->Wrapper.IsInProgress()) SetActiveOf(Vfx, true);
}

void BaseBoosterItemView::SetClick(std::function<void()> click) {
    if (Button) Button->clicks.Replace(this, std::move(click));
}

void BoosterItemUseView::Initialize(BoosterItemViewData data) {
    BaseBoosterItemView::Initialize(std::move(data));
    Text->SetText(StringUtils::GetLocalizedString("booster_use"));
    Amount->SetText(std::to_string(Data().Wrapper.InventoryAmount));
    SetClick([this] { Use(); });
}

void BoosterItemBuyView::Initialize(BoosterItemViewData data) {
    BaseBoosterItemView::Initialize(std::move(data));
    Text->SetText(StringUtils::GetLocalizedString("booster_buy"));
    SetClick([this] { OnPurchase.Raise(Data().BoosterId); });
}

void BoosterItemInProgressView::Initialize(BoosterItemViewData data) {
    BaseBoosterItemView::Initialize(std::move(data));
    SetActiveOf(Vfx, true);
    OnUpdatePerSecond();
    SetClick([this] { Use(); });
}

void BoosterItemDisabledView::Initialize(BoosterItemViewData data) {
    BaseBoosterItemView::Initialize(std::move(data));
    Text->SetText(StringUtils::GetLocalizedString("booster_disabled"));
    SetClick([this] { OnTooltip.Raise(Transform().Position()); });
}

void BoosterActivePopupItemView::Initialize(BoosterItemViewData data) {
    BaseBoosterItemView::Initialize(std::move(data));
    SetTextOf(Category, Data().Category);
    SetTextOf(Boost, Data().Boost);
    if (Data().Wrapper.IsInProgress())
        OnUpdatePerSecond();
    else
        SetActiveOf(Text, false);
    InfoButton->clicks.Add(this, [this] { Use(); });
}

void BoosterActivePopupItemView::ClearButtons() {
    BaseBoosterItemView::ClearButtons();
    InfoButton->clicks.Clear();
}

}  // namespace Diza
