#pragma once
#include "features/alliance/crests/CrestStorage.h"

namespace Diza {

struct ParsedAllianceData;

/// Loads the templates of crests. The callback is always called, and before the method returns if all crests are loaded
/// already. A crest that can't be loaded is logged, and missing from the storage.
class IAllianceUiService {
public:
    using OnCrests = std::function<void(const CrestStorage&)>;

    virtual ~IAllianceUiService() = default;

    virtual void LoadSingleCrest(const std::string& crestId, OnCrests onSuccess) = 0;
    virtual void LoadMultipleCrests(std::vector<std::string> crestIds, OnCrests onSuccess) = 0;
    virtual void LoadMultipleCrests(const std::vector<Ptr<ParsedAllianceData>>& alliances, OnCrests onSuccess) = 0;
};

}  // namespace Diza
