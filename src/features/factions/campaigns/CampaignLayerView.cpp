#include "features/factions/campaigns/CampaignLayerView.h"

namespace Diza {

void CampaignLayerView::OnEnabled() {
    if (!Widget) Widget = Get<engine::UIWidget>();
    if (!_scrollView) _scrollView = Object().GetInParents<engine::UIScrollView>();
    if (!_scrollViewPanel && _scrollView) _scrollViewPanel = _scrollView->Panel();
}

void CampaignLayerView::OnLateFrame() {
    if (!_scrollViewPanel || _scrollViewPanel->ClipOffset() == _lastClipOffset) return;
    _lastClipOffset = _scrollViewPanel->ClipOffset();
    const Vec2 lag(1 - _parallaxSpeedHorizontal, 1 - _parallaxSpeedVertical);
    if (std::abs(lag.x) < 1e-6f && std::abs(lag.y) < 1e-6f) return;
    Transform().SetLocalPosition({lag.x * _lastClipOffset.x, lag.y * _lastClipOffset.y, 0});
}

}  // namespace Diza
