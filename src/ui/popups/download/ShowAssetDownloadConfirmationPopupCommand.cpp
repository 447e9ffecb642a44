#include "ui/popups/download/ShowAssetDownloadConfirmationPopupCommand.h"
#include "assets/update/IAssetDownloadService.h"
#include "engine/container/SignalBus.h"
#include "engine/services/Device.h"
#include "frame/features/IFeatureController.h"
#include "frame/routines/ICoroutineService.h"
#include "frame/tracking/integrationSignals.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/utils/NumberDisplayHelper.h"

namespace Diza {

void ShowAssetDownloadConfirmationPopupCommand::Execute() {
    if (_device.Platform() != engine::PlatformKind::IPhone ||
        !_features.IsFeatureUnlocked(FeatureType::IosDownloadConfirmation)) {
        _signalBus.Fire(AssetsDownloadStartedSignal{});
        return;
    }
    const std::string size = NumberDisplayHelper::HumanReadableByteCount(_downloadService.TotalBytesToDownload());
    _coroutines.StartCoroutine(_popupFactory->ShowGenericPopupEnum<AssetDownloadConfirmationPopup>(
        [size](AssetDownloadConfirmationPopup& popup) { popup.SetTotalBytesToDownload(size); }));
}

}  // namespace Diza
