#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIWidget.h"
#include "features/alliance/members/MemberProfileViewData.h"

namespace Diza {

class ITooltipManager;

/// The leader's buttons below the profile of a member or an applicant.
class MemberProfileAdminPanel final : public engine::Component {
public:
    static constexpr int REGULAR_WIDTH = 812, REGULAR_HEIGHT = 460, ADMINISTRATION_MODE_HEIGHT = 531;

    /// The arguments are the player's id and name.
    Event<const std::string&, const std::string&> OnKick, OnTransferLeadership;
    Event<const std::string&> OnAccept, OnDecline;

    void Initialize(MemberProfileViewData viewData) { _viewData = std::move(viewData); }
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManagerUp) { _tooltipManagerUp = std::move(tooltipManagerUp); }
    /// Shows the buttons that the view data allows.
    void Toggle();
    void Disable();
    void UpdateAdminPanelStatus(bool isShowingAdminPanel, bool isMemberOfSameAlliance, bool isPlayerInApplications);
    /// Changes only the look of the button. It still reports taps.
    void EnableAcceptingOfNewMembers(bool canAcceptNewMembers);
    void ShowCantAcceptNewMembersTooltip();

    void OnKickTapped() { OnKick.Raise(_viewData.PlayerId, _viewData.PlayerName); }
    void OnTransferTapped() { OnTransferLeadership.Raise(_viewData.PlayerId, _viewData.PlayerName); }
    void OnAcceptTapped() { OnAccept.Raise(_viewData.PlayerId); }
    void OnDeclineTapped() { OnDecline.Raise(_viewData.PlayerId); }

    FIELDS(backgroundPanel, buttonContainer, applicationsButtonContainer, acceptButton)
    ACTIONS(OnKickTapped, OnTransferTapped, OnAcceptTapped, OnDeclineTapped)

private:
    Ref<engine::UIWidget> backgroundPanel;
    Ref<engine::SceneObject> buttonContainer, applicationsButtonContainer;
    Ref<engine::UIButton> acceptButton;
    MemberProfileViewData _viewData;
    Ptr<ITooltipManager> _tooltipManagerUp;
};

}  // namespace Diza
