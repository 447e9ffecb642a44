#include "frame/tracking/FunnelStep.h"
#include "base/format.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"
#include "frame/tracking/TrackingService.h"

namespace Diza {

bool FunnelStep::Track() const {
    using engine::KeyValueStore;
    const TrackingData dict = {{"funnel", funnel}, {"step_description", description}, {"step_number", id}};
    try {
        const std::string key = "funnel_" + funnel + "_" + std::to_string(id);
        if (KeyValueStore::GetInt(key) != 0) {
            DebugLog::Info("Already Send {0}: {1} - {2}", funnel, id, description);
            return false;
        }
        KeyValueStore::SetInt(key, 1);

        TrackingService::Track("funnel", dict);
        if (funnel == Onramp && KeyValueStore::GetInt(ProgressKey) < id) KeyValueStore::SetInt(ProgressKey, id);
        DebugLog::Info("{0}: {1} - {2}", funnel, id, description);
        return true;
    } catch (const std::exception& error) {
        std::string meta;
        for (const auto& [name, value] : dict) meta += ":" + name + ":" + ToText(value);
        RecordFault("[FunnelStep]", Format("TutorialStep {0} meta: {1}", {id, meta}), &error);
        return false;
    }
}

}  // namespace Diza
