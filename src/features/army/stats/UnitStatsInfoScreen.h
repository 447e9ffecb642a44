#pragma once
#include "features/army/stats/UnitAboutScreen.h"
#include "features/army/stats/UnitStatsDetailScreen.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class IRegimentPresenter;
class IUIExecutor;

/// Shows a regiment's story in one panel, and explains its statistics in another.
class UnitStatsInfoScreen final : public BaseUI, public IUIStateHandler<Ptr<IRegimentPresenter>> {
public:
    explicit UnitStatsInfoScreen(IUIExecutor& executor);

    void OnEntry() override;
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override;
    void OnExit(bool isReentry) override;
    void Dispose() override;

private:
    Ptr<UnitStatsDetailScreen> _stats = Make<UnitStatsDetailScreen>();
    Ptr<UnitAboutScreen> _about = Make<UnitAboutScreen>();
};

}  // namespace Diza
