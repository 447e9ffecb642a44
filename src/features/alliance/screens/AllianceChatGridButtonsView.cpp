#include "features/alliance/screens/AllianceChatGridButtonsView.h"
#include "assets/templates/UiUtils.h"
#include "base/numbers.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AllianceChatGridButtonsView::Show(const Vec3& pos, bool showReport) {
    Object().SetActive(true);
    Transform().SetPosition(pos);
    showReport ? SetActiveOf(reportButton, true) : UiUtils::Destroy(reportButton.Get());
    viewProfileButton->SetActive(true);
    bg->SetWidth(Truncate(1 + grid->CellWidth() * static_cast<float>(grid->Children().size()) + Offset));
    grid->Reposition();
}

void AllianceChatGridButtonsView::HideButtons() {
    viewProfileButton->SetActive(false);
    SetActiveOf(reportButton, false);
}

void AllianceChatGridButtonsView::Hide() {
    HideButtons();
    Object().SetActive(false);
}

}  // namespace Diza
