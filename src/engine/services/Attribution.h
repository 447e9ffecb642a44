#pragma once
#include "base/OrderedMap.h"
#include <array>

namespace engine {

struct AttributionConfig {
    std::string appToken;
    bool isSandbox = false;
    std::string logLevel = "debug";
    bool sendsInBackground = false;
    bool buffersEvents = false;
    bool opensDeferredLinks = false;
    int64_t secretId = 0;
    std::array<int64_t, 4> secret{};
};

/// Tells which advertising campaign a player came from. When that changes, the object "Adjust" gets the action
/// "OnAttributionChanged" with the campaign's name.
class Attribution {
public:
    using Parameters = OrderedMap<std::string, std::string>;

    virtual ~Attribution() = default;
    virtual void Start(const AttributionConfig& config) = 0;
    /// An empty currency means that there is no revenue.
    virtual void Track(const std::string& token, const Parameters& parameters, const Parameters& partnerParameters,
                       double revenue = 0, const std::string& currency = {}) = 0;
    /// Returns an empty text if the campaign is unknown.
    virtual std::string Campaign() const = 0;
};

}  // namespace engine
