#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// The event that describes the hardware, sent once in each run.
struct TrackAndroidDeviceInformationData {
    static constexpr const char* CALL_NAME = "device";

    void Send() const;
};

/// Stands beside the SessionTracker in the first scene and sends the first events of a run.
class InitTracking final : public engine::Component {
public:
    void OnCreated() override;
};

}  // namespace Diza
