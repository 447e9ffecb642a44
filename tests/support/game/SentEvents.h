#pragma once
#include "frame/tracking/TrackingService.h"

namespace Diza {

/// Records the data of each analytics event when it is sent.
struct SentEvents final : Object, IParameterProvider {
    SentEvents() { TrackingService::AddParameterProvider(*this); }
    void AddParametersTo(TrackingData& data) override { all.push_back(data); }
    std::vector<TrackingData> With(const std::string& key) const {
        std::vector<TrackingData> found;
        std::ranges::copy_if(all, std::back_inserter(found), [&](const TrackingData& data) { return data.Has(key); });
        return found;
    }

    std::vector<TrackingData> all;
};

}  // namespace Diza
