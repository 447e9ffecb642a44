#pragma once
#include "features/alliance/crests/CrestStorage.h"

namespace Diza {

struct ParsedAllianceData;

/// Loads the templates of crests. The callback always comes, inside the call when all were loaded before; a crest that
/// can't be loaded is logged and missing from the storage.
class IAllianceUiService {
public:
    using OnCrests = std::function<void(const CrestStorage&)>;

    virtual ~IAllianceUiService() = default;

    virtual void LoadSingleCrest(const std::string& crestId, OnCrests onSuccess) = 0;
    virtual void LoadMultipleCrests(std::vector<std::string> crestIds, OnCrests onSuccess) = 0;
    virtual void LoadMultipleCrests(const std::vector<Ptr<ParsedAllianceData>>& alliances, OnCrests onSuccess) = 0;
};

}  // namespace Diza
