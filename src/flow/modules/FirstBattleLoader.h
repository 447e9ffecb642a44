#pragma once
#include "flow/modules/GameLoader.h"

namespace Diza {

class IGameModelService;
class IStartNewBattleService;
class WorldMapController;

/// Sends a new player straight into the first battle.
class FirstBattleLoader final : public GameLoader {
public:
    static constexpr const char* ShireId = "C01_T001";

    void Init() override;

    void OnStarted() override { Init(); }

private:
    engine::Routine LoadFirstBattle();
    void StartFirstBattle();

    engine::Service<IStartNewBattleService> _battles{this};
    engine::Service<IGameModelService> _modelService{this};
    engine::Service<WorldMapController> _worldMap{this};
};

}  // namespace Diza
