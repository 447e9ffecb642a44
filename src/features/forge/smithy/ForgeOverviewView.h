#pragma once
#include "engine/ui/UIGrid.h"
#include "features/forge/equipment/EquipmentView.h"
#include "ui/pages/PageView.h"

namespace Diza {

class EquipmentViewDataMapper;
class ForgeMediator;
class IRegimentPresenter;
class IViewPresenter;

/// A regiment and its three pieces of equipment.
class ForgeRegimentRow final : public engine::Component {
public:
    void Show(const Ptr<IRegimentPresenter>& regiment);

    FIELDS(_portrait, _name, _pieces)

private:
    engine::Service<EquipmentViewDataMapper> _equipment{this};
    engine::Service<ForgeMediator> _forge{this};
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
    void ShowRegiments();

    engine::Service<IViewPresenter> _presenter{this};
    Ref<engine::UIGrid> _grid;
    std::vector<Ref<ForgeRegimentRow>> _rows;
    Subscription _followed;
};

}  // namespace Diza
