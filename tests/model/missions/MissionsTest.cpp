/*
 * Builds missions of several kinds from small JSON configurations and checks their armies, scores,
 * victory conditions and finish reports. Shire missions go through the mission builder, which
 * picks the kind by battle type, while raid and faction missions are constructed directly.
 * Problems that a mission survives are collected by name in crashes, so a test can tell a quiet
 * fallback from a reported one.
 */
#include "battle/ui/results/BattleResultsInfo.h"
#include "foundation/json/JsonMapper.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/map/Shire.h"
#include "model/missions/FactionMission.h"
#include "model/missions/IInvasionsModel.h"
#include "model/missions/MissionBuilder.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/missions/RaidMission.h"
#include "model/missions/playerConfigurations.h"
#include "net/messages/battlePayloads.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "support/game/ModelStage.h"

namespace Diza {

class Missions : public ModelStage {
protected:
    // Stands in for the invasions model with a map that a test fills and clears directly. It takes
    // effect only once a test binds it to the interface.
    struct Invasions : base::Object, IInvasionsModel {
        const std::string& PlayerName() const override { return name; }
        const OrderedMap<int, Ptr<Invasion>>& ActiveInvasions() const override { return active; }
        // No user has a spot here; lookups go by spot number through InvasionOnSpot.
        int GetInvasionSpotForUser(std::string_view) const override { return -1; }
        Ptr<Invasion> InvasionOnSpot(int spot) const override { return active.Get(spot); }
        std::string name;
        OrderedMap<int, Ptr<Invasion>> active;
    };

    Missions() { Load(); }

    /// A mission with three regiments at the ford, which has room for two. The given members replace these defaults.
    static Ptr<ParsedMissionConfig> Info(const std::string& members) {
        // The members are pasted in behind a comma, so the text must hold at least one member and
        // no trailing comma of its own.
        return JsonParser::Deserialize<ParsedMissionConfig>(R"({"mapId": "ford", "army": [
            {"regimentId": "guards", "stackSize": 4, "regimentScore": 120.5}, {"regimentId": "pikes", "stackSize": 3, "regimentScore": 79.5},
            {"regimentId": "monks", "stackSize": 1, "isRaidBoss": true}], )" +
                                                                members + "}",
                                                            "mission");
    }
    // Returns null when the builder knows no mission for the battle type; Setup is then skipped.
    // Each call makes a new shire, so missions in one test do not share a configuration.
    Ptr<APlayableMission> OnShire(const std::string& members) {
        const auto shire = Make<Shire>(ParsedShireConfig{.id = "C01_T001"});
        shire->MissionInfo = Info(members);
        const auto mission = MissionBuilder(Get<GameConfig>().BattleConfig()->Types, Get<MissionServices>())
                                 .Build(shire->MissionInfo->BattleType());
        if (mission) mission->Setup(shire);
        return mission;
    }
    // Follows the path of a finished battle: the mission first adds its own details to the
    // payload, then wraps it in the command for the player "me". The result is the endpoint, a
    // space and the payload as JSON.
    static std::string Report(APlayableMission& mission) {
        const auto payload = Make<FinishBattlePayload>();
        mission.AddPayloadInfo(*payload);
        const auto message = mission.GetBattleFinishCommand("me", payload);
        return message->Endpoint() + " " + JsonMapper::ToJson(message->Payload());
    }

    Invasions invasions;
};

TEST_F(Missions, AShiresArmyIsCutToTheSpawnPointsOfItsMap) {
    const auto mission = OnShire(R"("type": "PVE")");
    EXPECT_TRUE(mission->IsFirstBattle());
    // 120.5 for the guards and 79.5 for the pikes; the monks come without a score.
    EXPECT_EQ(mission->ArmyScore(), 200);
    EXPECT_THAT(mission->GetRegimentsInArmy(), testing::SizeIs(2));
    EXPECT_EQ(mission->GetRegimentsInArmy()[1]->StackSize(), 3);
    EXPECT_EQ(mission->CreateEnemyDefinition(Get<GameModel>()).As<ShirePlayerConfiguration>()->ShireId, "C01_T001");
    EXPECT_EQ(mission->GetPossiblePlayerUnitCount(), 1);
    EXPECT_EQ(OnShire(R"("type": "Bandits")")->GetPossiblePlayerUnitCount(), 2) << "the extended limit";
    // A score given in the configuration takes the place of the sum.
    EXPECT_EQ(OnShire(R"("type": "PVE", "armyScore": 300)")->ArmyScore(), 300);
    EXPECT_FALSE(OnShire(R"("type": "Duel")"));
    EXPECT_EQ(crashes.names, Texts{});

    // An unknown spawn point set does not throw: the count falls back to 100 and the problem is
    // reported.
    EXPECT_EQ(OnShire(R"("type": "PVE", "spawnPointSetId": "other")")->CountEnemySpawnPoints(), 100);
    EXPECT_EQ(crashes.names, Texts{"APlayableMission.CountEnemySpawnPoints"});
}

TEST_F(Missions, AVictoryIsCrushingWithinAllLimitsThatAreSet) {
    BattleResultsInfo results;
    // Ten turns and one lost unit are the result that the cases below are measured against.
    for (int turn = 0; turn < 10; ++turn) results.NewTurn();
    results.LoseUnit();
    // Limits are inclusive: ten turns pass a limit of 10 and fail one of 9. Where both limits are
    // given, one that is broken is enough to fail, as with ten turns allowed but no losses. With
    // both at -1 the victory is not crushing.
    const std::pair<std::string, bool> cases[] = {
        {R"("turnLimit": 10)", true},
        {R"("turnLimit": 9)", false},
        {R"("lossLimit": 1)", true},
        {R"("turnLimit": 10, "lossLimit": 0)", false},
        {R"("turnLimit": -1, "lossLimit": -1)", false},
    };
    for (const auto& [limits, isCrushing] : cases)
        EXPECT_EQ(OnShire(R"("type": "PVE", "performanceIndicator": {"crushing": {)" + limits + "}}")
                      ->IsCompletedWithCrushingVictory(results),
                  isCrushing)
            << limits;
    EXPECT_FALSE(OnShire(R"("type": "PVE")")->HasCrushingVictory());
}

TEST_F(Missions, AnInvaderCountsWithItsStrongestRegimentsUntilItIsGone) {
    services.Bind<IInvasionsModel>().FromInstance(invasions);
    const auto invasion = invasions.active[7] = Make<Invasion>(Invasion{.UserId = "foe", .UserName = "Morg"});
    for (const int score : {5, 9, 7, 3}) {
        // Each regiment is a copy of the guards' record, so setting its score leaves the player's
        // own guards alone. The score also serves as the key.
        const auto regiment = invasion->Regiments[std::to_string(score)] =
            Make<ParsedStatefulRegiment>(*State().regiments.At("guards"));
        regiment->score = score;
    }
    // The mission's id is the spot of the invasion, here 7.
    const auto mission = OnShire(R"("type": "PVP", "id": "7")");
    // The ford has room for two, so the strongest count: 9 + 7 = 16. The list of regiments is not
    // sorted by this and still begins with the 5.
    EXPECT_EQ(mission->ArmyScore(), 16);
    EXPECT_EQ(mission->GetRegimentsInArmy().at(0)->RegimentScore(), 5);
    EXPECT_EQ(mission->GetPossibleEnemyUnitCount(), 2);
    EXPECT_EQ(mission->CreateEnemyDefinition(Get<GameModel>())->PlayerId, "foe");

    // The test still holds the invasion itself, so the empty names below show that the mission
    // looks it up by spot on each call. A mission set up after the invader has gone has an empty
    // army and reports it.
    invasions.active.Clear();
    EXPECT_EQ(mission->PlayerName() + mission->PvpPlayerId(), "");
    EXPECT_THAT(OnShire(R"("type": "PVP", "id": "7")")->GetRegimentsInArmy(), testing::IsEmpty());
    EXPECT_EQ(crashes.names, Texts{"InvasionConfiguredMission.GetRegimentsInArmy"});
}

TEST_F(Missions, ARaidBossHasTheLifeThatIsLeft) {
    const auto raid = Make<RaidMission>(Info(R"("type": "Raid")"), 5000, Get<MissionServices>());
    // The 5000 passed in goes to the regiment marked as raid boss, while the guards keep their
    // usual 5. Index 2 exists because a raid's army is not cut to the two spawn points.
    EXPECT_EQ(raid->GetRegimentsInArmy().at(2)->Stats()->Hitpoints(), 5000);
    EXPECT_EQ(raid->GetRegimentsInArmy().at(0)->Stats()->Hitpoints(), 5);
    const std::string report = Report(*raid);
    EXPECT_TRUE(report.starts_with("api/user/me/finish_raid_battle ") && Contains(report, R"("bossId":"monks")") &&
                Contains(report, raid->BattleUuid()))
        << report;
}

TEST_F(Missions, AFactionsOwnUnitsFightAtFullStrength) {
    const auto stage = Make<ParsedConfigFactionStage>(ParsedConfigFactionStage{.stageId = "Faction2_01_01"});
    const auto mission =
        Make<FactionMission>(Info(R"("type": "PVE")"), stage, FactionId::Faction2, Get<MissionServices>());
    const std::string report = Report(*mission);
    // The report names the stage, and no shire, since this mission was not set up on one.
    EXPECT_TRUE(Contains(report, R"("stageId":"Faction2_01_01")") && !Contains(report, "shireId")) << report;

    const auto stats = Make<BattleLogic::UnitStats>();
    stats->SetStackSize(3);
    const auto context =
        Make<BattleLogic::IMetaGameUnitContext>(BattleLogic::IMetaGameUnitContext{.FullStackSize = 10});
    // The unit shares these stats, so the tag added below changes the answer for a unit that is
    // already built.
    const auto unit = Make<BattleLogic::UnitDefinition>(stats, nullptr, context);
    EXPECT_FALSE(mission->DoesUnitBelongToFaction(*unit));
    stats->AddTag("Faction2");
    EXPECT_TRUE(mission->DoesUnitBelongToFaction(*unit));
    // The restored unit is a separate one: it has the full stack of 10 from the context, while the
    // original stats stay at 3.
    EXPECT_EQ(mission->RestoreUnitHealth(unit)->BattleDefinition()->StackSize(), 10);
    EXPECT_EQ(stats->StackSize(), 3);
}

}  // namespace Diza
