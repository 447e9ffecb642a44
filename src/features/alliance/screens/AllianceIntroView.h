#pragma once
#include "features/alliance/screens/AllianceEntryView.h"
#include "features/alliance/screens/AllianceInputFieldWithError.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

struct AllianceIntroViewData {
    std::vector<AllianceEntryViewData> MatchingAlliances;
    bool MoreWasFound = false;
    bool IsSearchingForAlliance = false;
};

/// The view for a player without an alliance. It lists suggested alliances or the results of a search.
class AllianceIntroView final : public AUITableViewCellSource {
public:
    Event<> OnCloseView, OnCreateAllianceClick;
    Event<const std::string&> OnAllianceListEntryClick;
    /// The argument is the text as it was typed; it may be empty.
    Event<const std::string&> OnSearchForAllianceSubmitted;

    /// ReloadScrollView must be called to show the new data.
    void UpdateViewData(AllianceIntroViewData viewData);
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManager);
    void Show();
    void Hide() { Object().SetActive(false); }
    void ReloadScrollView();
    void HighlightErroneousFields(ParsedAllianceErrorType errorType,
                                  const std::vector<Ptr<ParsedAllianceErrorDetails>>& details);

    int GetNumCells() override { return static_cast<int>(_matchingAlliances.size()); }
    float GetHeightForCellAtIndex(int) override { return static_cast<float>(allianceEntryView->Widget()->Height()); }
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    void OnCloseTapped() { OnCloseView.Raise(); }
    void OnCreateTapped() { OnCreateAllianceClick.Raise(); }
    void OnSearchSubmitted() { OnSearchForAllianceSubmitted.Raise(std::string(searchInputField->Value())); }
    void Shuffle();

    FIELDS_OF(AUITableViewCellSource, searchInputField, moreAllianceAvailableHinTransform, infoPanel, scrollView,
              allianceEntryView)
    ACTIONS(OnCloseTapped, OnCreateTapped, OnSearchSubmitted, Shuffle)

private:
    void OnEntryTapped(const std::string& allianceId) { OnAllianceListEntryClick.Raise(allianceId); }

    Ref<AllianceInputFieldWithError> searchInputField;
    Ref<engine::SceneObject> moreAllianceAvailableHinTransform;
    Ref<engine::UILabel> infoPanel;
    Ref<UIScrollTableView> scrollView;
    Ref<AllianceEntryView> allianceEntryView;  // the template of the rows
    std::vector<AllianceEntryViewData> _matchingAlliances;
};

}  // namespace Diza
