#include "assets/settings/UIList.h"

namespace Diza {
namespace {

struct RenamedWidget {
    std::string_view widgetClass;
    std::string_view field;
};
/// The classes whose field has a different name.
constexpr RenamedWidget renamedWidgets[] = {
    {"ConsumableBoosterWidget", "ConsumableWidgetBooster"},
    {"POIBrigandsStrongholdWidget", "POIDazerudStrongoldWidget"},
    {"PlainTextTooltipWidget", "PlainTextTooltipWidgetDown"},
    {"ConfirmPurchasePopup", "ConfirmPurchasePopupWidget"},
};

}  // namespace

PrefabAssetReference UIList::GetPath(const std::type_info& widgetClass) const {
    std::string className = ReadableName(widgetClass.name());
    className.erase(0, className.rfind(':') + 1);
    std::string_view fieldName = className;
    for (const RenamedWidget& renamed : renamedWidgets)
        if (renamed.widgetClass == className) fieldName = renamed.field;

    for (const Field& field : FieldsOf<UIList>()) {
        if (field.name != fieldName) continue;
        const auto& authored = *static_cast<const PrefabAssetReference*>(field.In(this));
        return authored ? authored : PrefabAssetReference("views/" + className);
    }
    throw GameError("UIList has no template for the class " + className);
}

}  // namespace Diza
