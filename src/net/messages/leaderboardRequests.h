#pragma once
#include "net/messages/DizaMessage.h"
#include "net/messages/Unasked.h"

// The calls about rankings and their seasons.

namespace Diza::Network {

/// The game collects by itself, so the player goes on playing meanwhile.
class CollectLeaderboardRewards final : public SessionMessage, public Unasked {
public:
    CollectLeaderboardRewards(const std::string& userId, const std::string& boardType, const std::string& season,
                              const std::string& txId)
        : SessionMessage("CollectLeaderboardRewards", userId,
                         {{"boardType", boardType}, {"season", season}, {"txId", txId}}) {}
    bool InputBlockingEnabled() const override { return false; }
};

class LeaderboardPreviousSeasonTop3 final : public SessionMessage {
public:
    explicit LeaderboardPreviousSeasonTop3(const std::string& userId)
        : SessionMessage("LeaderboardPreviousSeasonTop3", userId) {}
};

class LeaderboardSeasonEnded final : public SessionMessage, public Unasked {
public:
    explicit LeaderboardSeasonEnded(const std::string& userId) : SessionMessage("LeaderboardSeasonEnded", userId) {}
    bool InputBlockingEnabled() const override { return false; }
};

class RequestLeaderboard final : public SessionMessage {
public:
    explicit RequestLeaderboard(const std::string& userId) : SessionMessage("RequestLeaderboard", userId) {}
    RequestLeaderboard(const std::string& userId, const std::string& boardType) : RequestLeaderboard(userId) {
        AddParameter("boardType", boardType);
    }
};

class RequestPlayerProfiles final : public SessionMessage {
public:
    RequestPlayerProfiles(const std::string& userId, const std::vector<std::string>& userIds)
        : SessionMessage("RequestPlayerProfiles", userId, {{"userIds", userIds}}) {}
};

class RequestRanking final : public SessionMessage {
public:
    explicit RequestRanking(const std::string& userId) : SessionMessage("RequestRanking", userId) {}
    RequestRanking(const std::string& userId, const std::string& category) : RequestRanking(userId) {
        AddParameter("category", category);
    }
};

}  // namespace Diza::Network
