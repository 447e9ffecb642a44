#include "features/briefing/wargate/PvpWarGateScreenView.h"
#include "engine/ui/UIButton.h"
#include "features/rewards/leaderboards/ILeaderboardService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

void PvpWarGateScreenView::OnCreated() {
    ScreenViewAggregate::OnCreated();
    SetMedalsActive(false);
    Spinner->SetActive(true);
    ExplainOnTap(MedalInfos, "poi_gatetopvp_rank_{0}_description");
    ExplainOnTap(AllianceMedalInfos, "poi_gatetopvp_alliance_rank_{0}_description");
}

void PvpWarGateScreenView::ExplainOnTap(const std::vector<MedalInfo>& medals, std::string_view key) {
    int rank = 0;
    for (const MedalInfo& medal : medals)
        medal.button->clicks.Add(this, [this, medal, description = Format(key, {++rank})] {
            _tooltipManager->CreateTooltip<std::string, PlainTextTooltipWidget>(
                medal.PlayerName->Text() + " - " + Localized(description), medal.GO->Transform());
        });
}

void PvpWarGateScreenView::SetTops(const ParsedTopLastSeason& tops) {
    for (size_t i = 0; i < std::min(tops.rankings.size(), MedalInfos.size()); ++i) {
        MedalInfos[i].PlayerName->SetText(engine::UILabel::Escape(tops.rankings[i]->playerName));
        MedalInfos[i].Points->SetText(std::to_string(tops.rankings[i]->points));
    }
    for (size_t i = 0; i < std::min(tops.allianceRankings.size(), AllianceMedalInfos.size()); ++i) {
        const auto& alliance = tops.allianceRankings[i];
        AllianceMedalInfos[i].PlayerName->SetText(engine::UILabel::Escape("[" + alliance->tag + "] " + alliance->name));
        AllianceMedalInfos[i].Points->SetText(Format("{0}", {alliance->points}));
    }
    Spinner->SetActive(false);
    SetMedalsActive(true);
}

void PvpWarGateScreenView::SetMedalsActive(bool active) {
    for (const auto* medals : {&MedalInfos, &AllianceMedalInfos})
        for (const MedalInfo& medal : *medals) medal.GO->SetActive(active);
}

}  // namespace Diza
