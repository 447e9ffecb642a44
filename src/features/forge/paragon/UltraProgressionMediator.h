#pragma once
#include "meta/forge/IUltraProgressionMediator.h"

namespace Diza {

class GameModel;
class IUltraProgressionService;

class UltraProgressionMediator final : public base::Object, public IUltraProgressionMediator {
public:
    UltraProgressionMediator(GameModel& gameModel, IUltraProgressionService& service)
        : _gameModel(gameModel), _service(service) {}

    ConsumableViewData GetConsumableViewData(const std::string& regimentId) const override;
    Ptr<ConvertItemPopupViewData> GetConvertItemPopupViewData(const Ptr<IMatchable>& entry) const override;

private:
    GameModel& _gameModel;
    IUltraProgressionService& _service;
};

}  // namespace Diza
