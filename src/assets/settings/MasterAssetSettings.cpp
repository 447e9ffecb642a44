#include "assets/settings/MasterAssetSettings.h"
#include "engine/content/Resources.h"

namespace Diza {

Ref<MasterAssetSettings> MasterAssetSettings::Factory::Create() const {
    return engine::Resources::Load<MasterAssetSettings>("Bundled/MasterAssetSettings");
}

}  // namespace Diza
