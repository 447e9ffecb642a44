#pragma once
#include "base/fields.h"

namespace Diza {

/// The kind of an entry. Each kind has its own tab.
enum class EventlogType { battle, alliance, pve };
ENUM_NAMES(EventlogType, battle, alliance, pve)

enum class ParsedEventlogAllianceActionType {
    application_accepted,
    application_declined,
    kicked,
    leadership_transferred,
    promotion,
    alliance_reward_ready,
    alliance_quest_ready,
    no_alliance,
    leadership_lost_impeachment
};
ENUM_NAMES(ParsedEventlogAllianceActionType, application_accepted, application_declined, kicked, leadership_transferred,
           promotion, alliance_reward_ready, alliance_quest_ready, no_alliance, leadership_lost_impeachment)

struct ParsedEventlogDetails {
    std::string shireId;
    std::string userId;
    ParsedEventlogAllianceActionType action = ParsedEventlogAllianceActionType::application_accepted;
    std::string allianceName;
    std::string actionSourceName;
    std::string identifier;  // the id of a point of interest, or the art package of a ship
    std::string eventId;
    std::string playerName;
    std::string missionType;
    double difficulty = 0;

    FIELDS(shireId, userId, action, allianceName, actionSourceName, identifier, eventId, playerName, missionType,
           difficulty)
};

/// One entry of the event log as the server sends it.
struct ParsedEventlogItem {
    EventlogType historyType = EventlogType::battle;
    int createdAt = 0;
    Ptr<ParsedEventlogDetails> details;

    FIELDS(historyType, createdAt, details)
};

}  // namespace Diza
