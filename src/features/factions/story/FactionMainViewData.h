#pragma once
#include "features/factions/map/FactionStageView.h"
#include "meta/contracts/IFactionService.h"

namespace Diza {

struct FactionMainViewData {
    ::Diza::FactionId FactionId = ::Diza::FactionId::None;
    FactionEnergyData FactionEnergy;
    int ChapterCount = 0;
    int StageCount = 0;
    int StageProgress = 0;
    Color ProgressColor;
    Ref<FactionStageView> SelectedStage;  // may be null
};

class IFactionMainViewDataProvider {
public:
    virtual ~IFactionMainViewDataProvider() = default;

    virtual FactionMainViewData GetViewData(int chapterCount, FactionStageView* selectedStage) const = 0;
};

class FactionMainViewDataProvider final : public base::Object, public IFactionMainViewDataProvider {
public:
    explicit FactionMainViewDataProvider(IFactionService& factionService) : _factionService(factionService) {}

    FactionMainViewData GetViewData(int chapterCount, FactionStageView* selectedStage) const override {
        const FactionId faction = _factionService.GetActiveFaction();
        return {.FactionId = faction,
                .FactionEnergy = _factionService.GetFactionEnergy(),
                .ChapterCount = chapterCount,
                .StageCount = _factionService.GetNumberOfStages(faction),
                .StageProgress = _factionService.GetNumberOfFinishedStages(faction),
                .ProgressColor = _factionService.GetActiveFactionColor(),
                .SelectedStage = selectedStage};
    }

private:
    IFactionService& _factionService;
};

}  // namespace Diza
