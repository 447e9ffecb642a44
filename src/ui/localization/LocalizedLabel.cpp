#include "ui/localization/LocalizedLabel.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void LocalizedLabel::OnStarted() {
    UILabel::OnStarted();
    if (!isLocalizedOnStart || localizationKey.empty()) return;
    SetText(LocalizationManager::GetLocalizedString(localizationKey));
    UpdateAnchors();
}

}  // namespace Diza
