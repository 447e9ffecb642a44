#pragma once
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

/// The order in which regiments are listed: owned, affordable, locked, announced, unrevealed; then by falling level,
/// then by sort id.
struct RegimentComperator {
    /// Returns a value below 0 when `x` comes first.
    static int Compare(const IRegimentPresenter& x, const IRegimentPresenter& y);
    static void Sort(RegimentPresenters& regiments);
};

}  // namespace Diza
