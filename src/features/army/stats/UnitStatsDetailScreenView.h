#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "features/army/stats/RegimentStatsHeaderWidget.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class IRegimentPresenter;
class IStatPresenter;

/// Shows a regiment's rank and picture, and an explanation for each of its statistics.
class UnitStatsDetailScreenView final : public DizaUIWidget {
public:
    Ref<engine::UITable> StatsTable;
    Ref<engine::UILabel> Narrative;
    Ref<RegimentStatsHeaderWidget> StatsHeader;
    Ref<engine::UISprite> RegimentBackground;
    Color LockedRegimentColorTint;
    Callback OnInfoClickedAction;

    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    void Clear();
    void Hide() override;

    void OnInfoClicked() { CallIfSet(OnInfoClickedAction); }

    FIELDS_OF(DizaUIWidget, StatsTable, Narrative, StatsHeader, RegimentBackground, LockedRegimentColorTint)
    ACTIONS(OnInfoClicked)

private:
    void AddStatLine(const IStatPresenter& stat);
    void AddDecimateTargetsLine(const IRegimentPresenter& regiment);
    template <class TLine>
    TLine& AddLine();

    std::vector<Ref<DizaUIWidget>> _lines;
};

}  // namespace Diza
