#include "ui/localization/LocalizationInstallerSubset.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/GameModel.h"
#include "model/services/IGameModelService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/localization/LocalizationService.h"

namespace Diza {

void LocalizationInstallerSubset::BindServices() {
    LocalizationManager::ServeFoundation();
    Container().Bind<ILocalizationService>().To<LocalizationService>().Single();
}

}  // namespace Diza
