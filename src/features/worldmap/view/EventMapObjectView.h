#pragma once
#include "engine/drawing/MeshRenderer.h"
#include "model/config/DavorudadEventType.h"
#include "ui/kit/BaseView.h"

namespace Diza {

struct EventMapObjectViewData final : IViewDataContext {
    EventMapObjectViewData(DavorudadEventStatus eventStatus, bool hasFeatureFlag)
        : EventStatus(eventStatus), HasFeatureFlag(hasFeatureFlag) {}

    DavorudadEventStatus EventStatus;
    bool HasFeatureFlag;

    void Dispose() override {}
};

/// The ship or the pyramid of a live event, which is on the world map while the event runs.
class EventMapObjectView final : public BaseViewOf<Ptr<EventMapObjectViewData>> {
public:
    Event<> OnTap;

    /// Raises OnTap, at most once per second.
    void Tap();

    void OnCreated() override;
    void OnEnabled() override { _onTimeOut = false; }

    FIELDS_OF(BaseView, _meshRenderers)

private:
    void OnDataContextUpdate(const Ptr<EventMapObjectViewData>& context) override;
    engine::Routine EndTimeout();

    std::vector<Ref<engine::MeshRenderer>> _meshRenderers;  // tinted like those of a free shire
    bool _onTimeOut = false;
};

}  // namespace Diza
