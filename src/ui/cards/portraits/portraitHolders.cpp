#include "ui/cards/portraits/portraitHolders.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void ARegimentPortraitWidgetWrapper::Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                                          std::string category) {
    Category = std::move(category);
    if (_portrait) _portrait->Dispose();
    Regiment = std::move(regiment);
    _portrait = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(Container, Vec3());
    _portrait->Show(Regiment, displayOptions, UpdateBorderOnInit());
    _portrait->RegisterClickObserver(*this);
    if (AmountFontSize > 0) _portrait->amountLabel->SetFontSize(AmountFontSize);
    if (auto* animator = Get<IPortraitStackSize>())
        animator->StartAt(Regiment->CurrentStackSize(), *_portrait->amountLabel);
}

void ARegimentPortraitWidgetWrapper::AnimateStackSize(int newStackSize) {
    if (auto* animator = Get<IPortraitStackSize>()) animator->ChangeTo(newStackSize);
}

void RegimentRewardPortraitWidget::HandleOnClicked(RegimentPortraitWidget& widget) {
    ARegimentPortraitWidgetWrapper::HandleOnClicked(widget);
    _tooltipManager->CreateTooltipIfNecessary(Regiment, _portrait->Transform().Position());
}

}  // namespace Diza
