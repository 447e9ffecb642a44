#pragma once
#include "base/format.h"
#include "engine/container/Container.h"
#include "frame/tracking/TrackingService.h"
#include <string>
#include <vector>

/// Records analytics events instead of sending them. The container must be the one that was passed to
/// MainGameInstaller::UseContainer.
class TrackedEvents final : public base::Object, public Diza::ITrackingCore {
public:
    explicit TrackedEvents(engine::Container& root) { root.Bind<Diza::ITrackingCore>().FromInstance(*this); }

    void Track(const std::string& callName, Diza::TrackingData data) override {
        std::string line = callName;
        for (const auto& [key, value] : data) line += " " + key + "=" + (value.IsNone() ? "null" : base::ToText(value));
        _lines.push_back(line);
    }

    /// Returns a line for each event since the last call, such as "event stype1=StartCredits".
    std::vector<std::string> Take() { return std::exchange(_lines, {}); }

private:
    std::vector<std::string> _lines;
};
