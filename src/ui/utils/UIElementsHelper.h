#pragma once
#include "engine/scene/Routine.h"

namespace engine {
class Transform;
class Tween;
class UIProgressBar;
class UIWidget;
}  // namespace engine

namespace Diza {

struct UIElementsHelper {
    static constexpr std::string_view RED_HEX_COLOR = "#FF5151FF";
    static constexpr std::string_view MYTHICAL_HEX_COLOR = "#FFE100FF";

    /// Uses white for a text that is not a colour.
    static void ChangeWidgetColorWithHex(engine::UIWidget* widget, std::string_view hexColor);
    static engine::Routine AnimateProgressBar(Ref<engine::UIProgressBar> progress, float from, float to,
                                              float duration);
};

struct ListHelper {
    /// Returns the element after the given one. After the last element, and for one that isn't in the list, that is the
    /// first.
    template <class T>
    static const T& Next(const std::vector<T>& list, const T& item) {
        const size_t next = std::find(list.begin(), list.end(), item) - list.begin() + 1;
        return list.at(next < list.size() ? next : 0);
    }
};

struct UITweenerExtensions {
    static void ResetToForwardBeginning(engine::Tween& tweener);
};

struct TransformExtension {
    static void ResetLocal(engine::Transform& transform);
};

}  // namespace Diza
