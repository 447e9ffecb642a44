#pragma once
#include "ui/cards/stats/ARegimentStatWidget.h"
#include "visuals/widgets/uiTriggers.h"

namespace Diza {

/// A line of statistics that can fly as a reward.
class RegimentStatWidget : public ARegimentStatWidget {
public:
    Ref<TriggerUIKitFromToForward> TweenTrigger;

    FIELDS_OF(ARegimentStatWidget, TweenTrigger)
};

class RegimentSingleStatWidget final : public ARegimentStatWidget {};

}  // namespace Diza
