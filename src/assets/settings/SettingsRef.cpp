#include "assets/settings/SettingsRef.h"
#include "engine/content/Resources.h"

namespace Diza {

engine::SettingsAsset* AnySettingsRef::Find() const {
    if (!_settings && !_path.empty()) _settings = dynamic_cast<engine::SettingsAsset*>(engine::Resources::Load(_path));
    return _settings.Get();
}

void AnySettingsRef::ThrowMissing(const std::type_info& wanted) const {
    throw GameError("there are no settings of the class " + ReadableName(wanted.name()) + " in the resource \"" +
                    _path + '"');
}

}  // namespace Diza
