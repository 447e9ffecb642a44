#include "assets/settings/UIList.h"

namespace Diza {
namespace {

/// Classes that content calls otherwise.
constexpr std::pair<std::string_view, std::string_view> namesInContent[] = {
    {"ConsumableBoosterWidget", "ConsumableWidgetBooster"},
    {"POIBrigandsStrongholdWidget", "POIDazerudStrongoldWidget"},
    {"PlainTextTooltipWidget", "PlainTextTooltipWidgetDown"},
    {"ConfirmPurchasePopup", "ConfirmPurchasePopupWidget"},
};

}  // namespace

PrefabAssetReference UIList::GetPath(const std::type_info& widgetClass) const {
    std::string className = ReadableName(widgetClass.name());
    className.erase(0, className.rfind(':') + 1);
    std::string name = className;
    for (const auto& [widget, inContent] : namesInContent)
        if (widget == className) name = inContent;
    const PrefabAssetReference* other = Others.Find(name);
    return other && *other ? *other : PrefabAssetReference("views/" + className);
}

}  // namespace Diza
