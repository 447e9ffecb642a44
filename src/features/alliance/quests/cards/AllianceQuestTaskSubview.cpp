#include "features/alliance/quests/cards/AllianceQuestTaskSubview.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/alliance/quests/cards/AllianceQuestCardView.h"

namespace Diza {

void AllianceQuestTaskSubview::Initialize(AllianceQuestTaskSubviewData viewData) {
    constexpr auto slot = &AllianceQuestCardViewData::SlotId;
    const bool hasSameSlots = std::ranges::equal(_viewData.CardViewDataSet, viewData.CardViewDataSet, {}, slot, slot);
    _viewData = std::move(viewData);
    _questTable->SetCellSourceDelegate(this);
    if (!hasSameSlots) return _questTable->Reload(false);
    UpdateCells();
}

void AllianceQuestTaskSubview::Show() {
    _questTable->Object().SetActive(true);
    UpdateCells();
}

void AllianceQuestTaskSubview::UpdateCells() {
    for (int index = 0; index < GetNumCells(); ++index)
        if (auto* card = dynamic_cast<AllianceQuestCardView*>(_questTable->GetCellAtIndex(index)))
            card->Initialize(_viewData.CardViewDataSet[index]);
}

void AllianceQuestTaskSubview::ResetCardAnimations() {
    for (const auto& card : _cards) card->ResetUpdateInProgressAnimation();
}

float AllianceQuestTaskSubview::GetHeightForCellAtIndex(int) {
    return _viewData.CardPrefab ? static_cast<float>(Ref(_viewData.CardPrefab->Get<engine::UIWidget>())->Width()) : 0;
}

IUITableViewCell* AllianceQuestTaskSubview::GetCellAtIndex(UIScrollTableView& scrollView, int index) {
    const AllianceQuestCardViewData& data = _viewData.CardViewDataSet.at(index);
    auto* card = dynamic_cast<AllianceQuestCardView*>(scrollView.DequeueCellWithReuseIdentifier(data.ReuseIdentifier));
    if (!card) card = &CreateCard();
    card->Object().SetName(data.ReuseIdentifier);
    card->Initialize(data);
    return card;
}

AllianceQuestCardView& AllianceQuestTaskSubview::CreateCard() {
    const auto card = UiUtils::ResourcesManager().InstantiatePrefab<AllianceQuestCardView>(_viewData.CardPrefab);
    card->OnRerollClicked.Add(this, &AllianceQuestTaskSubview::RerollRequested);
    card->OnRerollCompleted.Add(this, &AllianceQuestTaskSubview::RerollCompleted);
    _cards.push_back(card);
    return *card;
}

}  // namespace Diza
