#pragma once
#include "base/Object.h"
#include "meta/contracts/FactionEnergyData.h"
#include "model/config/FactionId.h"

namespace Diza {

class IFactionService;
class IRegimentPresenter;
class IRegimentsModel;
class IShopService;
class RegimentsController;

struct FactionTavernInfoRegimentViewData {
    Ptr<IRegimentPresenter> Presenter;
    bool HasFactionReadyProduct = false;  // whether the shop has a bundle for it; only for today's faction
};

/// The faction of one day.
struct FactionTavernInfoViewData {
    int ScheduleIndex = 0;  // 0 for today
    int DayOfWeek = 0;      // 0 for Sunday
    FactionId Faction = FactionId::None;
    std::vector<FactionTavernInfoRegimentViewData> Regiments;
    int MaxProgress = 0;
    int CurrentProgress = 0;
};

struct FactionTavernViewData {
    std::vector<FactionTavernInfoViewData> FactionInfos;
    // For the first chapter of today's faction
    bool HasUnmetUnlockConditions = false;
    int UnlockConditionAmount = 0;
    int AvailableRegimentAmount = 0;
    FactionEnergyData FactionEnergy;
};

class IFactionTavernDataProvider {
public:
    virtual ~IFactionTavernDataProvider() = default;

    virtual FactionTavernViewData GetViewData() const = 0;
};

class FactionTavernDataProvider final : public base::Object, public IFactionTavernDataProvider {
public:
    FactionTavernDataProvider(IRegimentsModel& regimentsModel, IFactionService& factionService,
                              RegimentsController& regimentsController, IShopService& shopService)
        : _regimentsModel(regimentsModel),
          _factionService(factionService),
          _regimentsController(regimentsController),
          _shopService(shopService) {}

    FactionTavernViewData GetViewData() const override;

private:
    std::vector<FactionTavernInfoRegimentViewData> RegimentsOf(FactionId faction,
                                                               const std::vector<Ptr<IRegimentPresenter>>& all) const;

    IRegimentsModel& _regimentsModel;
    IFactionService& _factionService;
    RegimentsController& _regimentsController;
    IShopService& _shopService;
};

}  // namespace Diza
