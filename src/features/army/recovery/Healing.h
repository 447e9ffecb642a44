#pragma once
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/resources/ICostPresenter.h"

namespace Diza {

/// Ends recoveries at once, for diamonds, after asking the player.
struct Healing {
    /// Both are none while nobody recovers.
    static Ptr<ICostPresenter> CostFor(const IRegimentPresenter& regiment);
    static Ptr<ICostPresenter> CostForAll();

    static void OfferFor(const Ptr<IRegimentPresenter>& regiment);
    static void OfferForAll();
};

}  // namespace Diza
