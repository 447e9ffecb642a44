#include "meta/rating/AppRatingService.h"
#include "foundation/time/DizaTime.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/state/ParsedMetaData.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {

bool AppRatingCalculator::ShouldShowPopUp(const Ptr<ParsedAppRatingDecision>& decision, int pveWins, int now) {
    const ParsedAppRatingDecision last = decision ? *decision : ParsedAppRatingDecision();
    if (last.lastChoice == "Positive_yes" || pveWins <= MinBattleCount) return false;
    const int elapsed = now - static_cast<int>(last.lastActionTimestamp);
    return elapsed > (last.showCount < 1 ? 0 : CountToDuration[(last.showCount - 1) % std::size(CountToDuration)]);
}

namespace Controllers {

AppRatingService::AppRatingService(GameModel& gameModel) : _userModel(gameModel.User()) {
    _userModel.RegisterObserver(*this);
    _userModel.RegisterObserverForKeyPath(*this, ParsedUserStateDiff::UserMetaDataKeyPath);
}

bool AppRatingService::ShouldShowPopUp() {
    const auto user = _userModel.State();
    if (std::exchange(_isAppRatingTriggered, false) && user && user->player) {
        const int wins = user->metaData ? user->metaData->PVE()->win : 0;
        return AppRatingCalculator::ShouldShowPopUp(user->player->appRatingDecision, wins, DizaTime::UtcNowUnix());
    }
    CheckCounters();
    return false;
}

void AppRatingService::CheckCounters() {
    const auto user = _userModel.State();
    if (!user) return;
    for (int index = 0; index < static_cast<int>(MetaCounter::Max); ++index) {
        const auto counter = static_cast<MetaCounter>(index);
        const int value = user->metaData ? user->metaData->GetMetaCounterValue(counter) : -1;
        if (_lastSeen.Get(counter, value) < value) _isAppRatingTriggered = true;
        _lastSeen.Set(counter, value);
    }
}

}  // namespace Controllers

}  // namespace Diza
