/*
 * Answers a view's questions about one province. The facts and requirements come straight from the
 * shared province record, and the running wait comes from the controller at the time of the call.
 * The first listener makes the presenter subscribe to the unlock and discovery signals, and the
 * last one to leave ends both, so no subscription is held while nobody listens.
 */
#include "features/worldmap/provinces/ProvincePresenter.h"
#include "engine/container/SignalBus.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "frame/naming/Localization.h"
#include "meta/presenters/CostPresenter.h"
#include "model/config/mapRecords.h"
#include "model/map/Province.h"
#include "model/map/Shire.h"
#include "model/map/provinceSignals.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

std::string ProvincePresenter::Id() const { return _province->Id; }

Ptr<IWaitingTimePresenter> ProvincePresenter::CurrentUnlocking() const {
    return _provinces->GetUnlockingTimeForProvince(*this);
}

// 0 stands for no wait, since the controller returns null while its queue is empty.
int ProvincePresenter::EndTime() const {
    const auto wait = CurrentUnlocking();
    return wait ? wait->EndTime() : 0;
}

std::string ProvincePresenter::ContinentId() const { return _province->ContinentId; }

int ProvincePresenter::MinVorgauntLevel() const { return _province->MinVorgauntLevel; }

ProvinceType ProvincePresenter::Type() const { return _province->Type; }

std::vector<std::string> ProvincePresenter::ShiresInProvince() const {
    std::vector<std::string> ids;
    for (const auto& shire : _province->Shires) ids.push_back(shire->Id);
    return ids;
}

Ptr<ICostPresenter> ProvincePresenter::ExploreCost() const { return Make<CostPresenter>(_province->Cost); }

int ProvincePresenter::ExplorationDuration() const { return _province->UnlockTime; }

bool ProvincePresenter::HasRequiredLevel(const ParsedUserState& state) const {
    return _province->HasRequiredLevel(state);
}

bool ProvincePresenter::HasCompletedMission(const ParsedUserState& state) const {
    return _province->HasCompletedMission(state);
}

bool ProvincePresenter::HasLiberatedShire(const ParsedUserState& state) const {
    return _province->HasLiberatedShire(state);
}

bool ProvincePresenter::HasFeatureUnlocked(const ParsedUserState& state) const {
    return _province->HasFeatureUnlocked(state);
}

// Returns 0 if the province has no unlock condition. This level is a field of that condition,
// separate from MinVorgauntLevel().
int ProvincePresenter::GetLevelRequirement() const {
    return _province->UnlockCondition ? _province->UnlockCondition->minVorgauntLevel : 0;
}

Ptr<MissionRequirementState> ProvincePresenter::GetMissionRequirementState() const {
    return _province->MissionRequirement;
}

std::string ProvincePresenter::GetShireRequirement() const {
    return _province->UnlockCondition ? _province->UnlockCondition->shireLiberated : "";
}

std::string ProvincePresenter::GetFeatureMessage() const {
    return _province->UnlockCondition
               ? _province->UnlockCondition->uiParams.Get(NamingConventions::Localization::PROVINCE_LOCKED_FEATURE_KEY)
               : "";
}

void ProvincePresenter::ListenUnlocking(IProvinceUnlockingObserver& observer) {
    _unlockingObservers.Add(observer);
    _waitingObservers.Add(observer);
    _viewPresenter->PresenterSource().RegisterWaiting(*this);
    // _unlocked is set last and ended together with _discovered, so it answers for both. Further
    // listeners share these subscriptions.
    if (_unlocked.IsActive()) return;
    _discovered = _signals.Subscribe<ProvinceDiscoveredSignal>(this, &ProvincePresenter::FinishedDiscovery);
    _unlocked = _signals.Subscribe<ProvinceUnlockedSignal>(this, &ProvincePresenter::FinishedUnlock);
}

void ProvincePresenter::UnlistenUnlocking(IProvinceUnlockingObserver& observer) {
    _waitingObservers.Remove(observer);
    // Goes on only when the last listener was really removed. With two listeners, removing the
    // first leaves a count of 1 and returns.
    if (!_unlockingObservers.Remove(observer) || _unlockingObservers.Count() > 0) return;
    _discovered.End();
    _unlocked.End();
    // An empty reference skips just this step; the subscriptions have ended already.
    if (_viewPresenter) _viewPresenter->PresenterSource().UnregisterWaiting(*this);
}

}  // namespace Diza
