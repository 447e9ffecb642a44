#pragma once
#include "assets/references/AssetReference.h"
#include "features/factions/energy/FactionEnergyPopupViewData.h"
#include "features/factions/energy/GeneratingValueView.h"
#include "features/factions/tavern/FactionTavernInfoView.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class IAudioService;
class MasterAssetSettings;

/// Shows today's faction with the button to its story, and a table of the following days.
class FactionTavernView final : public AUITableViewCellSource, public IView<FactionTavernViewData> {
public:
    Event<> BeginStoryClicked, CloseTavernClicked, DragStarted;
    Event<FactionEnergyPopupSource> EnergyButtonClicked;
    Event<const TavernRegimentTap&> OnRegimentClicked;

    void Initialize(FactionTavernViewData data) override;
    void SetEnergy(const FactionEnergyData& data) { _energyView->UpdateViewData(data); }
    void UpdateEnergy(const FactionEnergyData& data) { _energyView->Initialize(data); }
    void Show();
    void Hide();
    void SetFactionChangeTimerLabel(std::string timerString) {
        _remainingFactionChangeTimerLabel->SetText(std::move(timerString));
    }
    void PlayOpeningSound();
    engine::Transform& Transform() const override { return Component::Transform(); }
    engine::Transform& EnergyTransform() const { return _energyView->Transform(); }

    int GetNumCells() override { return std::max(static_cast<int>(viewData.FactionInfos.size()) - 1, 0); }
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    void OnCreated() override;

    FIELDS_OF(AUITableViewCellSource, _activeFactionInfoView, _factionInfoTableView, _beginStoryButton,
              _closeViewButton, _energyView, _remainingFactionChangeTimerLabel, _lockedStoryContainer,
              _requiredRegimentCounterLabel, _infoScrollView, _sfxTavernOpening)

private:
    void UpdateView(FactionTavernViewData data);
    void RaiseDragStarted() { DragStarted.Raise(); }
    void RaiseEnergyButtonClicked() { EnergyButtonClicked.Raise(FactionEnergyPopupSource::PurchaseButton); }
    void RaiseRegimentClicked(const TavernRegimentTap& tap) { OnRegimentClicked.Raise(tap); }

    engine::Service<IAudioService> _audio{this};
    engine::Service<MasterAssetSettings> _settings{this};
    Ref<FactionTavernInfoView> _activeFactionInfoView;
    Ref<UIScrollTableView> _factionInfoTableView;
    Ref<engine::UIButton> _beginStoryButton, _closeViewButton;
    Ref<GeneratingValueView> _energyView;
    Ref<engine::UILabel> _remainingFactionChangeTimerLabel, _requiredRegimentCounterLabel;
    Ref<engine::SceneObject> _lockedStoryContainer;
    Ref<engine::UIScrollView> _infoScrollView;
    AudioClipAssetReference _sfxTavernOpening;

    Ref<FactionTavernInfoView> _dayTemplate;  // null until it is loaded
    FactionTavernViewData viewData;
    bool _initialSoundPlayed = false;
};

}  // namespace Diza
