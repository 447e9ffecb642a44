#include "features/alliance/screens/alliancePopups.h"
#include "meta/contracts/IAllianceService.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

const char* KeyOfAllianceError(ParsedAllianceErrorType error) {
    using enum ParsedAllianceErrorType;
    // clang-format off
    static constexpr std::pair<ParsedAllianceErrorType, const char*> allianceErrors[] = {
        {player_already_in_alliance,   "alliance_error_already_in_alliance"},
        {alliance_does_not_exist,      "alliance_error_invalid_alliance"},
        {alliance_not_open,            "alliance_error_alliance_closed"},
        {alliance_full,                "alliance_error_alliance_full"},
        {alliance_id_does_not_match,   "alliance_error_invalid_alliance"},
        {leader_cant_leave,            "alliance_error_leave_as_leader"},
        {alliance_error_name_bad_word, "alliance_error_name_bad_word"},
        {add_user_failed,              "alliance_error_add_user_failed"},
        {player_name_not_set,          "alliance_error_player_name_not_set"},
        {you_can_not_kick_yourself,    "alliance_error_you_can_not_kick_yourself"},
        {alliance_not_apply,           "alliance_error_alliance_not_apply"},
        {invalid_iconId,               "alliance_error_invalid_iconId"},
        {something_went_wrong_on_db,   "alliance_error_something_went_wrong_on_db"},
        {no_free_application_slots,    "alliance_error_no_free_application_slots"},
        {no_alliance,                  "alliance_error_no_alliance"},
        {no_permission,                "alliance_error_no_permission"},
    };
    // clang-format on
    for (const auto& [known, key] : allianceErrors)
        if (known == error) return key;
    return "alliance_unknown_error";
}

}  // namespace

void AllianceConfirmationPopup::OnRightButtonClicked() {
    OnConfirmation.Raise();
    Close();
}

void AllianceErrorPopup::SetError(ParsedAllianceErrorType error) {
    const bool isOfImpeachment = error == ParsedAllianceErrorType::no_impeachment_young_member ||
                                 error == ParsedAllianceErrorType::no_impeachment_active_leader;
    SetCustomDescription(isOfImpeachment ? ImpeachmentRequirementsText(*_alliances)
                                         : Localized(KeyOfAllianceError(error)));
}

void AllianceErrorPopup::OnLeftButtonClicked() {
    OnDismissed.Raise();
    Close();
}

std::string ImpeachmentRequirementsText(const IAllianceService& alliances) {
    return Localized("alliance_confirmation_impeach_leader_requirements",
                     alliances.GetImpeachmentMinLeaderInactivityDays(),
                     alliances.GetImpeachmentMinPlayerJoinedAtDays());
}

}  // namespace Diza
