#include "ui/popups/download/AssetBundleInstallerSubset.h"
#include "ui/popups/download/ShowAssetDownloadConfirmationPopupCommand.h"

namespace Diza {

void AssetBundleInstallerSubset::DeclareSignals() {
    Container().Signals().Declare<ShowAssetDownloadConfirmationPopupSignal>();
}

void AssetBundleInstallerSubset::BindCommands() {
    using Command = ShowAssetDownloadConfirmationPopupCommand;
    Container().Bind<Command>().Single();
    Container().BindSignal<ShowAssetDownloadConfirmationPopupSignal>().To<Command>(&Command::Execute);
}

}  // namespace Diza
