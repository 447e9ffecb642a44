#include "engine/storage/files.h"
#include "foundation/json/JsonMapper.h"
#include "gameserver/Played.h"
#include "gameserver/game/differ.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"
#include "main/launch/stateDifferences.h"
#include "model/config/ParsedConfigFile.h"
#include "model/map/Shire.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/MissionBuilder.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/regiments/RegimentsController.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "support/game/ModelStage.h"

namespace Diza {

/// The model with the shipped world, compared with the rules of the local server.
class ShippedWorld : public ModelStage {
protected:
    void Begin(const char* start) {
        played.emplace(start);
        Enter(played->session);
    }
    void Enter(const gameserver::Json& session) {
        Load(played->game.files.Configuration(gameserver::Played::Began).dump(), session.dump());
    }
    void Exchange() {
        while (!server.calls.empty()) {
            const auto call = server.Take();
            call.answer(played->Ask(call.route, gameserver::Json::parse(call.payload)).dump());
        }
    }
    /// Parsed again, so that the order of members doesn't matter.
    static nlohmann::json Written(const Ptr<ParsedUserState>& state) {
        return nlohmann::json::parse(JsonMapper::ToJson(state));
    }
    static std::string Strength(const StatefulRegiment& regiment) {
        const UnitStats& stats = *regiment.Stats();
        return Format(
            "{0} stars, {1} soldiers, {2} hp, {3} armor, {4} attack",
            {regiment.StarLevel(), regiment.FullStackSize(), stats.Hitpoints(), stats.Armor(), stats.AttackRating()});
    }

    std::optional<gameserver::Played> played;
};

TEST_F(ShippedWorld, EveryStartLoadsAndEveryMissionHasItsArmy) {
    int missions = 0;
    for (const char* start : {"new", "map", "all"}) {
        Begin(start);
        EXPECT_EQ(Get<IRegimentsModel>().GetPlayerRegiments().size(), State().regiments.Count());
        for (const auto& playable : State().world->shires) {
            if (!playable->mission || playable->mission->type == "PVP") continue;
            const auto shire = Make<Shire>(*Get<GameModel>().Config().GetShire(playable->id));
            shire->MissionInfo = playable->mission;
            const auto mission = MissionBuilder(Get<GameConfig>().BattleConfig()->Types, Get<MissionServices>())
                                     .Build(playable->mission->type);
            mission->Setup(shire);
            EXPECT_GT(mission->GetPossibleEnemyUnitCount(), 0) << playable->id;
            EXPECT_GT(mission->GetPossiblePlayerUnitCount(), 0) << playable->id;
            ++missions;
        }
        EXPECT_EQ(crashes.names, Texts{}) << start;
    }
    EXPECT_GT(missions, 1);
}

/// Names a new section that player.json or FIELDS lacks, or that the diff doesn't list or apply.
TEST_F(ShippedWorld, ADiffBringsEverySectionOfThePlayersState) {
    Begin("new");
    State() = {};
    const auto player = gameserver::Json::parse(*engine::ReadFile("content/world/player.json"));
    const gameserver::Json diff = gameserver::Diff(gameserver::Json::object(), player);
    Apply(diff.dump());
    const auto& sections = KindOf<ParsedUserState>().fields();
    for (const auto& [name, empty] : player.items())
        EXPECT_TRUE(std::ranges::count(sections, name, &base::Field::name))
            << "the FIELDS of ParsedUserState lack " << name;
    for (const base::Field& section : sections) {
        if (section.kind().form != base::Form::Shared || section.name == "dailyOffer") continue;
        EXPECT_TRUE(player.contains(section.name)) << "content/world/player.json lacks " << section.name;
        if (diff.contains(section.name) && section.name != "videoAds")
            EXPECT_EQ(section.kind().count(section.In(&State())), 1) << section.name;
    }
}

/// Names a new field that ParsedRegimentDiff lacks, or that nothing applies.
TEST_F(ShippedWorld, ADiffBringsEveryNumberOfARegiment) {
    Begin("all");
    const auto written = [this] { return Written(User().State()).at("regiments").at("GUA_1"); };
    nlohmann::json changes;
    const nlohmann::json before = written();
    for (const auto& [name, value] : before.items())
        if (value.is_number()) changes[name] = value.get<int>() + 1;
    Apply(nlohmann::json({{"regiments", {{"GUA_1", changes}}}}).dump());
    const nlohmann::json after = written();
    for (const auto& [name, value] : changes.items()) EXPECT_EQ(after.at(name), value) << name;
}

TEST_F(ShippedWorld, AfterTrainingPromotingAndSellingClientAndServerAgree) {
    Begin("all");
    played->Change([](gameserver::Call& call) {
        for (const auto& card : call.Configuration()["regimentUpgrades"])
            AddToInventory(call, "regimentUpgrades", card["id"], 9);
    });
    Enter(played->Login());
    auto& upgrades = Get<RegimentUpgradesController>();
    const auto regiment = std::ranges::min(Get<IRegimentsModel>().GetPlayerRegiments(), {},
                                           [](const auto& own) { return own->StarLevel(); });
    const std::string before = Strength(*regiment);
    for (const auto& [setId, set] : regiment->UpgradeSetStates()) {
        if (set->State != UpgradeSetState::Open) continue;
        for (const auto& place : set->Upgrades)
            if (place->State == UpgradeSetItemState::Open)
                upgrades.StartUpgrade(regiment->id, setId, place->Id, place->UpgradeId);
        upgrades.FinishUpgradeSet(regiment->id, setId);
        Exchange();
    }
    const auto promotion = regiment->Promotions().at(regiment->StarLevel() + 1);
    played->Change([&](gameserver::Call& call) {
        AddToStock(call, promotion->cost->resource, promotion->cost->amount + 1);
        for (const int card : {0, 1})
            AddToInventory(call, "regimentUpgrades", call.Configuration()["regimentUpgrades"][card]["id"], 3);
    });
    Get<RegimentsController>().PromoteRegiment(regiment->id, promotion->upgrades);
    Exchange();
    upgrades.SellUpgradeCommand(State().inventory->regimentUpgrades.at(0)->id, 2);
    upgrades.MassSellUpgradeCommand({State().inventory->regimentUpgrades.at(1)->id}, {});
    Exchange();
    const std::string live = Strength(*regiment);
    EXPECT_NE(live, before);

    const auto onServer = JsonParser::Deserialize<ParsedUserSession>(played->Login().dump(), "session")->user;
    EXPECT_EQ(nlohmann::json::diff(Written(User().State()), Written(onServer)).dump(), "[]");
    const std::string document = played->game.FindState(played->userId)->dump();
    EXPECT_EQ(StateDifferences(Get<GameModel>(), document), Texts{});
    State().player->vorgauntXp = -7;
    EXPECT_TRUE(
        StateDifferences(Get<GameModel>(), document).at(0).starts_with("/player/vorgauntXp is -7, on the server "));
    ReloadControllers();
    EXPECT_EQ(Strength(Live(regiment->id)), live);
}

}  // namespace Diza
