#pragma once
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UIScrollView.h"
#include "features/factions/energy/FactionEnergyPopupViewData.h"
#include "features/factions/energy/GeneratingValueView.h"
#include "features/factions/screens/ClosableView.h"
#include "features/factions/story/FactionMainViewData.h"

namespace Diza {

/// The frame around a faction's map, with energy, progress and the chapters' scroll bar. A button leads back to the
/// selected stage when it is not visible.
class FactionMainView final : public ClosableView, public IView<FactionMainViewData> {
public:
    Event<> InfoButtonClicked;
    Event<FactionEnergyPopupSource> EnergyButtonClicked;
    Event<std::string> JumpToButtonClicked;  // the argument is the stage's id

    /// The map must be in its container already.
    void Initialize(FactionMainViewData data) override;
    /// Must be called when the map has its size.
    void InitializeJumpButton();
    void SetEnergy(const FactionEnergyData& data) { _energyView->UpdateViewData(data); }
    void UpdateEnergy(const FactionEnergyData& data) { _energyView->Initialize(data); }
    void Show();
    void Hide();

    FactionId DisplayedFaction() const { return viewData.FactionId; }
    engine::SceneObject& MapContainer() const { return *_mapContainerTransform; }
    engine::Transform& EnergyTransform() const { return _energyView->Transform(); }
    engine::Transform& Transform() const override { return Component::Transform(); }

    void OnInfoClicked() { InfoButtonClicked.Raise(); }
    void OnJumpClicked() { JumpToButtonClicked.Raise(viewData.SelectedStage->StageId()); }

    void OnCreated() override;

    FIELDS_OF(ClosableView, _infoButton, _chapterLabel, _mapContainerTransform, scrollBar, _scrollBarThumb, _energyView,
              _progressBar, _progressBarSprite, _jumpButton, _jumpButtonSprite, _factionName)
    ACTIONS(OnInfoClicked, OnJumpClicked)

private:
    void BuildChapterMarkers();
    void UpdateJumpButton();
    void RaiseEnergyButtonClicked() { EnergyButtonClicked.Raise(FactionEnergyPopupSource::PurchaseButton); }

    Ref<engine::UIButton> _infoButton, _jumpButton;
    Ref<engine::UILabel> _factionName;
    Ref<engine::UILabel> _chapterLabel;  // hidden; it is the template of the chapter markers
    Ref<engine::SceneObject> _mapContainerTransform;
    Ref<engine::UIScrollBar> scrollBar;
    Ref<engine::UISprite> _scrollBarThumb, _progressBarSprite, _jumpButtonSprite;
    Ref<GeneratingValueView> _energyView;
    Ref<engine::UIProgressBar> _progressBar;

    FactionMainViewData viewData;
    std::vector<Ref<engine::UILabel>> _chapterLabels;
    Ref<engine::UIScrollView> scrollView;  // the scroll view of the map
};

}  // namespace Diza
