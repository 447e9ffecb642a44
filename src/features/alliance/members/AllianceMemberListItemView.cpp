#include "features/alliance/members/AllianceMemberListItemView.h"
#include "base/numbers.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/ColorConstants.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/plainLine.h"

namespace Diza {

namespace {

std::vector<AllianceMemberViewData> RankedMemberRows(const std::vector<Ptr<ParsedAllianceMember>>& members,
                                                     AllianceMemberDisplayMode mode,
                                                     const std::string& localPlayerName) {
    std::vector<AllianceMemberViewData> rows;
    for (const auto& member : members)
        rows.push_back({.Name = member->name,
                        .DisplayMode = mode,
                        .ArmyPower = member->armyScore,
                        .QuestPoints = member->questPoints,
                        .Id = member->userId,
                        .Rank = static_cast<int>(rows.size()) + 1,
                        .AmIAllianceLeader = member->role == ParsedAllianceRole::leader,
                        .AmILocalPlayer = member->name == localPlayerName});
    return rows;
}

}  // namespace

std::vector<AllianceMemberViewData> AllianceMemberViewData::ByArmyPower(std::vector<Ptr<ParsedAllianceMember>> members,
                                                                        const std::string& localPlayerName) {
    StableSort(members, [](const auto& a, const auto& b) { return a->armyScore > b->armyScore; });
    return RankedMemberRows(members, AllianceMemberDisplayMode::ArmyPower, localPlayerName);
}

std::vector<AllianceMemberViewData>
AllianceMemberViewData::ByQuestPoints(std::vector<Ptr<ParsedAllianceMember>> members,
                                      const std::string& localPlayerName) {
    StableSort(members, [](const auto& a, const auto& b) { return a->questPoints > b->questPoints; });
    return RankedMemberRows(members, AllianceMemberDisplayMode::QuestPoints, localPlayerName);
}

void AllianceMemberListItemView::Initialize(const AllianceMemberViewData& data, int, std::string classReuseIdentifier) {
    using enum AllianceMemberDisplayMode;
    _id = data.Id;
    _reuseIdentifier = std::move(classReuseIdentifier);
    rankLabel->SetText(std::to_string(data.Rank));
    nameLabel->SetText(PlainName(data.Name));
    SetActiveOf(questPointsIcon, data.DisplayMode == QuestPoints);
    SetActiveOf(armyPowerIcon, data.DisplayMode == ArmyPower);
    SetActiveOf(trophiesIcon, data.DisplayMode == Trophies);
    valueLabel->SetText(data.DisplayMode == QuestPoints ? std::to_string(data.QuestPoints)
                                                        : StringUtils::ArmyScoreToString(data.ArmyPower));
    backgroundImage->SetColor(data.AmILocalPlayer ? highlightColor : backgroundColor);
    SetActiveOf(crownIcon, data.AmIAllianceLeader);
    SetActiveOf(tagLabel, !data.Tag.empty());
    SetTextOf(tagLabel, PlainLine(data.Tag, 4));
    SetActiveOf(onlineStatusSprite, data.IsOnline.has_value());
    if (onlineStatusSprite && data.IsOnline)
        onlineStatusSprite->SetColor(*data.IsOnline ? ColorConstants::Green : ColorConstants::ErrorRed);
}

void AllianceApplicationsMemberListItemView::Initialize(const AllianceMemberViewData& data, int index,
                                                        std::string classReuseIdentifier) {
    AllianceMemberListItemView::Initialize(data, index, std::move(classReuseIdentifier));
    const auto timeLeft = [expiresAt = static_cast<int>(data.ExpiresAt.value())] {
        const int seconds = std::max(0, DizaTime::CalculateRemainingTime(expiresAt));
        return Localized("alliance_application_expiration", StringUtils::TransformSecondsIntoTimeString2(seconds));
    };
    _timeLeft = Follow(this, timeLeft, [this](const std::string& text) { expirationTimeLabel->SetText(text); });
}

}  // namespace Diza
