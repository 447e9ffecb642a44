#pragma once
#include "ui/presenters/regiments/RegimentCollection.h"

namespace Diza {

class IRegimentCollection;
class IRegimentPresenter;

struct SelectRegimentPortraitSignal {
    Ptr<IRegimentPresenter> Regiment;
};

/// Fired when the player has agreed to pay for healing all these regiments.
struct RecoverAllRegimentSignal {
    Ptr<IRegimentCollection> RegimentCollection;
};

}  // namespace Diza
