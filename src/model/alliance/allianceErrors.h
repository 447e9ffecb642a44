#pragma once
#include "base/fields.h"

namespace Diza {

enum class ParsedAllianceErrorType {
    none,
    player_already_in_alliance,
    invalid_input,
    alliance_does_not_exist,
    not_enough_resources,
    alliance_not_open,
    alliance_full,
    alliance_id_does_not_match,
    leader_cant_leave,
    alliance_error_name_bad_word,
    add_user_failed,
    player_name_not_set,
    you_can_not_kick_yourself,
    alliance_not_apply,
    invalid_iconId,
    something_went_wrong_on_db,
    no_free_application_slots,
    no_alliance,
    no_permission,
    no_impeachment_young_member,
    no_impeachment_active_leader
};
ENUM_NAMES(ParsedAllianceErrorType, none, player_already_in_alliance, invalid_input, alliance_does_not_exist,
           not_enough_resources, alliance_not_open, alliance_full, alliance_id_does_not_match, leader_cant_leave,
           alliance_error_name_bad_word, add_user_failed, player_name_not_set, you_can_not_kick_yourself,
           alliance_not_apply, invalid_iconId, something_went_wrong_on_db, no_free_application_slots, no_alliance,
           no_permission, no_impeachment_young_member, no_impeachment_active_leader)

enum class ParsedAllianceInputFieldType { tag, name, description, search };
ENUM_NAMES(ParsedAllianceInputFieldType, tag, name, description, search)

/// Which input the server has refused, and the reason.
struct ParsedAllianceErrorDetails {
    enum class ErrorType { already_in_use, bad_word, not_enough_chars };

    ParsedAllianceInputFieldType field = ParsedAllianceInputFieldType::tag;
    ErrorType error = ErrorType::already_in_use;

    FIELDS(field, error)
};

ENUM_NAMES(ParsedAllianceErrorDetails::ErrorType, already_in_use, bad_word, not_enough_chars)

struct ParsedAllianceErrorObject {
    ParsedAllianceErrorType errorType = ParsedAllianceErrorType::none;
    std::vector<Ptr<ParsedAllianceErrorDetails>> errorDetails;

    FIELDS(errorType, errorDetails)
};

}  // namespace Diza
