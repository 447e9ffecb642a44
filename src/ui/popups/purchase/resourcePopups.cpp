#include "ui/popups/purchase/resourcePopups.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentCollection.h"
#include "ui/widgets/cost/CostWidget.h"

namespace Diza {

BuyResourcePopup::BuyResourcePopup(IViewPresenter& presenter, Ptr<ICostPresenter> resourceToBuy,
                                   Ptr<ICostPresenter> resourceCost, Callback onConfirmCallback,
                                   Callback onCancelCallback, IPopupFactory& popupFactory)
    : _presenter(presenter),
      _popupFactory(popupFactory),
      _resourceToBuy(std::move(resourceToBuy)),
      _resourceCost(std::move(resourceCost)),
      _onConfirm(std::move(onConfirmCallback)),
      _onCancel(std::move(onCancelCallback)) {}

void BuyResourcePopup::Created() {
    const auto missing = UiUtils::ResourcesManager().GetInstance<CostWidget>();
    missing->SetMissingCostPresenter(_resourceToBuy);
    _widget->ReparentWidgetIntoPopup(missing->Object());

    std::string description = "Spend_Diamonds_Popup_Description_" + _resourceToBuy->Type();
    if (!LocalizationManager::LocalizationExists(description)) description = "Spend_Diamonds_Popup_Description";
    const std::string amount = _resourceCost->LocalizedCost();
    const std::string currency = Localized(_resourceCost->TypeName());
    _widget->Show(Localized("Spend_Diamonds_Popup_Title", amount, currency), Localized(description, amount, currency),
                  Localized("Barracks_UseResource_Cancel"), CloseThen(_onCancel),
                  Localized("Barracks_UseResource_Confirm"), CloseThen([this] { OnConfirmed(); }), _resourceCost);
    // The money changer offers what is missing now, at the price of the day.
    const auto offer = [this] {
        const int missing = _presenter.CanAfford(_resourceToBuy, false) ? 0 : _resourceToBuy->MissingCurrencyAmount();
        return std::pair(missing, DizaTime::UtcLastMidnight());
    };
    FollowChanges(_widget.Get(), offer, [this] { _widget->OnCloseClick(); });
}

void BuyResourcePopup::OnConfirmed() {
    if (_presenter.CanAfford(_resourceCost, true)) return CallIfSet(_onConfirm);
    CallIfSet(_onCancel);
    _popupFactory.ShowNotEnoughDiamondsPopup(_resourceCost, "replace");
}

NotEnoughDiamondsPopup::NotEnoughDiamondsPopup(Ptr<ICostPresenter> diamondsCost, Callback onConfirm, Callback onCancel,
                                               std::string title, std::function<ShopOffer()> offer,
                                               std::string confirmButtonText)
    : _resourceCost(std::move(diamondsCost)),
      _onConfirm(std::move(onConfirm)),
      _onCancel(std::move(onCancel)),
      _title(std::move(title)),
      _confirmButtonText(std::move(confirmButtonText)),
      _offer(std::move(offer)) {}

void NotEnoughDiamondsPopup::Created() {
    _widget->Show({}, {}, Localized("Diamonds_Popup_Shop_Cancel"), CloseThen(_onCancel), _confirmButtonText,
                  CloseThen(_onConfirm));
    _widget->Resource->SetSpriteName(_resourceCost->IconName());
    Follow(
        _widget.Get(), [this] { return std::pair(_resourceCost->LocalizedCost(), _offer()); },
        [this](const auto& now) {
            const auto& [amount, offer] = now;
            const std::string currency = Localized(_resourceCost->TypeName());
            SetTextOf(_widget->Title, StringUtils::SafeFormat(_title, amount, currency));
            SetTextOf(_widget->Description, Localized(offer.description, amount, currency));
            // The shop's bare shelf is nothing to send the player to.
            _widget->ConfirmButton->Get<engine::UISprite>()->SetSpriteName(offer.isSoldOut ? "button_blue"
                                                                                           : "button_gold");
        });
}

NotEnoughRegimentsPopup::NotEnoughRegimentsPopup(IViewPresenter& presenter, int minToBring, Callback onConfirm,
                                                 Callback onCancel)
    : _regiments(presenter.GetRegimentCollection()),
      _minToBring(minToBring),
      _onConfirm(std::move(onConfirm)),
      _onCancel(std::move(onCancel)) {}

void NotEnoughRegimentsPopup::Created() {
    _widget->Show(Localized("Not_Enough_Regiments_Popup_Title"), {}, Localized("Not_Enough_Regiments_Popup_Cancel"),
                  CloseThen(_onCancel), Localized("Not_Enough_Regiments_Popup_Button"), CloseThen(_onConfirm));
    const auto regiments = [this] {
        return std::pair(_regiments->NumAvailableRegiments(), _regiments->NumSickRegiments());
    };
    _following = Follow(_widget.Get(), regiments, [this](const auto& now) { ShowRegiments(now.first, now.second); });
}

void NotEnoughRegimentsPopup::Close() {
    _following.End();
    WidgetPopup::Close();
}

void NotEnoughRegimentsPopup::ShowRegiments(int available, int sick) {
    if (available >= _minToBring) return _widget->OnCloseClick();
    _widget->Description->SetText(
        Localized("Not_Enough_Regiments_Popup_Description", _minToBring, available + sick, available));
}

}  // namespace Diza
