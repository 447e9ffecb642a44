#include "features/factions/campaigns/CampaignMapView.h"
#include "base/numbers.h"
#include "features/factions/campaigns/CampaignSettings.h"
#include "foundation/logging/CoreLogger.h"
#include "ui/utils/UIScrollViewExtensions.h"

namespace Diza {

void CampaignMapView::CollectLayers() {
    const auto layers = Object().GetAllInChildren<CampaignLayerView>(engine::Search::All);
    _layers.assign(layers.begin(), layers.end());
}

Ref<CampaignLayerView> CampaignMapView::LayerOf(CampaignLayerType type) const {
    for (const auto& layer : _layers)
        if (layer->LayerType() == type) return layer;
    return nullptr;
}

void CampaignMapView::ScrollTo(const engine::UIWidget& target, int offsetX, int offsetY, bool teleport) {
    const Vec3 aim = target.LocalCenter() + Vec3(static_cast<float>(offsetX), static_cast<float>(offsetY), 0);
    if (teleport) _scrollView->StopSpring();
    _scrollView->SetCurrentMomentum({});
    _scrollView->UpdateBounds();
    UIScrollViewExtensions::ScrollToPosition(*_scrollView, target.Transform().PointToWorld(aim), teleport);
}

void CampaignMapView::UpdateLayerDimensions() {
    _scrollView->ResetPosition();
    CollectLayers();
    const Vec2 size(static_cast<float>(_viewData->Campaign->Width()),
                    static_cast<float>(_viewData->Campaign->Height()));
    for (const auto& layer : _layers) {
        if (engine::UIWidget* widget = layer->Widget ? layer->Widget.Get() : layer->Get<engine::UIWidget>())
            widget->SetSize(RoundToInt(layer->ParallaxSpeedHorizontal() * size.x),
                            RoundToInt(layer->ParallaxSpeedVertical() * size.y));
        else
            CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Debug, nullptr,
                                    "Layer \"{0}\" has no UIWidget component and can not be resized.", {layer->Name()});
    }
    for (const auto& panel : _contentPanels) {
        panel->SetClipOffset({});
        panel->SetBaseRegion({}, size);
        panel->SetClipping(engine::PanelClipping::Soft);
    }
    for (const auto& layer : _layers)
        if (layer && layer->LayerType() == CampaignLayerType::DebugLayer) layer->Object().Destroy();
    std::erase(_layers, nullptr);
}

void CampaignMapView::SetScrollViewAnchor(engine::SceneObject& anchor) {
    if (!_panel) _panel = Get<engine::UIPanel>();
    if (!_panel)
        return CoreLogger::Error(LoggerDavorudad::Davorudad_Factions, "CampaignView can not find its UIPanel.");
    _panel->AnchorTo(&anchor);
    _panel->UpdateAnchors();
}

void CampaignMapView::SetDragCapabilities(bool status) {
    if (!_dragScrollViews) {
        _dragScrollViews.emplace();
        for (const auto& layer : _layers)
            if (layer->LayerType() == CampaignLayerType::DragLayer)
                for (auto* drag : layer->Object().GetAllInChildren<engine::UIDragScrollView>())
                    _dragScrollViews->emplace_back(drag);
    }
    for (const auto& drag : *_dragScrollViews) drag->SetEnabled(status);
}

}  // namespace Diza
