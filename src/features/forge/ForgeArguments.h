#pragma once
#include "ui/screens/screenArguments.h"

namespace Diza {

/// What the forge is opened for from the barracks.
struct ForgeArguments {
    Ptr<IRegimentPresenter> regiment;
    Slot slot{};
    ItemCallback callback;  // gets the resulting item
};

}  // namespace Diza
