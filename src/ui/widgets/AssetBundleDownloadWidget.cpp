#include "ui/widgets/AssetBundleDownloadWidget.h"
#include "assets/update/IAssetDownloadService.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/NumberDisplayHelper.h"

namespace Diza {

void AssetBundleDownloadWidget::UpdateProgress(const AssetDownloadProgressData& data) {
    ProgressLabel->SetText(LocalizationManager::GetLocalizedStringWithFormat(
        "ForceAssetDownload_DownloadProgress_text", NumberDisplayHelper::HumanReadableByteCount(data.BytesDownloaded),
        NumberDisplayHelper::HumanReadableByteCount(data.BytesTotal)));
    ProgressBar->SetValue(data.Progress);
}

}  // namespace Diza
