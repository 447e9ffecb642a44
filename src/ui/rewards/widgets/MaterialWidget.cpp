#include "ui/rewards/widgets/MaterialWidget.h"
#include "frame/Callback.h"
#include "ui/cards/cardLooks.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/utils/NumberDisplayHelper.h"

namespace Diza {

void MaterialWidget::Init(Ptr<IMaterialPresenter> material, std::function<void(MaterialWidget&)> onClick) {
    _material = std::move(material);
    Sprite->SetSpriteName(_material->SpriteName());
    AmountLabel->SetText(NumberDisplayHelper::KiloFormat(_material->Amount()));
    Button->clicks.Replace(this, [this, onClick] { CallIfSet(onClick, *this); });
}

void MaterialWidget::Select() { ShowSelection(SelectedState, TweenSelected, true); }
void MaterialWidget::Deselect() { ShowSelection(SelectedState, TweenSelected, false); }

bool MaterialWidget::Toggle() {
    SelectedState->IsActive() ? Deselect() : Select();
    return SelectedState->IsActive();
}

}  // namespace Diza
