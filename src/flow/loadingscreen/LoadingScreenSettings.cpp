#include "flow/loadingscreen/LoadingScreenSettings.h"

#include "base/numbers.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

TextureAssetReference LoadingScreenSettings::GetLoadingScreenByName(const std::string& name) const {
    if (const auto found = std::ranges::find(Items, name, &Entry::Name); found != Items.end()) return found->Texture;
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                      "GetLoadingScreenByName() Loading screen not found in settings, name: " + name);
    return At(Items, 0).Texture;
}

}  // namespace Diza
