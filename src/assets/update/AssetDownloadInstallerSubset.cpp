#include "assets/update/AssetDownloadInstallerSubset.h"
#include "assets/update/AssetDownloadService.h"

namespace Diza {

void AssetDownloadInstallerSubset::BindServices() {
    Container().Bind<IAssetDownloadService>().To<AssetDownloadService>().Single();
}

}  // namespace Diza
