#pragma once
#include "engine/container/Container.h"
#include "meta/forge/IUltraProgressionService.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IFeatureController;

class UltraProgressionService final : public base::Object, public IUltraProgressionService {
public:
    UltraProgressionService(GameModel& gameModel, IFeatureController& features,
                            engine::Lazy<INetworkPopupSender> sender)
        : _gameModel(gameModel), _features(features), _sender(sender) {}

    bool IsActiveForPlayer() const override;
    bool IsActiveForPlayerRegiment(const std::string& regimentId) const override;
    int GetProgressionBonusStackSize(const std::string& regimentId) const override;
    int GetLevelForDust(int dust) const override;

    int GetUltraProgressionLevelSumForAllPlayerRegiments() const override;
    int GetUltraProgressionLevelSumForAllRegiments(
        const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments) const override;
    int GetDustToNextLevel(const std::string& regimentId) const override;

    void ApplyDust(const std::string& regimentId, int amount, Callback onFinish) override;
    void ConvertInventoryItem(const std::string& itemId, int amount, Callback onFinish) override;
    void MassConvertInventoryItems(const std::vector<std::string>& itemIds, Callback onFinish) override;

private:
    /// Throws for an item without a dust value.
    std::string DustTypeOf(const std::string& itemId) const;

    GameModel& _gameModel;
    IFeatureController& _features;
    engine::Lazy<INetworkPopupSender> _sender;
};

}  // namespace Diza
