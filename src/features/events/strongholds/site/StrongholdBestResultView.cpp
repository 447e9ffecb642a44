/*
 * Turns a number of wins into a plate category and a star level, and switches the matching objects
 * of the prefab on. Of computes the data, UpdateViewData stores it and Show reads it, so Show must
 * come after UpdateViewData. A category without links in the prefab is logged and leads to a
 * hidden plate.
 */
#include "features/events/strongholds/site/StrongholdBestResultView.h"
#include "base/numbers.h"
#include "features/events/strongholds/site/StrongholdSettings.h"
#include "foundation/logging/DebugLog.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

StrongholdBestResultsViewData StrongholdBestResultsViewData::Of(int battlesWon, const StrongholdSettings& settings) {
    const int perPlate = settings.BattlesPerPlateCategory;
    const int category = Divide(battlesWon, perPlate);
    StrongholdBestResultsViewData data;
    data.Category = static_cast<StrongholdResultPlateCategory>(category);
    data.BattlesWon = battlesWon;
    // The wins beyond the category's start are divided by the wins per star. With 10 battles per
    // plate and 5 star levels, 27 wins give category 2 (Silver), 7 wins left, 2 wins per star and
    // so star level 3.
    data.StarLevel = Divide(battlesWon - category * perPlate, Divide(perPlate, settings.StarLevelsPerCategory));
    data.BestResultsTooltipDescription = Localized("stronghold_tooltip_record_description");
    return data;
}

const StrongholdBestResultView::CategoryLinks* StrongholdBestResultView::ShownLinks() const {
    const auto found = std::ranges::find(_categoryLinks, _data.Category, &CategoryLinks::Category);
    return found == _categoryLinks.end() ? nullptr : &*found;
}

void StrongholdBestResultView::UpdateViewData(StrongholdBestResultsViewData data) {
    _data = std::move(data);
    if (!ShownLinks())
        DebugLog::Error("Prefab does not contain infos for Stronghold result category {0}",
                        static_cast<int>(_data.Category));
}

void StrongholdBestResultView::Show() {
    const CategoryLinks* shown = ShownLinks();
    // Goes through the other categories too, so that a plate shown earlier is switched off.
    for (const CategoryLinks& links : _categoryLinks) {
        SetActiveOf(links.CategoryGo, &links == shown);
        // One object stands for a whole star level: level 3 activates index 2 alone, and level 0
        // activates none.
        for (int star = 0; star < std::ssize(links.StarLevels); ++star)
            links.StarLevels[star]->SetActive(&links == shown && star == _data.StarLevel - 1);
    }
    Object().SetActive(shown);
    if (shown) shown->Digits->SetText(std::to_string(_data.BattlesWon));
}

void StrongholdBestResultView::OnPlateClicked() {
    // The tooltip is placed relative to the grandparent, so the plate must sit at least two levels
    // deep in the scene.
    const Vec3 place = Object().Parent()->Parent()->Transform().Position() - _tooltipAnchorDelta;
    _tooltipManager->CreateTooltipIfNecessary(_data.BestResultsTooltipDescription, place, "");
}

}  // namespace Diza
