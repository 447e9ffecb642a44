#pragma once
#include "base/Object.h"
#include "meta/contracts/IAllianceQuestService.h"
#include <set>

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IDiamondConfirmationService;
class IFeatureController;
class INetworkPopupSender;
class IPopupFactory;
class IResourceController;
class IStartNewBattleService;
struct ParsedAllianceQuestData;

class AllianceQuestService final : public base::Object, public IAllianceQuestService {
public:
    AllianceQuestService(INetworkPopupSender& sender, GameModel& gameModel, engine::SignalBus& signalBus,
                         IResourceController& resources, IFeatureController& features, IPopupFactory& popupFactory,
                         IDiamondConfirmationService& confirmation, IStartNewBattleService& battles)
        : _sender(sender),
          _gameModel(gameModel),
          _signalBus(signalBus),
          _resources(resources),
          _features(features),
          _popupFactory(popupFactory),
          _confirmation(confirmation),
          _battles(battles) {}

    void RefreshData() override;
    void RerollQuest(const std::string& questId, int slotId, int rerollCost) override;
    void CompleteRerollRequest(int slotId) override { _rerollingSlots.erase(slotId); }
    void CollectAllianceQuestReward() override;
    bool CanCollectSeasonReward() const override;
    Ptr<ParsedAllianceQuestStaticData>
    GetConfigForDynamicQuestData(const ParsedAllianceQuestDynamicData& questDynamicData) const override;
    bool RegimentHasIncompleteQuest(const std::string& regimentId, bool& canGetBonus) override;
    BonusObjectiveType GetObjectiveTypeFromClass(const Ptr<AllianceQuestBonusObjective>& condition) const override;

private:
    /// Returns null while the feature is locked.
    Ptr<ParsedAllianceQuestData> UnlockedQuests() const;
    bool CanBeReplaced(const std::string& questId) const;

    INetworkPopupSender& _sender;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    IResourceController& _resources;
    IFeatureController& _features;
    IPopupFactory& _popupFactory;
    IDiamondConfirmationService& _confirmation;
    IStartNewBattleService& _battles;
    std::set<int> _rerollingSlots;
};

}  // namespace Diza
