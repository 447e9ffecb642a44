#include "meta/presenters/UserResourcePresenter.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/matching.h"

namespace Diza {

std::string UserResourcePresenter::IconName() const { return NamingConventions::Assets::SupplyIcon(_type); }

std::string UserResourcePresenter::TypeName() const { return NamingConventions::Localization::SupplyTitle(_type); }

std::string UserResourcePresenter::Description() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::ResourceRewardTooltipDescription(_type));
}

bool UserResourcePresenter::IsMatched(const Ptr<IMatchable>& another) const {
    return MatchesBy(*this, another, &UserResourcePresenter::Type);
}

void UserResourcePresenter::ListenChange(IUserResourceChangeObserver& observer) {
    _resourcesObserver->RegisterResourceChange(*this);  // a reset of the screens may have removed the registration
    _changeObservers.Add(observer);
}

void UserResourcePresenter::UnlistenChange(IUserResourceChangeObserver& observer) {
    _changeObservers.Remove(observer);
    if (_changeObservers.Count() == 0 && _resourcesObserver) _resourcesObserver->UnregisterResourceChange(*this);
}

void UserResourcePresenter::ResourceChanged(int amount) {
    _amount = amount;
    _changeObservers.Notify(&IUserResourceChangeObserver::ResourceChanged, amount);
}

void UserResourcePresenter::ResourceGranted(std::optional<Vec3> origin) {
    _changeObservers.Notify(&IUserResourceChangeObserver::ResourceGranted, origin);
}

}  // namespace Diza
