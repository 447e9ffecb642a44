#pragma once
#include "foundation/logging/CoreLogger.h"
#include "services/developer/ICheatService.h"

namespace Diza {

/// Replaces the cheats in builds for players. Each call only logs an error.
class EmptyCheatService final : public Object, public ICheatService {
public:
    void ApplyAllUpgrades() override { Refuse(); }
    void GiveAllItems() override { Refuse(); }
    void GiveAllUpgrades() override { Refuse(); }
    void KillAllEnemies() override { Refuse(); }
    void KillAllEnemiesAndSucide() override { Refuse(); }
    void InvalidateLocalStrongholdRefreshs() override { Refuse(); }
    void InvalidateLocalBanditRefresh() override { Refuse(); }
    void FactionStatus() override { Refuse(); }
    void SetGameSpeed(float) override { Refuse(); }
    void SimulateAppMaximize() override { Refuse(); }
    void ShowRewardWithoutChest() override { Refuse(); }

    engine::Routine UpdateUserState(std::string, float) override {
        Refuse();
        co_yield engine::NextFrame{};
    }

private:
    static void Refuse() { CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "empty cheat service called"); }
};

}  // namespace Diza
