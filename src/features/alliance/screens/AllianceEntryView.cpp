#include "features/alliance/screens/AllianceEntryView.h"
#include "features/alliance/screens/allianceLooks.h"
#include "foundation/StringUtils.h"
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
      CrestPrefab(crestStorage.GetPrefab(data.iconId)) {}

void AllianceEntryView::Initialize(const AllianceEntryViewData& viewData) {
    _allianceId = viewData.AllianceId;
    allianceNameLabel->SetText(PlainName(viewData.AllianceName));
    allianceTagLabel->SetText(AllianceTagText(viewData.AllianceTag));
    allianceRankLabel->SetText(AllianceRankText(viewData.AllianceRank));
    allianceDescriptionLabel->SetText(PlainLine(viewData.AllianceDescription, 80));
    allianceArmyPowerLabel->SetText(StringUtils::ArmyScoreToString(viewData.AllianceArmyPower));
    memberCountLabel->SetText(StringUtils::SafeFormat("{0} / {1}", viewData.MemberCount, viewData.MaxMemberCount));
    questPointsLabel->SetText(std::to_string(viewData.AllianceQuestPoints));
    ShowAllianceStatus(*allianceStatusLabel, *allianceStatusSprite, viewData.Status, viewData.IsFull());
    ShowCrest(*crestIconAnchor, viewData.CrestPrefab, 0.7f);
}

}  // namespace Diza
