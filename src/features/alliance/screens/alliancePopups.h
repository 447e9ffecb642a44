#pragma once
#include "features/alliance/model/allianceErrors.h"
#include "ui/popups/generic/GenericPopupBase.h"

namespace Diza {

/// Asks before a member is sent away, the leader changes or the player leaves.
class AllianceConfirmationPopup final : public GenericPopupBase {
public:
    Event<> OnConfirmation;

    /// Takes the text as it is to be read.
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

/// Tells why the server has refused something.
class AllianceErrorPopup final : public GenericPopupBase {
public:
    /// The player has closed it.
    Event<> OnDismissed;

    void SetError(ParsedAllianceErrorType error);
    void Destroy() { Close(); }

private:
    void OnLeftButtonClicked() override;
    bool EnableRightButton() const override { return false; }
    std::string Title() const override { return "exception_popup_title"; }
    std::string GetLeftButtonLabel() const override { return "close"; }
    std::string WindowName() const override { return Object().Name(); }
};

/// How long the leader must have been away, and the player a member, for an impeachment.
std::string ImpeachmentRequirementsText();

}  // namespace Diza
