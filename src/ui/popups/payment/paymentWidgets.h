#pragma once
#include "engine/ui/UITable.h"
#include "ui/popups/standard/PopupWidget.h"
#include "ui/widgets/cost/CostWidget.h"

namespace Diza {

class IResourcePresenter;

/// Says that a payment has failed. PaymentFailedPopup destroys it.
class PaymentFailedPopupWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, Description, ButtonText;
    Callback OnCloseAction;

    void Show(std::string localizedTitle, std::string localizedDescription, std::string localizedButtonText,
              Callback onCloseAction);
    void HandleOnCloseClicked() { CallIfSet(OnCloseAction); }

    FIELDS_OF(DizaUIWidget, Title, Description, ButtonText)
    ACTIONS(HandleOnCloseClicked)
};

/// Shows what a payment has bought.
class PaymentSuccessfulPopupWidget final : public PopupWidget {
public:
    Ref<CostWidget> resourceDisplay;

    /// Shows the illustration of diamonds for diamonds, and that of gold for everything else.
    void SetIllustrationType(std::string_view resource);
    void SetReward(const Ptr<IResourcePresenter>& resourcePresenter);

    FIELDS_OF(PopupWidget, resourceDisplay, _diamondIllustration, _goldIllustration)

private:
    bool EndsWithScreen() const override { return false; }

    Ref<engine::UISprite> _diamondIllustration, _goldIllustration;
};

/// One of several things that a payment has bought.
class RewardView final : public engine::Component {
public:
    void UpdateView(const std::string& resourceType, float amount);

    FIELDS(_costWidget)

private:
    Ref<CostWidget> _costWidget;
};

class PaymentSuccessfulMultipleRewardPopupWidget final : public PopupWidget {
public:
    void SetIllustrationType(std::string_view resource);
    /// Shows as many of the rewards as it has rows.
    void UpdatePopup(std::string_view resourceType, const std::vector<Ptr<IResourcePresenter>>& rewards);

    FIELDS_OF(PopupWidget, _diamondIllustration, _goldIllustration, _table, _rewards)

private:
    bool EndsWithScreen() const override { return false; }

    Ref<engine::UISprite> _diamondIllustration, _goldIllustration;
    Ref<engine::UITable> _table;
    std::vector<Ref<RewardView>> _rewards;
};

}  // namespace Diza
