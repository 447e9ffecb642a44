#include "features/worldmap/view/EventMapObjectView.h"
#include "engine/drawing/Material.h"
#include "features/worldmap/view/ShireView.h"

namespace Diza {

namespace {

constexpr engine::NameKey StateColor = "_StateColor";

}  // namespace

void EventMapObjectView::OnCreated() {
    if (!DataContext()) Object().SetActive(false);
}

void EventMapObjectView::OnDataContextUpdate(const Ptr<EventMapObjectViewData>& context) {
    Object().SetActive(context->EventStatus == DavorudadEventStatus::Active);
    const Color color = ShireView::GetColorForState(ShireState::ReachableNoMission);
    for (const auto& renderer : _meshRenderers)
        if (engine::Material* material = renderer->Material()) material->SetColor(StateColor, color);
}

void EventMapObjectView::Tap() {
    if (_onTimeOut) return;
    _onTimeOut = true;
    StartRoutine(EndTimeout());
    OnTap.Raise();
}

engine::Routine EventMapObjectView::EndTimeout() {
    co_yield engine::Seconds{1};
    _onTimeOut = false;
}

}  // namespace Diza
