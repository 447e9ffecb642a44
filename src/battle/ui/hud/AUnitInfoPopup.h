#pragma once
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRegimentPresenter;

/// The stats of one unit, which the ability bar opens.
class AUnitInfoPopup : public UIWidget<AUnitInfoPopup> {
public:
    /// With an empty icon, the current one stays.
    virtual void ShowFor(Ptr<IRegimentPresenter> regiment, std::string factionIcon) = 0;

    FIELDS_OF(DizaUIWidget)
};

class IUnitInfoPopupFactory {
public:
    virtual ~IUnitInfoPopupFactory() = default;
    virtual Ref<AUnitInfoPopup> Create(engine::SceneObject& parent) const = 0;
};

}  // namespace Diza
