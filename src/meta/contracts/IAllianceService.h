#pragma once
#include "model/alliance/allianceRecords.h"

namespace Diza {

class AllianceSettings;

/// Sends the requests about alliances. All results come as the signals in allianceSignals.h. The service opens no
/// screens.
class IAllianceService {
public:
    virtual ~IAllianceService() = default;

    /// Reads the player's record, so it works before the alliance was fetched.
    virtual bool IsInAlliance() const = 0;
    virtual bool HasOpenApplication(const std::string& playerId) const = 0;
    virtual bool IsMemberOfOwnAlliance(const std::string& playerId) const = 0;
    virtual bool CanAcceptNewMembers() const = 0;
    virtual int MaxAllowedMembers() const = 0;
    /// Returns null until the alliance was fetched.
    virtual Ptr<ParsedAllianceData> OwnAlliance() const = 0;
    virtual AllianceRole MyRole() const = 0;
    /// Whether the time of the known raid is up. Fetching the alliance then brings its reward, or the next raid.
    virtual bool IsRaidOver() const = 0;
    virtual const ::Diza::AllianceSettings& AllianceSettings() const = 0;
    /// Returns null for a player outside the alliance, or when there is no alliance.
    virtual Ptr<ParsedAllianceMember> GetAllianceMemberData(const std::string& playerId,
                                                            const Ptr<ParsedAllianceData>& allianceData) const = 0;

    // Searching

    virtual void FetchAlliance(const std::string& allianceId, AllianceProfile allianceProfileFor) = 0;
    /// Fetches the own alliance again, if it is known, while the player goes on playing.
    virtual void RefreshOwnAlliance() = 0;
    virtual void FetchMatchingAlliances(bool firstTime) = 0;
    virtual void SearchForAlliance(const std::string& allianceName) = 0;
    /// One reply contains all three rankings. It is cached until RemoveAllianceRanking.
    virtual void FetchAllianceRanking(AllianceRankingType rankType) = 0;
    virtual void RemoveAllianceRanking() = 0;

    // Joining and leaving

    virtual void CreateAlliance(const Ptr<CreateOrEditAlliancePayload>& payload, bool hasConfirmedSubstitution) = 0;
    virtual void Apply(const std::string& allianceId) = 0;
    virtual void Join(const std::string& allianceId) = 0;
    virtual void LeaveAlliance(const std::string& allianceId) = 0;

    // Leading

    virtual void EditAlliance(const Ptr<CreateOrEditAlliancePayload>& payload) = 0;
    virtual void FetchPendingApplications(const std::string& allianceId) = 0;
    virtual void Accept(const std::string& playerId) = 0;
    virtual void Decline(const std::string& playerId) = 0;
    virtual void Kick(const std::string& playerId) = 0;
    virtual void TransferLeadership(const std::string& playerId) = 0;

    // Impeaching an inactive leader

    virtual void Impeach(const std::string& allianceId) = 0;
    virtual bool ImpeachmentRequirementsAreMet() const = 0;
    virtual int GetImpeachmentMinLeaderInactivityDays() const = 0;
    virtual int GetImpeachmentMinPlayerJoinedAtDays() const = 0;
};

}  // namespace Diza
