#pragma once
#include "ui/screens/screenArguments.h"

namespace Diza {

/// The piece of equipment for which the barracks open the forge.
struct ForgeArguments {
    Ptr<IRegimentPresenter> regiment;
    Slot slot{};
    ItemCallback callback;  // receives the resulting item
};

}  // namespace Diza
