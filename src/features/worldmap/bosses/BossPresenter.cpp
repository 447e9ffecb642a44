#include "features/worldmap/bosses/BossPresenter.h"
#include "foundation/time/DizaTime.h"
#include "frame/naming/Assets.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/worldRecords.h"
#include "ui/presenters/time/WaitingTimePresenter.h"

namespace Diza {

int BossPresenter::BeatenAmount() const { return _state->wins; }

int BossPresenter::BattlesAmount() const { return _metadata ? _metadata->battleAmount : 0; }

int BossPresenter::NextBattle() const { return _state->nextSpawn; }

int BossPresenter::LastVictory() const { return _state->lastVictoryAt; }

bool BossPresenter::IsActive() const { return RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()) < 1; }

int BossPresenter::RemainingSeconds(double unixTime) const {
    return WaitingTimePresenter::SecondsUntil(NextBattle(), unixTime);
}

float BossPresenter::RecoveryProgress(int unixTime) const {
    return WaitingTimePresenter::ProgressBetween(LastVictory(), NextBattle(), unixTime);
}

std::string BossPresenter::SpriteName() const { return NamingConventions::Assets::BossSpriteName(_name); }

}  // namespace Diza
