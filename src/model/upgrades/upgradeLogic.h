#pragma once
#include "base/Ptr.h"

namespace Diza {

class StatefulRegiment;
struct ParsedRegimentUpgrade;
struct ParsedStatefulRegiment;

/// Applies an upgrade to a regiment's record in the user state. Ignores a null record.
struct RegimentUpgradeLogic {
    static void ApplyToRegiment(const ParsedRegimentUpgrade& upgrade, const Ptr<ParsedStatefulRegiment>& regiment);
};

/// Applies an upgrade to a live regiment. Ignores a null regiment.
struct LegacyRegimentUpgradeLogic {
    static void ApplyToRegiment(const ParsedRegimentUpgrade& upgrade, const Ptr<StatefulRegiment>& regiment);
};

}  // namespace Diza
