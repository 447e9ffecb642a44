/*
 * Holds the settings of alliances as plain data: prices, text length ranges, impeachment periods
 * and crest icons. Nothing here applies them. ParsedConfigFile::Check doesn't demand the alliances
 * section, so both this record and the pointers in it can be null.
 */
#pragma once
#include "base/fields.h"
#include "model/config/ParsedCost.h"
#include "model/config/ParsedTextLimitation.h"

namespace Diza {

/// The rules of alliances.
struct ParsedAllianceConfig {
    int maxMemberCount = 0;
    Ptr<ParsedCost> creationCost;
    Ptr<ParsedCost> editCost;
    Ptr<ParsedTextLimitation> allianceNameLength;
    Ptr<ParsedTextLimitation> allianceTagLength;
    Ptr<ParsedTextLimitation> allianceDescriptionLength;
    // Kept as text, so code that compares it with a time has to parse it first.
    std::string impeachmentMinLeaderInactivity;  // such as "7 days"
    std::string impeachmentMinMemberJoinedAt;
    int minHoursBeforePvPContributing = 0;
    std::vector<std::string> unlockedCrestIcons;

    FIELDS(maxMemberCount, creationCost, editCost, allianceNameLength, allianceTagLength, allianceDescriptionLength,
           impeachmentMinLeaderInactivity, impeachmentMinMemberJoinedAt, minHoursBeforePvPContributing,
           unlockedCrestIcons)
};

}  // namespace Diza
