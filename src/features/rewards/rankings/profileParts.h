#pragma once
#include "base/OrderedMap.h"
#include "engine/ui/UIGrid.h"

// The parts that all views of a player's profile share.
namespace Diza {

class ITooltipManager;
struct ParsedStatefulRegiment;

/// Returns the text of the bracket when the exact rank isn't known.
std::string ProfileRankText(int rank, const std::string& estimatedRankBracket);

/// Fills the grid with a portrait for each regiment, the strongest first. `tooltips` is called at each tap while the
/// grid exists.
void ShowProfilePortraits(engine::UIGrid& grid, const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments,
                          std::function<ITooltipManager&()> tooltips);

}  // namespace Diza
