#pragma once
#include "features/alliance/model/allianceErrors.h"
#include "features/alliance/model/allianceRecords.h"

namespace engine {
class SceneObject;
}

namespace Diza {

class CostPresenter;

struct AllianceFetchedSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
    ::Diza::AllianceProfile AllianceProfile{};
};

/// The first suggestions have arrived.
struct MatchingAlliancesFetchedSignal {
    std::vector<Ptr<::Diza::ParsedAllianceData>> ParsedAllianceData;
};

/// Further suggestions have arrived.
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

/// Founding or editing was refused.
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

/// The player can't pay for founding; nothing was sent.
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

/// A member was removed, or the leader has changed.
struct MemberListChangeSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

/// A request without a failure signal of its own was refused.
struct AllianceErrorSignal {
    ::Diza::ParsedAllianceErrorType ParsedAllianceErrorType{};
};

/// The player has left the alliance, or was removed from it.
struct AllianceLeftSignal {};

struct ShowWelcomeToAllianceScreenSignal {
    bool IsNewlyCreatedAlliance = false;
};

/// The player has read in the event log that an application was accepted.
struct ShowWelcomeToAllianceScreenOnAcceptedSignal {};

struct AllianceWelcomeScreenClosedSignal {
    Ptr<::Diza::ParsedAllianceData> ParsedAllianceData;
};

struct CrestLoadingFinishedSignal {
    std::vector<std::pair<std::string, Ref<engine::SceneObject>>> CrestData;
};

}  // namespace Diza
