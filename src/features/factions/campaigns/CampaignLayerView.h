#pragma once
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

enum class CampaignLayerType { None, DragLayer, StageLayer, PathLayer, BackgroundLayer, DoodadLayer, DebugLayer };
ENUM_NAMES(CampaignLayerType, None, DragLayer, StageLayer, PathLayer, BackgroundLayer, DoodadLayer, DebugLayer)

/// One layer of a campaign map. With a speed of 1 it scrolls with the map; with a speed of 0 it doesn't move.
class CampaignLayerView final : public engine::Component {
public:
    Ref<engine::UIWidget> Widget;

    CampaignLayerType LayerType() const { return _layerType; }
    float ParallaxSpeedHorizontal() const { return _parallaxSpeedHorizontal; }
    float ParallaxSpeedVertical() const { return _parallaxSpeedVertical; }

    void OnEnabled() override;
    void OnLateFrame() override;

    FIELDS(_layerType, _parallaxSpeedHorizontal, _parallaxSpeedVertical, _scrollView, Widget)

private:
    CampaignLayerType _layerType = CampaignLayerType::None;
    float _parallaxSpeedHorizontal = 1;
    float _parallaxSpeedVertical = 1;
    Ref<engine::UIScrollView> _scrollView;
    Ref<engine::UIPanel> _scrollViewPanel;
    Vec2 _lastClipOffset;
};

}  // namespace Diza
