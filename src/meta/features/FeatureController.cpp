#include "meta/features/FeatureController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {

FeatureController::FeatureController(GameModel& gameModel) : _userModel(gameModel.User()) {
    _userModel.RegisterObserver(*this);
    if (_userModel.IsInitialized()) OnModelReloaded(_userModel);
}

void FeatureController::Dispose() { _userModel.UnRegisterObserver(*this); }

void FeatureController::OnModelReloaded(IModel&) {
    const auto user = _userModel.State();
    if (!user) {
        DebugLog::SilentWarning("FeatureController: No session is set yet");
        return;
    }
    _unlockTimes.Clear();
    if (!user->unlocks) return;
    for (const auto& [name, time] : user->unlocks->features)
        if (const FeatureType feature = GetFeature(name); feature != FeatureType::None)
            _unlockTimes.TryAdd(feature, DateTime::FromUnixSeconds(time));
}

void FeatureController::LoadGlobalUnlocks(const std::vector<std::string>& globalUnlocks) {
    _globalFeatures = FeaturesNamed(globalUnlocks);
}

bool FeatureController::IsFeatureUnlocked(FeatureType feature) const {
    return IsListed(_globalFeatures, feature) && _unlockTimes.Has(feature);
}

DateTime FeatureController::GetUnlockTime(FeatureType feature) const {
    return _unlockTimes.Get(feature, DateTime::Max);
}

}  // namespace Diza
