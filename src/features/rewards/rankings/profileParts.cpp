#include "features/rewards/rankings/profileParts.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIButton.h"
#include "features/rewards/leaderboards/leaderboardReplies.h"
#include "ui/cards/portraits/RegimentPreviewPortraitWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/tooltips/contents/briefingTooltipPresenters.h"

namespace Diza {

std::string ProfileRankText(int rank, const std::string& estimatedRankBracket) {
    return estimatedRankBracket.empty() ? std::to_string(std::max(rank, 0)) : Localized(estimatedRankBracket);
}

void ShowProfilePortraits(engine::UIGrid& grid, const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments,
                          std::function<ITooltipManager&()> tooltips) {
    for (engine::SceneObject* portrait : std::vector(grid.Object().Children())) UiUtils::Destroy(portrait);
    std::vector<Ptr<ParsedStatefulRegiment>> strongestFirst;
    for (const auto& [id, regiment] : regiments) strongestFirst.push_back(regiment);
    StableSort(strongestFirst, [](const auto& a, const auto& b) { return a->score > b->score; });

    for (const auto& regiment : strongestFirst) {
        const auto card = UiUtils::ResourcesManager().GetInstance<RegimentPreviewPortraitWidget>(grid.Object(), Vec3());
        card->Show(regiment, {.KeepImprovementHidden = true});
        if (!card->RudavudRegiment) {
            card->Dispose();
            continue;
        }
        card->LookLikeStranger();
        Ref(card->Get<engine::UIButton>())->clicks.Replace(&grid, [tooltips, card, regiment] {
            tooltips().CreateTooltipIfNecessary(
                Make<BattleBriefingRegimentSimplePresenter>(*regiment, *card->RudavudRegiment),
                card->Transform().Position());
        });
    }
    grid.Reposition();
}

}  // namespace Diza
