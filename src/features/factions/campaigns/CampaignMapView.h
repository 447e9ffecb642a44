#pragma once
#include "features/factions/campaigns/CampaignLayerView.h"
#include "features/factions/campaigns/campaignViewData.h"

namespace Diza {

/// A campaign's wide, scrolling map of stacked layers. Its object also has the scroll view and its panel.
class CampaignMapView : public engine::Component, public IView<Ptr<CampaignViewData>> {
public:
    Event<CampaignStageEventArgs> StageSelected;

    const std::vector<Ref<engine::UIPanel>>& ContentPanels() const { return _contentPanels; }
    const std::vector<Ref<CampaignLayerView>>& Layers() const { return _layers; }
    /// The parent of the chapters' scenery.
    engine::SceneObject& StagesContainer() const { return *_stagesContainer; }
    engine::Transform& Transform() const override { return Component::Transform(); }

    /// Scrolls so that the point at this offset from the target's centre is in the middle of the window.
    void ScrollTo(const engine::UIWidget& target, int offsetX, int offsetY, bool teleport);
    /// Sets the size of the layers and content panels to that of the campaign, and removes the debug layers.
    void UpdateLayerDimensions();
    /// Anchors the window to this object.
    void SetScrollViewAnchor(engine::SceneObject& anchor);
    void SetDragCapabilities(bool status);
    void OnStageSelected(const std::string& stageId) { StageSelected.Raise({stageId}); }
    virtual void FindAndSaveStages() {}

    void OnCreated() override { CollectLayers(); }

    FIELDS(_contentPanels, _panel, _stagesContainer, _scrollView)

protected:
    /// Returns the first layer of this type, or null.
    Ref<CampaignLayerView> LayerOf(CampaignLayerType type) const;

    Ptr<CampaignViewData> _viewData;
    Ref<engine::UIScrollView> _scrollView;

private:
    void CollectLayers();

    std::vector<Ref<engine::UIPanel>> _contentPanels;
    std::vector<Ref<CampaignLayerView>> _layers;
    Ref<engine::UIPanel> _panel;
    Ref<engine::SceneObject> _stagesContainer;
    std::optional<std::vector<Ref<engine::UIDragScrollView>>> _dragScrollViews;  // collected at their first use
};

}  // namespace Diza
