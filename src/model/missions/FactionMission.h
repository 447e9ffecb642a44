#pragma once
#include "model/config/FactionId.h"
#include "model/missions/APlayableMission.h"

namespace BattleLogic {
class IUnitDefinition;
}

namespace Diza {

struct ParsedConfigFactionStage;

/// A stage of a faction's campaign: only that faction's regiments fight, and at full strength.
class FactionMission final : public APlayableMission {
public:
    static constexpr const char* Province = "FactionProvince";
    static constexpr const char* FactionShire = "FactionShireId";
    static constexpr const char* FactionPlayer = "FactionPlayer";

    FactionMission(Ptr<IMissionInfo> missionInfo, Ptr<ParsedConfigFactionStage> stage, FactionId faction,
                   const MissionServices& services)
        : APlayableMission(services, std::move(missionInfo)), _stage(std::move(stage)), _faction(faction) {}

    const std::string& StageId() const;
    FactionId Faction() const { return _faction; }
    bool DoesUnitBelongToFaction(const BattleLogic::IUnitDefinition& unit) const;
    /// Returns a copy of the unit with all its soldiers, or the unit itself when none are missing.
    static Ptr<const BattleLogic::IUnitDefinition>
    RestoreUnitHealth(const Ptr<const BattleLogic::IUnitDefinition>& unit);

    std::string ShireId() const override { return FactionShire; }
    std::string ContinentId() const override;
    std::string PlayerName() const override { return FactionPlayer; }
    bool IsFirstBattle() const override { return false; }
    Regiments GetRegimentsInArmy() override;
    int GetPossiblePlayerUnitCount() const override;
    Ptr<MonoPlayerConfiguration> CreateEnemyDefinition(GameModel& gameModel) override;
    Ptr<IDizaMessage> GetBattleFinishCommand(const std::string& userId,
                                             const Ptr<FinishBattlePayload>& payload) override;

private:
    Ptr<ParsedConfigFactionStage> _stage;
    FactionId _faction;
};

}  // namespace Diza
