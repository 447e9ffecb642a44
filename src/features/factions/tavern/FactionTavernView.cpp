#include "features/factions/tavern/FactionTavernView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/IAudioService.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void FactionTavernView::OnCreated() {
    _closeViewButton->clicks.Add(this, [this] { CloseTavernClicked.Raise(); });
    _beginStoryButton->clicks.Add(this, [this] { BeginStoryClicked.Raise(); });
    _infoScrollView->dragStarted.Add(this, &FactionTavernView::RaiseDragStarted);
    _energyView->OnEnergyButtonClicked.Add(this, &FactionTavernView::RaiseEnergyButtonClicked);
    _activeFactionInfoView->OnRegimentClicked.Add(this, &FactionTavernView::RaiseRegimentClicked);
}

void FactionTavernView::Initialize(FactionTavernViewData data) {
    UpdateEnergy(data.FactionEnergy);
    if (_dayTemplate) return UpdateView(std::move(data));
    UiUtils::ResourcesManager().LoadAsync<FactionTavernInfoView>(
        _settings->FactionAssetSettings->TavernFactionInfo(),
        Guard(this, [this, data](Ref<FactionTavernInfoView> source) {
            _dayTemplate = source;
            UpdateView(data);
        }));
}

void FactionTavernView::UpdateView(FactionTavernViewData data) {
    viewData = std::move(data);
    _activeFactionInfoView->Initialize(viewData.FactionInfos.at(0));
    _factionInfoTableView->SetCellSourceDelegate(this);
    _factionInfoTableView->Reload(true);
    SetActiveOf(_beginStoryButton, !viewData.HasUnmetUnlockConditions);
    _lockedStoryContainer->SetActive(viewData.HasUnmetUnlockConditions);
    _requiredRegimentCounterLabel->SetText(
        Format("{0} / {1}", {viewData.AvailableRegimentAmount, viewData.UnlockConditionAmount}));
}

void FactionTavernView::Show() {
    if (!std::exchange(_initialSoundPlayed, true) || !Object().IsActive()) PlayOpeningSound();
    Object().SetActive(true);
    _energyView->Show();
}

void FactionTavernView::Hide() {
    _energyView->Hide();
    Object().SetActive(false);
}

void FactionTavernView::PlayOpeningSound() { _audio->Play2DSound(_sfxTavernOpening); }

float FactionTavernView::GetHeightForCellAtIndex(int) {
    return _dayTemplate ? static_cast<float>(_dayTemplate->Widget()->Height()) : 0;
}

IUITableViewCell* FactionTavernView::GetCellAtIndex(UIScrollTableView& table, int index) {
    Ref<FactionTavernInfoView> cell =
        dynamic_cast<FactionTavernInfoView*>(table.DequeueCellWithReuseIdentifier(std::to_string(index + 1)));
    if (!cell) {
        cell = UiUtils::ResourcesManager().InstantiateUIWidget<FactionTavernInfoView>(_dayTemplate);
        cell->OnRegimentClicked.Add(this, &FactionTavernView::RaiseRegimentClicked);
    }
    cell->Initialize(viewData.FactionInfos.at(index + 1));
    return cell.Get();
}

}  // namespace Diza
