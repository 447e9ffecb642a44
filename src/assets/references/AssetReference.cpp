/*
 * Fills a reference from name and value strings; any IsDependency value other than "1" means
 * false.
 */
#include "assets/references/AssetReference.h"

namespace Diza {

void AssetReference::SetProperty(std::string_view name, std::string_view value) {
    if (name == "GUID")
        GUID = value;
    else if (name == "IsDependency")
        IsDependency = value == "1";
}

}  // namespace Diza
