#pragma once
#include "model/alliance/allianceErrors.h"
#include "ui/popups/generic/GenericPopupBase.h"

namespace Diza {

class IAllianceService;

/// Asks for a confirmation before a member is removed, the leader changes or the player leaves.
class AllianceConfirmationPopup final : public GenericPopupBase {
public:
    Event<> OnConfirmation;

    /// Takes a finished text.
    void SetDescription(std::string description) { SetCustomDescription(std::move(description)); }

private:
    void OnRightButtonClicked() override;
    void OnLeftButtonClicked() override { Close(); }
    std::string GetRightButtonSpriteID() const override { return "button_orange"; }
    std::string Title() const override { return "alliance_confirmation_header"; }
    std::string GetLeftButtonLabel() const override { return "alliance_confirmation_cancel"; }
    std::string GetRightButtonLabel() const override { return "alliance_confirmation_okay"; }
    std::string WindowName() const override { return "AllianceConfirmationPopup"; }
};

/// Explains why the server has refused a request.
class AllianceErrorPopup final : public GenericPopupBase {
public:
    /// Raised when the player has closed the popup.
    Event<> OnDismissed;

    void SetError(ParsedAllianceErrorType error);
    void Destroy() { Close(); }

private:
    void OnLeftButtonClicked() override;
    bool EnableRightButton() const override { return false; }
    std::string Title() const override { return "exception_popup_title"; }
    std::string GetLeftButtonLabel() const override { return "close"; }
    std::string WindowName() const override { return Object().Name(); }

    engine::Service<const IAllianceService> _alliances{this};
};

/// Explains how long the leader must have been inactive, and the player a member, for an impeachment.
std::string ImpeachmentRequirementsText(const IAllianceService& alliances);

}  // namespace Diza
