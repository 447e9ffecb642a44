#include "features/factions/map/FactionMapView.h"
#include "features/factions/campaigns/CampaignArmy.h"
#include "features/factions/campaigns/CampaignStageConnection.h"

namespace Diza {

void FactionMapView::Initialize(Ptr<CampaignViewData> viewData) {
    if (_viewData) return UpdateView(std::move(viewData));
    StartRoutine(UpdateNextFrame(std::move(viewData)));
}

engine::Routine FactionMapView::UpdateNextFrame(Ptr<CampaignViewData> viewData) {
    co_yield engine::NextFrame{};
    UpdateView(viewData);
}

void FactionMapView::UpdateView(Ptr<CampaignViewData> viewData) {
    if (!std::exchange(_viewData, viewData)) SetUp();
    for (const auto& stage : viewData->Stages)
        if (FactionStageView* view = GetStageView(stage->Id)) view->Initialize(stage);
    for (const auto& connection : _stageConnections) connection->UpdateMaterial();

    const auto faction = viewData.As<FactionMapViewData>();
    if (!faction || faction->TargetBriefingStageId.empty())
        UpdatePlayerProgress(viewData->LastUnlockedStageId, viewData->PreviouslyUnlockedStageId);
    else if (FactionStageView* target = GetStageView(faction->TargetBriefingStageId))
        target->OnFactionStageSelected();  // The story screen responds with further updates.
    OnInitializeFinished.Raise();
}

void FactionMapView::SetUp() {
    if (!_scrollView) _scrollView = Object().GetInParents<engine::UIScrollView>();
    UpdateLayerDimensions();
    SetScrollViewAnchor(*Ref(Object().Parent()));
    FindAndSaveStages();
    for (const auto& stage : _stageViews) stage->StageSelected.Add(this, &FactionMapView::OnStageTapped);
    for (auto* connection :
         LayerOf(CampaignLayerType::PathLayer)->Object().GetAllInChildren<CampaignStageConnection>()) {
        connection->ReconnectToStage(false);
        _stageConnections.emplace_back(connection);
    }
    PlaceArmy();
}

void FactionMapView::FindAndSaveStages() {
    const auto stages = Object().GetAllInChildren<FactionStageView>();
    _stageViews.assign(stages.begin(), stages.end());
}

FactionStageView* FactionMapView::GetStageView(const std::string& stageId) {
    if (_stageViews.empty()) FindAndSaveStages();
    for (const auto& stage : _stageViews)
        if (stage->StageId() == stageId) return stage.Get();
    return nullptr;
}

void FactionMapView::ActivateStage(const std::string& stageId) {
    const FactionStageView* active = GetStageView(stageId);
    for (const auto& stage : _stageViews) stage->SetSelectionState(stage.Get() == active);
    UpdateUnlockedMapArmyPosition(stageId);
}

// The army

const CampaignStageConnection* FactionMapView::FindConnection(std::optional<std::string_view> origin,
                                                              std::optional<std::string_view> target) const {
    const auto fits = [](const CampaignStageView* stage, std::optional<std::string_view> id) {
        return !id || (stage && stage->StageId() == *id);
    };
    for (const auto& connection : _stageConnections)
        if (fits(connection->StartStage(), origin) && fits(connection->EndStage(), target)) return connection.Get();
    return nullptr;
}

void FactionMapView::PutArmyOnPathTo(const std::string& stageId) {
    if (const auto* path = FindConnection(std::nullopt, stageId)) _army->SetToEndPosition(*path);
}

void FactionMapView::PlaceArmy() {
    _army = engine::Instantiate(&*_viewData->ArmyPrefab, &LayerOf(CampaignLayerType::StageLayer)->Object())
                ->Get<CampaignArmy>();
    _army->Transform().SetLocalPosition({});
    if (!_viewData->ShouldAnimateRegiment) return UpdateUnlockedMapArmyPosition(_viewData->LastSelectedStage);

    _army->SetFlagColor(_viewData.As<FactionMapViewData>()->ArmyFlagColor);
    if (const auto* onward = FindConnection(_viewData->LastUnlockedStageId, std::nullopt))
        _army->SetToStartPosition(*onward);
    else
        PutArmyOnPathTo(_viewData->LastUnlockedStageId);
}

void FactionMapView::UpdatePlayerProgress(const std::string& lastUnlockedStageId,
                                          const std::string& previouslyUnlockedStageId) {
    ActivateStage(_viewData->LastSelectedStage);
    if (const FactionStageView* selected = GetStageView(_viewData->LastSelectedStage))
        ScrollTo(selected->Widget(), 0, 0, true);

    if (previouslyUnlockedStageId.empty() || previouslyUnlockedStageId == lastUnlockedStageId)
        PutArmyOnPathTo(lastUnlockedStageId);
    else if (const auto* path = FindConnection(previouslyUnlockedStageId, lastUnlockedStageId))
        _army->TraverseConnection(*path);
}

void FactionMapView::UpdateUnlockedMapArmyPosition(const std::string& stageId) {
    const auto faction = _viewData.As<FactionMapViewData>();
    if (faction && faction->HasFinishedMap) PutArmyOnPathTo(stageId);
}

}  // namespace Diza
