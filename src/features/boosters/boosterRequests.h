#pragma once
#include "model/diff/BackendResponse.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/diff/sectionDiffs.h"
#include "model/state/ParsedBoosterData.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

enum class ParsedBoosterErrorType { none, already_active_booster_type, booster_type_not_owned };
ENUM_NAMES(ParsedBoosterErrorType, none, already_active_booster_type, booster_type_not_owned)

namespace Network {

class ActivateBoosterScroll final : public StateDiffMessage {
public:
    ActivateBoosterScroll(const std::string& userId, const std::string& boosterScrollId)
        : StateDiffMessage("ActivateBoosterScroll", userId, {{"boosterScrollId", boosterScrollId}}) {}
};

/// Contains the three sections of the player's state that a scroll can change.
struct ActivateBoosterScrollResponse : IBackendResponse {
    Ptr<ParsedBoosterData> boosterData;
    Ptr<ParsedInventoryDiff> inventory;
    std::optional<OrderedMap<std::string, Ptr<ParsedRegimentDiff>>> regiments;  // the regiments that it has healed

    Ptr<ParsedUserStateDiff> UserStateDiff() const override {
        const auto diff = Make<ParsedUserStateDiff>();
        diff->boosterData = boosterData;
        diff->inventory = inventory;
        diff->regiments = regiments;
        return diff;
    }
    bool ContainsUserStateDiff() const override { return boosterData || inventory; }

    FIELDS(boosterData, inventory, regiments)
};

struct ResponseWithPossibleBoosterError : BackendResponseWithStateDiff {
    ParsedBoosterErrorType errorType = ParsedBoosterErrorType::none;

    bool ContainsBoosterError() const { return errorType != ParsedBoosterErrorType::none; }

    FIELDS_OF(BackendResponseWithStateDiff, errorType)
};

}  // namespace Network

}  // namespace Diza
