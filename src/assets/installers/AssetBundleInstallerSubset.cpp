/*
 * Declares the signal that asks for confirmation of a download and binds it to a single command,
 * so that firing the signal runs the command's Execute.
 */
#include "assets/installers/AssetBundleInstallerSubset.h"
#include "assets/update/ShowAssetDownloadConfirmationPopupCommand.h"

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
