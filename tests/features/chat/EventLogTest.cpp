#include "features/chat/eventlog/extended/EventLogDataProvider.h"
#include "features/chat/eventlog/extended/EventLogRowFactory.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "support/game/Veteran.h"

namespace Diza {
namespace {

class EventLog : public Veteran {
protected:
    static IExtendedEventlogService& Log() { return MetaGameInstaller::Resolve<IExtendedEventlogService>(); }
    static bool Lists(ItemSubType kind) {
        return std::ranges::any_of(Log().GetEventsByType(EventlogType::pve), [&](const auto& row) {
            return row.template As<PvEViewDataContext>()->SubType == kind;
        });
    }
    /// What the tab about the map lists, in its order.
    static std::string Places() {
        std::string names;
        for (const auto& row : Log().GetEventsByType(EventlogType::pve)) names += row->Description + ", ";
        return names;
    }

    static std::string InvasionOf(const std::string& shireId, int createdAt) {
        return R"([{"historyType": "battle", "createdAt": )" + std::to_string(createdAt) +
               R"(, "details": {"shireId": ")" + shireId + R"(", "missionType": "PVP"}}])";
    }
};

TEST_F(EventLog, ASeenMarkOutlastsAReloadButNotANewAttack) {
    Given({{"eventLog", InvasionOf("C01_S030", 100)}});
    Log().UpdateItem("C01_S030", 100, EventlogType::battle, true);
    Reload();
    EXPECT_TRUE(Log().GetEventsByType(EventlogType::battle).at(0)->Seen.Value());
    Given({{"eventLog", InvasionOf("C01_S030", 200)}});
    EXPECT_FALSE(Log().GetEventsByType(EventlogType::battle).at(0)->Seen.Value());
}

TEST_F(EventLog, ABeatenInvaderStaysListedUntilTheNextInvasion) {
    game.Play(
        R"(elsewhere FinishBattle {"uuid":"b1","shireId":"C01_S030","battleResults":{"result":"win","regiments":{}}}
                 news)");
    const auto beaten = [] {
        EventLogRows rows = Log().GetEventsByType(EventlogType::battle);
        std::erase_if(rows, [](const auto& row) { return !row.template As<PvPDataContext>()->Defeated; });
        return rows;
    };
    ASSERT_THAT(beaten(), testing::SizeIs(1));
    EXPECT_TRUE(beaten()[0]->Seen.Value()) << "the button calls to a row without a mark";
    Given({{"eventLog", "[]"}});
    ASSERT_THAT(beaten(), testing::SizeIs(1));
    EXPECT_EQ(beaten()[0]->TargetShireId, "C01_S030");

    Pass(Log().GetNextInvasionTime());
    Reload();
    EXPECT_THAT(beaten(), testing::IsEmpty());
}

TEST_F(EventLog, ItsStoredFormStaysReadableAndADamagedOneIsEmpty) {
    const std::string text = R"({"Items":[{"Key":"s1","Description":"","Seen":false,"TimeStamp":100,)"
                             R"("DeleteTimeStamp":0,"EventlogType":"pvp","HistoryType":2}]})";
    PlayerPrefsService::SetString("pvp_key", text);
    const auto stored = EventLogPersistentItemList::Load();
    PlayerPrefsService::SetString("pvp_key", text.substr(0, 20));
    EXPECT_THAT(EventLogPersistentItemList::Load().Items, testing::IsEmpty());
    stored.Save();
    EXPECT_EQ(PlayerPrefsService::GetString("pvp_key"), text);
}

TEST_F(EventLog, RaidersComeWhenTheirTimersHaveRunOut) {
    for (const auto& [kind, timer] : {std::pair{ItemSubType::Bandits, &IExtendedEventlogService::GetNextBanditsTime},
                                      {ItemSubType::Invaders, &IExtendedEventlogService::GetNextInvadersTime}}) {
        Pass((Log().*timer)().value() - 60);
        Reload();
        EXPECT_FALSE(Lists(kind)) << NameOf(kind);
        Pass(60);
        Reload();
        EXPECT_TRUE(Lists(kind)) << NameOf(kind);
    }
}

TEST_F(EventLog, ABeatenBossIsListedAgainOnceHeIsBack) {
    EXPECT_FALSE(Lists(ItemSubType::Boss));
    Pass(24 * 3600);
    Reload();
    EXPECT_TRUE(Lists(ItemSubType::Boss));
}

TEST_F(EventLog, BanditsWhoComeWhileItIsOpenStandBelowTheOthersUntilItIsOpenedAnew) {
    game.Play("leave\n tap Nav_Eventlog_Button\n tap Tab_pve");
    const std::string before = Places();
    Pass(Log().GetNextBanditsTime().value());
    game.Play("news\n wait \"Bandits: in the realm\"");
    EXPECT_THAT(Places(), testing::StartsWith(before + "Bandits on the roads, "));
    game.Play("tap Sheet/Close\n screen WorldMap\n tap Nav_Eventlog_Button\n state Eventlog");
    EXPECT_THAT(Places(), testing::HasSubstr("Bandits on the roads, Brigand Island"));
}

TEST_F(EventLog, AStrongholdThatThePlayerHasTappedLeavesTheListWhenItIsOpenedAnew) {
    game.Play("leave\n tap Nav_Eventlog_Button\n tap Tab_pve");
    const std::string before = Places();
    EXPECT_THAT(before, testing::HasSubstr("Thornkeep"));
    game.Play("tap \"Thornkeep\"\n step 2");
    EXPECT_EQ(Places(), before);
    game.Play("tap Sheet/Close\n screen WorldMap\n tap Nav_Eventlog_Button\n state Eventlog");
    EXPECT_THAT(Places(), testing::Not(testing::HasSubstr("Thornkeep")));
}

TEST_F(EventLog, AnUnknownPlaceOrKindOfBattleHasNoIcon) {
    game.Play("tolerate Nowhere\n tolerate Pirates\n tolerate pirates");
    Given({{"eventLog", R"([{"historyType": "battle", "details": {"shireId": "Nowhere", "missionType": "PVP"}},
                           {"historyType": "battle", "details": {"shireId": "C01_T003", "missionType": "Pirates"}}])"}});
    EXPECT_EQ(Log().GetEventsByType(EventlogType::battle).at(0)->IconName, "");
    EXPECT_THAT(MetaGameInstaller::Resolve<IEventlogService>().CreateEventLogItemList(),
                testing::AllOf(testing::SizeIs(2),
                               testing::Each(testing::Truly([](const auto& item) { return item->IconName.empty(); }))));
}

TEST_F(EventLog, WithoutAnAllianceItsTabLeadsToTheBuildingOnceThatIsFree) {
    const EventLogRows rows = Log().GetEventsByType(EventlogType::alliance);
    ASSERT_THAT(rows, testing::SizeIs(1));
    EXPECT_EQ(rows[0]->TargetShireId, "C01_S207");
    EXPECT_TRUE(rows[0]->Seen.Value());

    game.Server().SetValue("world.shires.C01_S207.mission", game.Server().ValueOf("world.shires.C01_S030.mission"));
    game.Play("restart\n state WorldMap");
    EXPECT_THAT(Log().GetEventsByType(EventlogType::alliance), testing::IsEmpty());
}

TEST_F(EventLog, AWaitingShipIsNewsAlthoughTheDaysKeysWereSeen) {
    const EventLogPersistentItemList stored{{{.Key = "", .Seen = true, .HistoryType = EventlogType::pve}}};
    const auto ship = MakeEventlogItem(EventlogType::alliance, 100,
                                       {.action = ParsedEventlogAllianceActionType::alliance_reward_ready});
    const auto rows = MetaGameInstaller::Resolve<EventLogRowFactory>().Create(EventlogType::alliance, {ship}, stored);
    EXPECT_FALSE(rows.at(0)->Seen.Value());
}

}  // namespace
}  // namespace Diza
