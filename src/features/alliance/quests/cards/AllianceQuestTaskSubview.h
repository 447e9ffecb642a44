#pragma once
#include "features/alliance/quests/cards/cardViewData.h"
#include "ui/kit/viewContracts.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class AllianceQuestCardView;

/// The row of the player's quest cards. Each slot keeps its card, so that the card can flip to the next quest of the
/// slot.
class AllianceQuestTaskSubview final : public AUITableViewCellSource, public IView<AllianceQuestTaskSubviewData> {
public:
    // Raised for any of the cards
    Event<const std::string&, int, int> OnRerollClicked;
    Event<int> OnRerollCompleted;

    void Initialize(AllianceQuestTaskSubviewData viewData) override;
    engine::Transform& Transform() const override { return _questTable->Transform(); }
    void Show();
    void Hide() { _questTable->Object().SetActive(false); }
    void UpdateCells();
    void ResetCardAnimations();

    int GetNumCells() override { return static_cast<int>(_viewData.CardViewDataSet.size()); }
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    FIELDS_OF(AUITableViewCellSource, _questTable)

private:
    AllianceQuestCardView& CreateCard();
    void RerollRequested(const std::string& questId, int slotId, int rerollCost) {
        OnRerollClicked.Raise(questId, slotId, rerollCost);
    }
    void RerollCompleted(int slotId) { OnRerollCompleted.Raise(slotId); }

    Ref<UIScrollTableView> _questTable;
    AllianceQuestTaskSubviewData _viewData;
    std::vector<Ref<AllianceQuestCardView>> _cards;
};

}  // namespace Diza
