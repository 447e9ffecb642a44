#include "ui/tooltips/PlainTextTooltipWidget.h"
#include "foundation/time/DizaTime.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void GeneralTextTooltipWidget::Show(const Vec3& itemPosition, int timeStamp, const std::string& sourceName,
                                    const std::string& descriptionKey) {
    SetDataContext(
        LocalizationManager::GetLocalizedStringWithFormat(descriptionKey, engine::UILabel::Escape(sourceName)));
    SetSubText(StringUtils::TransformSecondsIntoTimeString2(DizaTime::UtcNowUnix() - timeStamp));
    Transform().SetPosition(itemPosition);
    Transform().SetLocalPosition(Transform().LocalPosition() + Offset);
    Object().SetActive(true);
}

std::string SimpleTextTooltipDisplay::InInk(std::string_view text) { return Format("[{0}]{1}[-]", {"403934", text}); }

}  // namespace Diza
