#pragma once
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class UILabel;
class UIProgressBar;
}  // namespace engine

namespace Diza {

struct AssetDownloadProgressData;

/// Shows the progress of the forced download.
class AssetBundleDownloadWidget final : public DizaUIWidget {
public:
    void UpdateProgress(const AssetDownloadProgressData& data);
    /// Hides the bar and its label.
    void Done() { ProgressBarObject->SetActive(false); }

    Ref<engine::UIProgressBar> ProgressBar;
    Ref<engine::UILabel> ProgressLabel;
    Ref<engine::SceneObject> ProgressBarObject;

    FIELDS_OF(DizaUIWidget, ProgressBar, ProgressLabel, ProgressBarObject)
};

}  // namespace Diza
