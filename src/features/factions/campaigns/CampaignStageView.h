#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIWidget.h"
#include "features/factions/campaigns/CampaignDoodadView.h"
#include "features/factions/campaigns/campaignViewData.h"

namespace Diza {

/// The button of one stage on a campaign map. The name of its object is "Stage" followed by the stage's id.
class CampaignStageView : public CampaignUiRectAutoAnchoring, public IView<Ptr<CampaignStageViewData>> {
public:
    Event<CampaignStageEventArgs> StageSelected;

    const std::string& StageId() const { return stageId; }
    engine::UIButton* Button() const { return button.Get(); }
    /// The widget that the map scrolls to.
    engine::UIWidget& Widget() const { return *widget; }
    engine::Transform& Transform() const override { return Component::Transform(); }
    void OnStageSelected(const std::string& selectedStageId) { StageSelected.Raise({selectedStageId}); }

    FIELDS_OF(CampaignUiRectAutoAnchoring, widget, stageId, button)

protected:
    Ref<engine::UIWidget> widget;
    std::string stageId;
    Ref<engine::UIButton> button;
};

}  // namespace Diza
