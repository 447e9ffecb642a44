#pragma once

namespace Diza {

class IPopupFactory;
class IRecoveringWaitingTimePresenter;
class IViewPresenter;

/// Returns whether the player has the diamonds to end this recovery. If not, shows a popup, which is tracked under the
/// name `source`. A null recovery returns false: it has ended while the question was open, so there is nothing to pay.
bool CanPayHealers(const Ptr<IRecoveringWaitingTimePresenter>& recovery, const std::string& source,
                   IViewPresenter& viewPresenter, IPopupFactory& popupFactory);

}  // namespace Diza
