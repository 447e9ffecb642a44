#include "features/army/stats/UnitStatsInfoScreen.h"
#include "foundation/logging/DebugLog.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

UnitStatsInfoScreen::UnitStatsInfoScreen(IUIExecutor& executor) {
    _stats->OnInfoClickedAction = _about->OnInfoClickedAction = [&executor] { executor.BackToBarracks(false); };
}

void UnitStatsInfoScreen::OnEntry() {
    DebugLog::Info("Entering the UnitStatsInfo Screen");
    _about->OnEntry();
    _stats->OnEntry();
}

void UnitStatsInfoScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    DebugLog::Info("Entering the UnitStatsInfo Screen With Arguments");
    _stats->OnEntryWithArguments(regiment);
    _about->OnEntryWithArguments(regiment);
}

void UnitStatsInfoScreen::OnExit(bool isReentry) {
    DebugLog::Info("Exiting UnitStatsInfoScreen");
    _about->OnExit(isReentry);
    _stats->OnExit(isReentry);
}

void UnitStatsInfoScreen::Dispose() {
    _about->Dispose();
    _stats->Dispose();
}

}  // namespace Diza
