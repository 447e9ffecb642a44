#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Device;
}

namespace Diza {

class MetaData;

/// Describes the device's hardware. Sent once per run.
struct TrackAndroidDeviceInformationData {
    static constexpr const char* CALL_NAME = "device";

    void Send(const engine::Device& device, const MetaData& metaData) const;
};

/// Sends the first events of a run. It is on the same object as the SessionTracker, in the first scene.
class InitTracking final : public engine::Component {
public:
    void OnCreated() override;

private:
    engine::Service<MetaData> _metaData{this};
    engine::Service<engine::Device> _device{this};
};

}  // namespace Diza
