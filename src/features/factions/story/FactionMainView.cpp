#include "features/factions/story/FactionMainView.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIPanel.h"
#include "features/factions/model/FactionIdExtensions.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void FactionMainView::OnCreated() {
    ClosableView::OnCreated();
    scrollBar->changes.Add(this, &FactionMainView::UpdateJumpButton);
    _energyView->OnEnergyButtonClicked.Add(this, &FactionMainView::RaiseEnergyButtonClicked);
}

void FactionMainView::Initialize(FactionMainViewData data) {
    const bool isOtherFaction = data.FactionId != DisplayedFaction();
    viewData = std::move(data);
    if (isOtherFaction) BuildChapterMarkers();
    _factionName->SetText(FactionIdExtensions::GetName(viewData.FactionId));
    UpdateEnergy(viewData.FactionEnergy);
    _progressBar->SetValue(static_cast<float>(viewData.StageProgress) /
                           static_cast<float>(std::max(viewData.StageCount, 1)));
    _progressBarSprite->SetColor(viewData.ProgressColor);
    UpdateJumpButton();
}

void FactionMainView::Show() {
    Object().SetActive(true);
    _energyView->Show();
}

void FactionMainView::Hide() {
    _energyView->Hide();
    Object().SetActive(false);
}

void FactionMainView::BuildChapterMarkers() {
    for (const auto& marker : std::exchange(_chapterLabels, {})) marker->Object().Destroy();
    const auto* background = dynamic_cast<const engine::UISprite*>(scrollBar->Background());
    if (!background || !background->Sprite()) return;

    SetActiveOf(_chapterLabel, true);
    engine::LayoutBox::Refresh(Object());
    const engine::UISpriteData& picture = *background->Sprite();
    const float left = static_cast<float>(picture.borderLeft) / picture.pixels,
                right = static_cast<float>(picture.borderRight) / picture.pixels;
    const float span = static_cast<float>(background->Width() + _scrollBarThumb->Width());
    const float segment = (span - left - right) / static_cast<float>(std::max(viewData.ChapterCount, 1));
    const float start = left - (segment + span) / 2;
    for (int chapter = 1; chapter <= viewData.ChapterCount; ++chapter) {
        engine::UILabel& marker =
            *_chapterLabels.emplace_back(engine::Instantiate(_chapterLabel.Get(), &scrollBar->Object()));
        marker.SetText(std::to_string(chapter));
        marker.SetWidth(RoundToInt(segment));
        marker.Transform().SetLocalPosition(
            {start + segment * static_cast<float>(chapter), _chapterLabel->Transform().LocalPosition().y, 0});
    }
    SetActiveOf(_chapterLabel, false);
}

void FactionMainView::InitializeJumpButton() {
    scrollView = _mapContainerTransform->GetInChildren<engine::UIScrollView>(engine::Search::All);
    if (scrollView) scrollView->SetBars(scrollBar, nullptr);
    UpdateJumpButton();
}

void FactionMainView::UpdateJumpButton() {
    if (!scrollView) return;
    const engine::UIPanel& window = *scrollView->Panel();
    const engine::UIWidget* stage = viewData.SelectedStage ? &viewData.SelectedStage->Widget() : nullptr;
    SetActiveOf(_jumpButton, stage && !window.Shows(*stage));
    const bool pointsLeft = !stage || window.WorldCorners()[0].x > stage->WorldCorners()[0].x;
    _jumpButtonSprite->SetFlip(pointsLeft ? engine::UIFlip::None : engine::UIFlip::Horizontal);
}

}  // namespace Diza
