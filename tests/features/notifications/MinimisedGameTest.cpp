#include "engine/services/StandIns.h"
#include "support/game/Veteran.h"

namespace Diza {

TEST_F(Veteran, AMinimisedGameRemindsOfWhatComesFirstAndOfNothingThatHasPassed) {
    const auto reminders = [this] {
        game.Pause();
        std::map<std::string, int64_t> minutes;
        for (const auto& one : engine::Player::Current().Part<engine::LocalNotificationsStandIn>().pending)
            minutes[one.title] = (one.due - engine::Player::Clock().UtcTicks()) / TimeSpan::TicksPerMinute;
        game.ResumeAfter(1);
        EXPECT_THAT(engine::Player::Current().Part<engine::LocalNotificationsStandIn>().pending, testing::IsEmpty());
        return minutes;
    };
    const auto in = [](int minutes) { return In(minutes * 60 + 30); };
    Given({{"bosses.trut.nextSpawn", in(60)},
           {"bosses.kerozard.nextSpawn", in(300)},
           {"world.pvseBattleMode.stateChangeTimestamp", in(20)},
           {"regiments.GUA_1.availableAt", in(-10)}});
    EXPECT_THAT(reminders(), testing::AllOf(testing::Contains(testing::Pair("T'rut is back", 60)),
                                            testing::Contains(testing::Pair("Brigand Island", 20)),
                                            testing::Not(testing::Contains(testing::Key("Kerozard is back"))),
                                            testing::Not(testing::Contains(testing::Key("Back on their feet"))),
                                            testing::Not(testing::Contains(testing::Key("Last spins")))));
}

}  // namespace Diza
