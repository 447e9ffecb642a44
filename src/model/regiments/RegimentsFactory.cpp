#include "model/regiments/RegimentsFactory.h"

#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "model/GameModel.h"
#include "model/regiments/ConfigRegimentAbilities.h"
#include "model/regiments/RegimentTemplate.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

Ptr<RegimentTemplate> RegimentsFactory::CreateRegimentTemplate(const ParsedRegimentTemplate& record) const {
    return Make<RegimentTemplate>(record);
}

Ptr<Regiment> RegimentsFactory::CreateConfigRegiment(const Ptr<Regiment>& definition) const {
    const auto unitTemplate = _gameModel.Config().GetRegimentTemplate(definition->templateId);
    if (!unitTemplate)
        throw GameError("no template found for " + definition->id + ". templateId: " + definition->templateId);
    definition->unitType = StringUtils::StringToUnitType(unitTemplate->baseClass);
    return definition;
}

Ptr<StatefulRegiment> RegimentsFactory::CreateStatefulRegiment(const ParsedStatefulRegiment& record) const {
    const ConfigModel& config = _gameModel.Config();
    const auto definition = config.GetRegimentConfig(record.name);
    const auto unitTemplate = config.GetRegimentTemplate(record.templateId);
    if (!unitTemplate) {
        DebugLog::Error("ParsedStatefulRegiment - trying to load invalid templateId for regiment {0}, templateID: {1}",
                        record.name, record.templateId);
        throw GameError("no template found for " + record.name + ". templateId: " + record.templateId);
    }
    if (!definition) {
        DebugLog::Error("ParsedStatefulRegiment - trying to load unknown regiment {0}, templateID: {1}", record.name,
                        record.templateId);
        throw GameError("no regiment found for " + record.name + ". templateId: " + record.templateId);
    }

    const auto& stats = record.stats ? record.stats : unitTemplate->initialStats;
    StatefulRegiment::Progress progress{
        .xp = record.xp,
        .level = record.level,
        .starLevel = record.starLevel,
        .abilities = *record.CacheAbilities(config)->abilities,
        .stats = stats ? Make<UnitStats>(*stats) : Make<UnitStats>(),
        .headID = std::max(1, definition->artHeadId),
        .stackSize = record.stackSize,
        .timeToRecoverOneUnit = GetRecoveryTimePerStack(record.name),
        .singleSoldierScore = definition->singleSoldierScore,
        .allUpgradeSets = GetRegimentOwnedUpgradeSets(*definition),
        .upgradeSetStates = record.upgradeSetStates,
        .shopItem = definition->shopItemId,
        .sortId = definition->sortId,
        .promotions = definition->promotions,
    };
    return Make<StatefulRegiment>(*definition, record, StringUtils::StringToUnitType(unitTemplate->baseClass),
                                  std::move(progress));
}

std::vector<Ptr<StatefulRegimentUpgradeSet>>
RegimentsFactory::GetRegimentOwnedUpgradeSets(const Regiment& definition) const {
    std::vector<Ptr<StatefulRegimentUpgradeSet>> sets;
    for (const std::string& setId : definition.availableUpgradeSets) {
        const auto record = _gameModel.Config().GetUpgradeSets(setId);
        if (!record) throw GameError("no upgrade set found for " + definition.id + ". setId: " + setId);
        sets.push_back(Make<StatefulRegimentUpgradeSet>());
        sets.back()->LoadFromConfig(*record);
    }
    return sets;
}

int RegimentsFactory::GetRecoveryTimePerStack(std::string_view regimentId) const {
    const auto state = _gameModel.User().State();
    const auto owned = state ? state->regiments.Get(regimentId) : nullptr;
    return owned ? owned->recoveryPerUnit : 0;
}

}  // namespace Diza
