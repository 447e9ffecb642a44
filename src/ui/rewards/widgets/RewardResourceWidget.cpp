#include "ui/rewards/widgets/RewardResourceWidget.h"
#include "frame/Callback.h"
#include "frame/naming/Assets.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "ui/cards/cardLooks.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void RewardResourceWidget::Show(Ptr<ITooltipManager> tooltipManager, Ptr<IResourcePresenter> resource,
                                std::string category) {
    _tooltipManager = std::move(tooltipManager);
    _resource = std::move(resource);
    _category = std::move(category);
    Object().SetName("RewardResourceWidget_" + _resource->Type());
    Sprite->SetSpriteName(_resource.As<IUserResourcePresenter>()
                              ? NamingConventions::Assets::RewardIconPrefix(_resource->Type())
                              : _resource->IconName());
    AmountLabel->SetText(PlainText(_resource->Amount()));
}

void RewardResourceWidget::Select() { ShowSelection(SelectedState, TweenSelected, true); }
void RewardResourceWidget::Deselect() { ShowSelection(SelectedState, TweenSelected, false); }

bool RewardResourceWidget::Toggle() {
    SelectedState->IsActive() ? Deselect() : Select();
    return SelectedState->IsActive();
}

void RewardResourceWidget::OnClicked() {
    if (!_tooltipManager) return CallIfSet(OnClick, *this);
    _tooltipManager->CreateTooltipIfNecessary(_resource, Transform().Position(), _category);
}

}  // namespace Diza
