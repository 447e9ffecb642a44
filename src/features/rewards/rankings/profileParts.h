#pragma once
#include "base/OrderedMap.h"
#include "engine/ui/UIGrid.h"

// What every view of a player's profile shows alike.
namespace Diza {

class ITooltipManager;
struct ParsedStatefulRegiment;

/// The text of the bracket where the exact rank isn't known.
std::string ProfileRankText(int rank, const std::string& estimatedRankBracket);

/// Adds a portrait for each regiment, the strongest first. `tooltips` is asked at each tap, while the grid lives.
void AddProfilePortraits(engine::UIGrid& grid, const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments,
                         std::function<ITooltipManager&()> tooltips);

}  // namespace Diza
