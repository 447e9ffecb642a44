#include "foundation/logging/DebugLog.h"
#include "frame/naming/Assets.h"
#include "frame/naming/nameBuilding.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza::NamingConventions::Assets {

namespace {

constexpr std::pair<OutlineType, Color> outlineColors[] = {
    {OutlineType::Friend, {0, 0.9f, 1, 0}},
    {OutlineType::Enemy, {0.7f, 0, 0, 1}},
    {OutlineType::AreaOfEffect, {1, 1, 0, 1}},
};

}  // namespace

Color BattlefieldOutlineColor(OutlineType type) {
    if (const auto* row = FindPair(outlineColors, type)) return row->second;
    DebugLog::Warning("Getting color for unknown outline type: {0}", type);
    return {1, 0, 1, 1};
}

}  // namespace Diza::NamingConventions::Assets
