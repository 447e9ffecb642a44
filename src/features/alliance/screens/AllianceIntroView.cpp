#include "features/alliance/screens/AllianceIntroView.h"
#include "base/Random.h"
#include "engine/layout/LayoutBox.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/plainLine.h"

namespace Diza {

void AllianceIntroView::UpdateViewData(AllianceIntroViewData viewData) {
    _matchingAlliances = std::move(viewData.MatchingAlliances);
    infoPanel->SetText(viewData.IsSearchingForAlliance
                           ? Localized("alliance_search_error_no_result", PlainName(searchInputField->Value()))
                           : Localized("alliance_error_no_fitting_alliance"));
    SetActiveOf(infoPanel, _matchingAlliances.empty());
    moreAllianceAvailableHinTransform->SetActive(viewData.MoreWasFound);
}

void AllianceIntroView::SetTooltipManager(Ptr<ITooltipManager> tooltipManager) {
    searchInputField->SetTooltipManager(std::move(tooltipManager));
}

void AllianceIntroView::Show() {
    Object().SetActive(true);
    searchInputField->SetValue("");
    searchInputField->HideOrReset(true);
}

void AllianceIntroView::ReloadScrollView() {
    engine::LayoutBox::Refresh(Object());
    scrollView->Reload(false);
}

void AllianceIntroView::HighlightErroneousFields(ParsedAllianceErrorType errorType,
                                                 const std::vector<Ptr<ParsedAllianceErrorDetails>>& details) {
    if (errorType == ParsedAllianceErrorType::invalid_input && !details.empty())
        searchInputField->ShowError(details.front()->error);
}

IUITableViewCell* AllianceIntroView::GetCellAtIndex(UIScrollTableView& table, int index) {
    auto* row =
        dynamic_cast<AllianceEntryView*>(table.DequeueCellWithReuseIdentifier(allianceEntryView->ReuseIdentifier()));
    if (!row) {
        row = engine::Instantiate(allianceEntryView.Get());
        row->OnClick.Add(this, &AllianceIntroView::OnEntryTapped);
    }
    row->Initialize(_matchingAlliances.at(index));
    return row;
}

void AllianceIntroView::Shuffle() {
    for (int last = GetNumCells() - 1; last > 0; --last)
        std::swap(_matchingAlliances[last], _matchingAlliances[Random::Range(0, last + 1)]);
    ReloadScrollView();
}

}  // namespace Diza
