#pragma once
#include "model/alliance/allianceErrors.h"
#include "model/alliance/allianceRecords.h"
#include "model/diff/BackendResponse.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "net/messages/DizaMessage.h"
#include "net/messages/Unasked.h"

namespace Diza {

/// The server reports a refused alliance request in a successful reply.
struct ResponseWithPossibleAllianceError : BackendResponseWithStateDiff {
    ParsedAllianceErrorType errorType = ParsedAllianceErrorType::none;

    virtual ParsedAllianceErrorType ErrorType() const { return errorType; }
    bool ContainsAllianceError() const { return ErrorType() != ParsedAllianceErrorType::none; }

    FIELDS_OF(BackendResponseWithStateDiff, errorType)
};

struct ResponseWithAlliance : ResponseWithPossibleAllianceError {
    std::vector<Ptr<ParsedAllianceErrorDetails>> errorDetails;
    Ptr<ParsedAllianceData> alliance;

    FIELDS_OF(ResponseWithPossibleAllianceError, errorDetails, alliance)
};

struct ResponseWithAllianceRanking : ResponseWithPossibleAllianceError {
    std::vector<Ptr<ParsedAllianceRankingData>> ranking, pvpRanking, pvpSeasonRanking;

    FIELDS_OF(ResponseWithPossibleAllianceError, ranking, pvpRanking, pvpSeasonRanking)
};

struct ResponseWithMultipleAlliancesForSearch : ResponseWithPossibleAllianceError {
    std::vector<Ptr<ParsedAllianceData>> alliances;
    std::vector<Ptr<ParsedAllianceErrorDetails>> errorDetails;
    bool moreWasFound = false;

    FIELDS_OF(ResponseWithPossibleAllianceError, alliances, errorDetails, moreWasFound)
};

struct ApplicationResponse : ResponseWithPossibleAllianceError {
    int freeSlots = 0;
    int expiresInHours = 0;

    FIELDS_OF(ResponseWithPossibleAllianceError, freeSlots, expiresInHours)
};

struct DeclineApplicationResponse : ResponseWithPossibleAllianceError {
    std::vector<Ptr<ParsedApplications>> applications;
    Ptr<ParsedAllianceData> alliance;

    FIELDS_OF(ResponseWithPossibleAllianceError, applications, alliance)
};

/// The refusal is in `error`; `errorType` is ignored.
struct FetchPendingApplicationsResponse : ResponseWithPossibleAllianceError {
    std::vector<Ptr<ParsedApplications>> applications;
    Ptr<ParsedAllianceData> alliance;
    Ptr<ParsedAllianceErrorObject> error;

    ParsedAllianceErrorType ErrorType() const override {
        return error ? error->errorType : ParsedAllianceErrorType::none;
    }

    FIELDS_OF(ResponseWithPossibleAllianceError, applications, alliance, error)
};

struct ResponseWithMultipleAlliances : BackendResponse {
    std::vector<Ptr<ParsedAllianceData>> alliances;

    FIELDS(alliances)
};

namespace Network {

/// A request about alliances, for the player whose id is stored on the device. The requests differ only in their name
/// and payload.
class AllianceRequest : public DizaMessage {
public:
    explicit AllianceRequest(std::string className, Value payload = Value::Map())
        : DizaMessage(std::move(className)), _payload(std::move(payload)) {}

    Value Payload() const override { return _payload; }
    bool AddSessionAuth() const override { return true; }

private:
    Value _payload;
};

/// Asks for the player's alliance after others have changed it. The player goes on playing meanwhile.
class GetChangedAlliance final : public AllianceRequest, public Unasked {
public:
    explicit GetChangedAlliance(const std::string& allianceId)
        : AllianceRequest("GetAlliance", Value::Map{{"allianceId", allianceId}}) {}

    bool InputBlockingEnabled() const override { return false; }
};

class LeaveAlliance final : public AllianceRequest {
public:
    explicit LeaveAlliance(const std::string& allianceId)
        : AllianceRequest("LeaveAlliance", Value::Map{{"allianceId", allianceId}}) {}

    bool RequestStateDiff() const override { return true; }
};

}  // namespace Network

}  // namespace Diza
