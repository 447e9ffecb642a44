#pragma once
#include "model/alliance/allianceErrors.h"
#include "model/alliance/allianceRecords.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class CostPresenter;

struct AllianceFetchedSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
    ::Diza::AllianceProfile AllianceProfile{};
};

/// Fired when the first suggestions have arrived.
struct MatchingAlliancesFetchedSignal {
    std::vector<Ptr<::Diza::ParsedAllianceData>> ParsedAllianceData;
};

/// Fired when further suggestions have arrived.
struct MatchingAllianceUpdatedSignal {
    std::vector<Ptr<::Diza::ParsedAllianceData>> ParsedAllianceData;
};

struct SearchForAlliancesSuccessSignal {
    std::vector<Ptr<ParsedAllianceData>> ParsedAllianceDatas;
    bool MoreWasFound = false;
};

struct SearchForAllianceFailSignal {
    ::Diza::ParsedAllianceErrorType ParsedAllianceErrorType{};
    std::vector<Ptr<::Diza::ParsedAllianceErrorDetails>> ParsedAllianceErrorDetails;
};

/// Fired when the server has refused to found or edit an alliance.
struct AllianceCreationFailSignal {
    ::Diza::ParsedAllianceErrorType ParsedAllianceErrorType{};
    std::vector<Ptr<::Diza::ParsedAllianceErrorDetails>> ParsedAllianceErrorDetails;
};

struct AllianceEditSuccessSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

struct AllianceJoinSuccessSignal {
    bool IsNewlyCreatedAlliance = false;
    Ptr<ParsedAllianceData> AllianceData;
};

/// Fired when the player can't pay for founding an alliance. No request was sent.
struct AllianceInsufficientGoldSignal {
    Ptr<::Diza::CostPresenter> CostPresenter;
    Ptr<::Diza::CreateOrEditAlliancePayload> CreateOrEditAlliancePayload;
};

struct ApplyToAllianceSuccessSignal {
    ApplyToAllianceVO ApplyToAllianceVo;
};

struct AllianceApplicationsReceivedSignal {
    std::vector<Ptr<::Diza::ParsedApplications>> ParsedApplications;
};

struct AllianceRankingReceivedSignal {
    Ptr<AllianceRankings> ParsedAllianceRankingData;
    AllianceRankingType AllianceRanking{};
};

/// Fired when a member was removed or the leader has changed.
struct MemberListChangeSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

/// Fired when the server has refused a request that has no failure signal of its own.
struct AllianceErrorSignal {
    ::Diza::ParsedAllianceErrorType ParsedAllianceErrorType{};
};

/// Fired when the player has left the alliance or was removed from it.
struct AllianceLeftSignal {};

struct ShowWelcomeToAllianceScreenSignal {
    bool IsNewlyCreatedAlliance = false;
};

/// Fired when the player has read in the event log that an application was accepted.
struct ShowWelcomeToAllianceScreenOnAcceptedSignal {};

struct AllianceWelcomeScreenClosedSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

struct CrestLoadingFinishedSignal {
    std::vector<std::pair<std::string, Ref<engine::SceneObject>>> CrestData;
};

}  // namespace Diza
