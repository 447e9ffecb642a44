#pragma once

namespace Diza {

class IPopupFactory;
class IRecoveringWaitingTimePresenter;
class IViewPresenter;

/// Returns whether the player has the diamonds to end a recovery, which is read anew while a popup says that he hasn't.
/// The popup is tracked under the name `source`. A null recovery returns false: it has ended while the question was
/// open, so there is nothing to pay.
bool CanPayHealers(std::function<Ptr<IRecoveringWaitingTimePresenter>()> recovery, const std::string& source,
                   IViewPresenter& viewPresenter, IPopupFactory& popupFactory);

}  // namespace Diza
