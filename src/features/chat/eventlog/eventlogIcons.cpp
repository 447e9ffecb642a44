#include "features/chat/eventlog/eventlogIcons.h"
#include "foundation/logging/CoreLogger.h"
#include "model/GameModel.h"
#include "model/map/BattleTypeConfig.h"
#include "model/map/Shire.h"
#include "model/registries/GameConfig.h"

namespace Diza {

namespace {

std::string NoIcon(std::string_view why, std::string_view name) {
    CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Eventlog, nullptr, why, {name});
    return {};
}

std::string GetBattleIconName(const ParsedEventlogDetails& battle, const GameModel& gameModel,
                              const GameConfig& gameConfig) {
    const auto shire = gameModel.Config().GetShire(battle.shireId);
    const auto type = gameConfig.GetTypeConfig(battle.missionType);
    const auto region = shire && type ? type->RegionOf(shire->provinceId, shire->continentId) : nullptr;
    return region ? region->challengePortraitSprite : std::string();
}

std::string GetAllianceActionIconName(ParsedEventlogAllianceActionType action) {
    using enum ParsedEventlogAllianceActionType;
    switch (action) {
    case application_accepted:
        return "AllianceIndicator_accept";
    case application_declined:
        return "AllianceIndicator_decline";
    case kicked:
        return "AllianceIndicator_kick";
    case leadership_transferred:
    case alliance_reward_ready:
    case no_alliance:
    case leadership_lost_impeachment:
        return "AllianceIndicator_leader";
    default:
        return NoIcon("No icon found for alliance event type '{0}'", NameOf(action));
    }
}

}  // namespace

std::string GetEventlogItemIconName(const ParsedEventlogItem& entry, const GameModel& gameModel,
                                    const GameConfig& gameConfig) {
    if (entry.historyType == EventlogType::battle) return GetBattleIconName(*entry.details, gameModel, gameConfig);
    if (entry.historyType == EventlogType::alliance) return GetAllianceActionIconName(entry.details->action);
    return NoIcon("Unknown event log type '{0}'", NameOf(entry.historyType));
}

}  // namespace Diza
