#pragma once
#include "engine/ui/UIWidget.h"

namespace Diza {

/// The mark of one tier on the season's bar. The mark of the last tier extends to the left by half a section.
class AllianceQuestProgressBarDivider final : public engine::Component {
public:
    /// `center` is measured from the container's left edge, in UI units.
    void UpdatePosition(int center, int totalWidth) {
        constexpr int halfWidth = 3;
        const int reach = _dividerIndex == _sectionAmount ? RoundToInt(Divide(totalWidth, _dividerIndex) * 0.5) : 0;
        const Ref<engine::SceneObject> container = _container->Object();
        _widget->leftAnchor = {container, 0, center - reach - halfWidth};
        _widget->bottomAnchor = {container, 0, 1};
        _widget->rightAnchor = {container, 1, center + halfWidth - totalWidth};
        _widget->topAnchor = {container, 1, -3};
        _widget->UpdateAnchors();
    }

    FIELDS(_container, _widget, _sectionAmount, _dividerIndex)

private:
    Ref<engine::UIWidget> _container, _widget;
    int _sectionAmount = 6;
    int _dividerIndex = 0;
};

}  // namespace Diza
