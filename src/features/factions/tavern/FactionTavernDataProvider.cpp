#include "features/factions/tavern/FactionTavernDataProvider.h"
#include "features/shop/products/IShopService.h"
#include "frame/lookups.h"
#include "meta/contracts/IFactionService.h"
#include "model/conditions/conditions.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/StatefulRegiment.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

FactionTavernViewData FactionTavernDataProvider::GetViewData() const {
    FactionTavernViewData data;
    std::vector<Ptr<IRegimentPresenter>> regiments = _regimentsController.GetPlayerOwnedRegiments(true);
    std::ranges::copy(_regimentsController.GetPlayerLockedRegiments(true), std::back_inserter(regiments));
    for (int day = 0; const FactionId faction : _factionService.GetSequenceSchedule()) {
        data.FactionInfos.push_back({.ScheduleIndex = day,
                                     .DayOfWeek = (day + DizaTime::UtcNow().DayOfWeek()) % 7,
                                     .Faction = faction,
                                     .Regiments = RegimentsOf(faction, regiments),
                                     .MaxProgress = _factionService.GetNumberOfStages(faction),
                                     .CurrentProgress = _factionService.GetNumberOfFinishedStages(faction)});
        ++day;
    }
    const auto today = _factionService.GetFactionConfig(_factionService.GetActiveFaction());
    const auto condition = _factionService.GetUnlockCondition(today->initialStage);
    data.HasUnmetUnlockConditions = _factionService.HasUnmetUnlockConditions(today->initialStage);
    data.UnlockConditionAmount = condition->amount;
    data.AvailableRegimentAmount = _factionService.GetRegimentsForFactionAndRank(today->factionId, condition->minRank);
    data.FactionEnergy = _factionService.GetFactionEnergy();
    return data;
}

std::vector<FactionTavernInfoRegimentViewData>
FactionTavernDataProvider::RegimentsOf(FactionId faction, const std::vector<Ptr<IRegimentPresenter>>& all) const {
    const bool isToday = faction == _factionService.GetActiveFaction();
    std::vector<FactionTavernInfoRegimentViewData> members;
    for (const Ptr<IRegimentPresenter>& regiment : all) {
        const std::string id = regiment->Id();
        const Ptr<Regiment> definition = _regimentsModel.GetRegiment(id);
        if (!definition || !IsListed(definition->tags, NameOf(faction))) continue;
        members.push_back({regiment, isToday && (_shopService.GetFactionReadyBundleProduct(id) ||
                                                 _shopService.GetStarupBundleProduct(id))});
    }
    return members;
}

}  // namespace Diza
