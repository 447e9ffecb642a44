#include "features/alliance/members/MemberProfileAdminPanel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void MemberProfileAdminPanel::Toggle() {
    UpdateAdminPanelStatus(_viewData.IsInAdministrationMode, _viewData.IsMemberOfSameAlliance,
                           _viewData.IsPlayerInApplications);
    EnableAcceptingOfNewMembers(_viewData.CanAcceptNewMembers);
}

void MemberProfileAdminPanel::Disable() {
    UpdateAdminPanelStatus(false, false, false);
    EnableAcceptingOfNewMembers(false);
}

void MemberProfileAdminPanel::UpdateAdminPanelStatus(bool isShowingAdminPanel, bool isMemberOfSameAlliance,
                                                     bool isPlayerInApplications) {
    const bool isApplicant = isShowingAdminPanel && isPlayerInApplications;
    const bool isMember = isShowingAdminPanel && isMemberOfSameAlliance && !isApplicant;
    buttonContainer->SetActive(isMember);
    applicationsButtonContainer->SetActive(isApplicant);
    backgroundPanel->SetSize(REGULAR_WIDTH, isMember || isApplicant ? ADMINISTRATION_MODE_HEIGHT : REGULAR_HEIGHT);
}

void MemberProfileAdminPanel::EnableAcceptingOfNewMembers(bool canAcceptNewMembers) {
    acceptButton->SetState(canAcceptNewMembers ? engine::UIButtonState::Normal : engine::UIButtonState::Disabled);
}

void MemberProfileAdminPanel::ShowCantAcceptNewMembersTooltip() {
    EnableAcceptingOfNewMembers(false);  // The tap has reset the button's colour.
    _tooltipManagerUp->CreateTooltipIfNecessary(Localized("alliance_tooltip_max_members_reached"),
                                                acceptButton->Transform().Position(), "");
}

}  // namespace Diza
