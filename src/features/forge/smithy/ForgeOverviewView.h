#pragma once
#include "engine/ui/UIGrid.h"
#include "features/forge/equipment/EquipmentView.h"
#include "ui/pages/PageView.h"

namespace Diza {

class IRegimentPresenter;

/// A regiment and its three pieces of equipment.
class ForgeRegimentRow final : public engine::Component {
public:
    void Show(const Ptr<IRegimentPresenter>& regiment);

    FIELDS(_portrait, _name, _pieces)

private:
    Ref<engine::UISprite> _portrait;
    Ref<engine::UILabel> _name;
    std::vector<Ref<EquipmentView>> _pieces;
    Subscription _followed;
};

/// All the player's regiments with their equipment.
class ForgeOverviewView final : public PageView {
public:
    void Refresh();

    FIELDS_OF(PageView, _grid)

private:
    Ref<engine::UIGrid> _grid;
    std::vector<Ref<ForgeRegimentRow>> _rows;
};

}  // namespace Diza
