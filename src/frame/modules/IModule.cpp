#include "frame/modules/IModule.h"

namespace Diza {

std::string ModuleType::FullNameOf(const std::type_index& type) { return ReadableName(type.name()); }

std::string ModuleType::NameOf(const std::type_index& type) {
    const std::string name = FullNameOf(type);
    return name.substr(name.rfind(':') + 1);
}

}  // namespace Diza
