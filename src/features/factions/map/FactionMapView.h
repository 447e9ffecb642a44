#pragma once
#include "features/factions/campaigns/CampaignMapView.h"
#include "features/factions/map/FactionStageView.h"

namespace Diza {

class CampaignArmy;
class CampaignStageConnection;

/// A faction's campaign map: it lights the stages and paths by the player's progress, and moves the army.
class FactionMapView final : public CampaignMapView {
public:
    /// At the end of every update.
    Event<> OnInitializeFinished;

    /// The first update waits a frame, until the map's parent has its size.
    void Initialize(Ptr<CampaignViewData> viewData) override;
    void UpdateView(Ptr<CampaignViewData> viewData);
    /// Null for a stage that is not on this map.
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
    /// Once the campaign is finished, the army follows the selection.
    void UpdateUnlockedMapArmyPosition(const std::string& stageId);
    void PutArmyOnPathTo(const std::string& stageId);
    /// The first one between these stages, or null. None stands for any stage.
    const CampaignStageConnection* FindConnection(std::optional<std::string_view> origin,
                                                  std::optional<std::string_view> target) const;
    void OnStageTapped(CampaignStageEventArgs stage) { OnStageSelected(stage.StageId); }

    std::vector<Ref<FactionStageView>> _stageViews;
    std::vector<Ref<CampaignStageConnection>> _stageConnections;
    Ref<CampaignArmy> _army;
};

}  // namespace Diza
