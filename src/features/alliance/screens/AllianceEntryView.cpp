#include "features/alliance/screens/AllianceEntryView.h"
#include "features/alliance/screens/allianceLooks.h"
#include "foundation/StringUtils.h"
#include "frame/Follow.h"
#include "model/config/ParsedAllianceConfig.h"
#include "ui/utils/plainLine.h"

namespace Diza {

AllianceEntryViewData::AllianceEntryViewData(const ParsedAllianceData& data, const ParsedAllianceConfig& config,
                                             const CrestStorage& crestStorage)
    : AllianceId(data.id),
      AllianceName(data.name),
      AllianceTag(data.tag),
      AllianceDescription(data.description),
      AllianceRank(data.rank),
      Status(data.status),
      AllianceArmyPower(data.Power()),
      MemberCount(data.MemberCount()),
      MaxMemberCount(config.maxMemberCount),
      AllianceQuestPoints(data.TotalQuestPoints()),
      QuestReset(data.allianceQuest ? data.allianceQuest->nextReset : 0),
      AppliedUntil(data.appliedUntil),
      CrestPrefab(crestStorage.GetPrefab(data.iconId)) {}

void AllianceEntryView::Initialize(const AllianceEntryViewData& viewData) {
    _allianceId = viewData.AllianceId;
    allianceNameLabel->SetText(PlainName(viewData.AllianceName));
    allianceTagLabel->SetText(AllianceTagText(viewData.AllianceTag));
    allianceRankLabel->SetText(AllianceRankText(viewData.AllianceRank));
    allianceDescriptionLabel->SetText(PlainLine(viewData.AllianceDescription, 80));
    allianceArmyPowerLabel->SetText(StringUtils::ArmyScoreToString(viewData.AllianceArmyPower));
    memberCountLabel->SetText(StringUtils::SafeFormat("{0} / {1}", viewData.MemberCount, viewData.MaxMemberCount));
    _questPoints = Follow(
        this, [viewData] { return viewData.QuestPointsNow(); },
        [this](int points) { questPointsLabel->SetText(std::to_string(points)); });
    ShowAllianceStatus(*allianceStatusLabel, *allianceStatusSprite, viewData.Status, viewData.IsFull());
    ShowCrest(*crestIconAnchor, viewData.CrestPrefab, 0.7f);
}

}  // namespace Diza
