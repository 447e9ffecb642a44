#pragma once
#include "engine/ui/UILabel.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IAbilityPresenter;

/// The tooltip that explains an ability.
class AbilityTooltipWidget final : public DizaUIWidget {
public:
    void Show(const IAbilityPresenter& ability);

    FIELDS_OF(DizaUIWidget, _name, _description)

private:
    Ref<engine::UILabel> _name, _description;
};

struct AbilityTooltipDisplay {
    static void Show(const IAbilityPresenter& ability, AbilityTooltipWidget& tooltip) { tooltip.Show(ability); }
};

}  // namespace Diza
