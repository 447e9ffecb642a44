#include "battle/ui/board/PlayerView.h"
#include "battle/view/units/UnitView.h"

namespace Diza {

void PlayerView::AddUnit(UnitView& unitView) { _units.emplace_back(unitView); }

void PlayerView::RemoveUnit(const UnitView& unitView) {
    const auto found = std::find(_units.begin(), _units.end(), &unitView);
    if (found != _units.end()) _units.erase(found);
}

void PlayerView::StartTurn() {
    for (const Ref<UnitView>& unit : _units)
        if (unit) unit->StartTurn();
}

void PlayerView::EndTurn() {
    for (const Ref<UnitView>& unit : _units)
        if (unit) unit->MarkUsed();
}

}  // namespace Diza
