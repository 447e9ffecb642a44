#pragma once

namespace Diza {

class IPopupFactory;
class IRecoveringWaitingTimePresenter;
class IViewPresenter;

/// Whether the player has the diamonds to end this recovery; if not, a popup says so under the name `source`. Without
/// a recovery there is nothing to pay: it has ended while the question was open.
bool CanPayHealers(const Ptr<IRecoveringWaitingTimePresenter>& recovery, const std::string& source,
                   IViewPresenter& viewPresenter, IPopupFactory& popupFactory);

}  // namespace Diza
