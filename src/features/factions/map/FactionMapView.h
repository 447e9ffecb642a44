#pragma once
#include "features/factions/campaigns/CampaignMapView.h"
#include "features/factions/map/FactionStageView.h"

namespace Diza {

class CampaignArmy;
class CampaignStageConnection;

/// A faction's campaign map. It shows the player's progress on the stages and paths, and moves the army.
class FactionMapView final : public CampaignMapView {
public:
    /// Raised at the end of every update.
    Event<> OnInitializeFinished;

    /// The first update is delayed by a frame, because the map's parent has no size before that.
    void Initialize(Ptr<CampaignViewData> viewData) override;
    void UpdateView(Ptr<CampaignViewData> viewData);
    /// Returns null for a stage that is not on this map.
    FactionStageView* GetStageView(const std::string& stageId);
    void ActivateStage(const std::string& stageId);
    void FindAndSaveStages() override;
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

private:
    engine::Routine UpdateNextFrame(Ptr<CampaignViewData> viewData);
    void SetUp();
    void PlaceArmy();
    void UpdatePlayerProgress(const std::string& lastUnlockedStageId, const std::string& previouslyUnlockedStageId);
    /// Moves the army to the selected stage if the campaign is finished.
    void UpdateUnlockedMapArmyPosition(const std::string& stageId);
    void PutArmyOnPathTo(const std::string& stageId);
    /// Returns the first connection between these stages, or null. An empty id matches any stage.
    const CampaignStageConnection* FindConnection(std::optional<std::string_view> origin,
                                                  std::optional<std::string_view> target) const;
    void OnStageTapped(CampaignStageEventArgs stage) { OnStageSelected(stage.StageId); }

    std::vector<Ref<FactionStageView>> _stageViews;
    std::vector<Ref<CampaignStageConnection>> _stageConnections;
    Ref<CampaignArmy> _army;
};

}  // namespace Diza
