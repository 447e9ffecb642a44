#pragma once
#include "flow/modules/GameLoader.h"

namespace Diza {

class IGameModelService;
class IStartNewBattleService;
class WorldMapController;

/// Sends a new player straight into the first battle.
class FirstBattleLoader final : public GameLoader {
public:
    void Inject(IStartNewBattleService& battles, IGameModelService& modelService, WorldMapController& worldMap);

    static constexpr const char* ShireId = "C01_T001";

    void Init() override;

    void OnStarted() override { Init(); }

private:
    engine::Routine LoadFirstBattle();
    void StartFirstBattle();

    Ref<IStartNewBattleService> _battles;
    Ref<IGameModelService> _modelService;
    Ref<WorldMapController> _worldMap;
};

}  // namespace Diza
