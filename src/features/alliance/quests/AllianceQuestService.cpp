#include "features/alliance/quests/AllianceQuestService.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/container/SignalBus.h"
#include "features/alliance/quests/questMessages.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "frame/lookups.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/questRecords.h"
#include "model/missions/APlayableMission.h"
#include "model/player/IResourceController.h"
#include "model/signals/questSignals.h"
#include "model/state/ParsedUserState.h"
#include "model/state/bonusObjectives.h"
#include "net/INetworkPopupSender.h"
#include "ui/popups/IPopupFactory.h"

namespace Diza {

namespace {

constexpr int SkullDifficulty = 4;

void LogQuestError(const std::string& message) { CoreLogger::Error(LoggerDavorudad::Davorudad_AllianceQuest, message); }

bool CanEarn(const APlayableMission& mission, BonusObjectiveType objective) {
    switch (objective) {
    case BonusObjectiveType::None:
        return false;
    case BonusObjectiveType::Pvp:
        return mission.IsPvp();
    case BonusObjectiveType::Stronghold:
        return mission.IsStronghold();
    case BonusObjectiveType::Bandits:
        return mission.IsBandits();
    case BonusObjectiveType::Skull:
        return mission.VisualMissionDifficulty() == SkullDifficulty;
    case BonusObjectiveType::Survival:
        return true;
    case BonusObjectiveType::Crushing:
        return mission.HasCrushingVictory();
    }
    return false;
}

}  // namespace

void AllianceQuestService::RefreshData() {
    _sender.SendWithDiff(Make<Network::RefetchAllianceQuest>(), _gameModel,
                         Guard(this, [this] { _signalBus.Fire(AllianceQuestRefreshedSignal{}); }));
}

void AllianceQuestService::RerollQuest(const std::string& questId, int slotId, int rerollCost) {
    if (!_rerollingSlots.insert(slotId).second) return;
    const int available = _resources.GetAvailableAmount(ResourceTypes::HardCurrency);
    const auto price = Make<CostPresenter>(ResourceTypes::HardCurrency, [self = Ref(this), questId, rerollCost] {
        return self && self->CanBeReplaced(questId) ? rerollCost : 0;
    });
    if (rerollCost != 0 && available < rerollCost) {
        _popupFactory.ShowNotEnoughDiamondsPopup(price, CurrencyShopSource::ALLIANCE_QUEST_REROLL);
        return CompleteRerollRequest(slotId);
    }
    const auto send = [this, questId] {
        _sender.SendWithDiff(Make<Network::RerollAllianceQuest>(questId), _gameModel,
                             Guard(this, [this] { _signalBus.Fire(AllianceQuestRerolledSignal{}); }));
    };
    _confirmation.ShowConfirmationPopup(price, Guard(this, send),
                                        Guard(this, [this, slotId] { CompleteRerollRequest(slotId); }));
}

bool AllianceQuestService::CanBeReplaced(const std::string& questId) const {
    const auto data = UnlockedQuests();
    return data && AnyOf(data->quests, [&](const ParsedAllianceQuestDynamicData& quest) {
               return quest.id == questId && !quest.isCompleted;
           });
}

void AllianceQuestService::CollectAllianceQuestReward() {
    _sender.SendWithDiff(Make<Network::CollectAllianceQuestReward>(), _gameModel);
}

Ptr<ParsedAllianceQuestData> AllianceQuestService::UnlockedQuests() const {
    const Ptr<ParsedUserState> user = _gameModel.User().State();
    return user && _features.IsFeatureUnlocked(FeatureType::AllianceQuest) ? user->allianceQuest : nullptr;
}

bool AllianceQuestService::CanCollectSeasonReward() const {
    const auto quests = UnlockedQuests();
    return quests && quests->canCollectReward;
}

Ptr<ParsedAllianceQuestStaticData>
AllianceQuestService::GetConfigForDynamicQuestData(const ParsedAllianceQuestDynamicData& questDynamicData) const {
    const auto config = _gameModel.Config().ConfigFile()->alliancequest;
    if (config && !config->quests.empty())
        return FirstWith(config->quests, &ParsedAllianceQuestStaticData::configId, questDynamicData.configId);
    LogQuestError(config ? "Dynamic quest data is missing from user state" : "Static quest data is missing.");
    return nullptr;
}

bool AllianceQuestService::RegimentHasIncompleteQuest(const std::string& regimentId, bool& canGetBonus) {
    canGetBonus = false;
    const auto data = UnlockedQuests();
    if (!data || !data->areQuestsActive) return false;
    auto open = data->quests;
    std::erase_if(open, [&](const auto& quest) { return quest->regiment != regimentId || quest->isCompleted; });
    if (open.empty()) return false;
    // After a battle, its mission stays the active one.
    if (const Ptr<APlayableMission> mission = BattleInstaller::Instance() ? _battles.ActiveMission() : nullptr)
        canGetBonus = std::ranges::all_of(open, [&](const auto& quest) {
            return CanEarn(*mission, GetObjectiveTypeFromClass(quest->bonusCondition));
        });
    return true;
}

BonusObjectiveType
AllianceQuestService::GetObjectiveTypeFromClass(const Ptr<AllianceQuestBonusObjective>& condition) const {
    if (condition.As<CrushingVictoryBonusCondition>()) return BonusObjectiveType::Crushing;
    if (condition.As<RegimentSurvivedBonusCondition>()) return BonusObjectiveType::Survival;
    if (condition.As<SkullBonusCondition>()) return BonusObjectiveType::Skull;
    if (const auto battle = condition.As<BattleTypeBonusCondition>()) {
        const std::string type = ToLower(battle->battleType);
        if (type == "stronghold") return BonusObjectiveType::Stronghold;
        if (type == "pvp") return BonusObjectiveType::Pvp;
        if (type == "bandits") return BonusObjectiveType::Bandits;
        LogQuestError("Battle Type '" + battle->battleType + "' is unknown as quest bonus objective.");
        return BonusObjectiveType::None;
    }
    LogQuestError("Unknown bonus condition for alliance quest received.");
    return BonusObjectiveType::None;
}

}  // namespace Diza
