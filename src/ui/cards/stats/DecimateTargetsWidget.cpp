#include "ui/cards/stats/DecimateTargetsWidget.h"
#include "foundation/logging/DebugLog.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void DecimateTargetsWidget::SetContent(std::string title, std::string description,
                                       const std::vector<std::string>& spriteNames) {
    SetTextOf(Title, std::move(title));
    SetTextOf(Description, std::move(description));
    for (size_t i = 0; i < spriteNames.size(); ++i) ShowDecimateTarget(i, spriteNames[i]);
    for (size_t i = spriteNames.size(); i < Icons.size(); ++i) HideDecimateTarget(i);
}

void DecimateTargetsWidget::ShowDecimateTarget(size_t index, const std::string& spriteName) {
    if (index >= Icons.size()) return DebugLog::Warning("Too many decimate targets, can only show {0}", Icons.size());
    SetActiveOf(Icons[index], !spriteName.empty());
    SetSpriteOf(Icons[index], spriteName);
}

void DecimateTargetsWidget::HideDecimateTarget(size_t index) {
    if (index >= Icons.size()) return DebugLog::Warning("Too many decimate targets, can only hide {0}", Icons.size());
    SetActiveOf(Icons[index], false);
}

}  // namespace Diza
