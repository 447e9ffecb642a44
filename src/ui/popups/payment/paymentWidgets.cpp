#include "ui/popups/payment/paymentWidgets.h"
#include "frame/naming/Assets.h"
#include "meta/presenters/CostPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

namespace {

void ShowBoughtResource(CostWidget& widget, const std::string& type, float amount) {
    widget.SetCurrency(NamingConventions::Assets::RewardIconPrefix(type));
    widget.SetCost(CostPresenter::TextOf(amount));
}

}  // namespace

void PaymentFailedPopupWidget::Show(std::string localizedTitle, std::string localizedDescription,
                                    std::string localizedButtonText, Callback onCloseAction) {
    Title->SetText(std::move(localizedTitle));
    Description->SetText(std::move(localizedDescription));
    ButtonText->SetText(std::move(localizedButtonText));
    OnCloseAction = std::move(onCloseAction);
}

void PaymentSuccessfulPopupWidget::SetIllustrationType(std::string_view resource) {
    SetActiveOf(_diamondIllustration, resource == "hardCurrency");
    SetActiveOf(_goldIllustration, resource != "hardCurrency");
}

void PaymentSuccessfulPopupWidget::SetReward(const Ptr<IResourcePresenter>& resourcePresenter) {
    SetActiveOf(resourceDisplay, static_cast<bool>(resourcePresenter));
    SetIllustrationType(resourcePresenter ? resourcePresenter->Type() : "");
    if (resourcePresenter) ShowBoughtResource(*resourceDisplay, resourcePresenter->Type(), resourcePresenter->Amount());
}

void RewardView::UpdateView(const std::string& resourceType, float amount) {
    ShowBoughtResource(*_costWidget, resourceType, amount);
}

void PaymentSuccessfulMultipleRewardPopupWidget::SetIllustrationType(std::string_view resource) {
    SetActiveOf(_diamondIllustration, resource == "hardCurrency");
    SetActiveOf(_goldIllustration, resource == "gold");
}

void PaymentSuccessfulMultipleRewardPopupWidget::UpdatePopup(std::string_view resourceType,
                                                             const std::vector<Ptr<IResourcePresenter>>& rewards) {
    SetIllustrationType(resourceType);
    for (size_t i = 0; i < _rewards.size(); ++i) {
        SetActiveOf(_rewards[i], i < rewards.size());
        if (i < rewards.size()) _rewards[i]->UpdateView(rewards[i]->Type(), rewards[i]->Amount());
    }
    _table->Reposition();
}

}  // namespace Diza
