#pragma once
#include "ui/popups/WidgetPopup.h"
#include "ui/popups/standard/PopupWidget.h"

namespace Diza {

class IPopupFactory;
class IRegimentCollection;
class IViewPresenter;

/// Offers to buy the missing amount of a resource with diamonds.
class BuyResourcePopup final : public WidgetPopup<ReplaceResourcePopupWidget> {
public:
    BuyResourcePopup(IViewPresenter& presenter, Ptr<ICostPresenter> resourceToBuy, Ptr<ICostPresenter> resourceCost,
                     Callback onConfirmCallback, Callback onCancelCallback, IPopupFactory& popupFactory);

private:
    void Created() override;
    void OnConfirmed();

    IViewPresenter& _presenter;
    IPopupFactory& _popupFactory;
    Ptr<ICostPresenter> _resourceToBuy;
    Ptr<ICostPresenter> _resourceCost;  // in diamonds
    Callback _onConfirm, _onCancel;
};

/// What the shop has for somebody who can't pay.
struct ShopOffer {
    std::string description;  // a text key
    bool isSoldOut = false;

    bool operator==(const ShopOffer&) const = default;
};

/// Says that a price is too high, and offers to open the shop. Takes localised texts, but for the offer's.
class NotEnoughDiamondsPopup final : public WidgetPopup<NotEnoughDiamondsPopupWidget> {
public:
    NotEnoughDiamondsPopup(Ptr<ICostPresenter> diamondsCost, Callback onConfirm, Callback onCancel, std::string title,
                           std::function<ShopOffer()> offer, std::string confirmButtonText);

private:
    void Created() override;

    Ptr<ICostPresenter> _resourceCost;
    Callback _onConfirm, _onCancel;
    std::string _title, _confirmButtonText;
    std::function<ShopOffer()> _offer;
};

/// Says that too few regiments are fit for a battle. It cancels itself once enough have recovered.
class NotEnoughRegimentsPopup final : public WidgetPopup<NotEnoughRegimentsPopupWidget> {
public:
    NotEnoughRegimentsPopup(IViewPresenter& presenter, int minToBring, Callback onConfirm, Callback onCancel);

    void Close() override;

private:
    void Created() override;
    void ShowRegiments(int available, int sick);

    Ptr<IRegimentCollection> _regiments;
    int _minToBring;
    Callback _onConfirm, _onCancel;
    Subscription _following;
};

}  // namespace Diza
