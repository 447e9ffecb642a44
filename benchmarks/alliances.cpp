#include "app/composition/MetaGameInstaller.h"
#include "engine/script/ErrorWatch.h"
#include "features/alliance/screens/AllianceMainView.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/chat.h"
#include "main/classes.h"
#include "main/launch/Session.h"
#include "main/launch/gameCommands.h"
#include "support/ContentFolder.h"
#include <benchmark/benchmark.h>
#include <sstream>

namespace {

/// A veteran who has just joined a made-up alliance.
struct Member {
    Member() {
        script.Add(GameCommands(session, errors));
        Play({"state DailyLoginRewards", "tap Collect", "state LeaderboardNewSeason", "tap CloseButton",
              "state WorldMap", "step 1", "visit C01_S207", "tap \"The Wayfarers\"", "tap Join", "tap Onward",
              "state WorldMap"});
    }
    void Play(std::initializer_list<const char*> lines) {
        for (const char* line : lines) script.Run(line);
    }
    static Options OptionsFor(const ContentFolder& folder) {
        ListClasses();
        Options options;
        options.player.data = folder.Folder();
        options.player.isStepped = true;
        options.start = "all";
        return options;
    }

    const ContentFolder data;
    engine::ErrorWatch errors;
    Session session{OptionsFor(data)};
    std::ostringstream printed;
    engine::Script script{printed};
};

/// Goal: no frame above 16 ms while 1,000 lines come into the open chat. The time is that of the worst frame. With
/// the argument 0 the speaker is a stranger, whose lines all wait for the name and then come at once.
void BurstOfChatLines(benchmark::State& state) {
    Member member;
    member.Play({"tap Nav_Chat_Button", "wait \"You are connected.\"", "step 1"});
    const auto& chat = Diza::MetaGameInstaller::Resolve<Diza::IDavorudadChatService>();
    const auto hasLastLine = [&] {
        return std::ranges::any_of(chat.GetAllMessages(),
                                   [](const auto& line) { return line->FormatMessage() == "Line 1000"; });
    };
    const auto speak = [&](gameserver::Call& call) {
        const int speaker = state.range() ? call.state["player"]["portalId"].get<int>() : 1;
        for (int line = 1; line <= 1000; ++line)
            SayInChannel(call, gameserver::ChannelOf(call.state), speaker, "Aldric", "Line " + std::to_string(line));
    };
    for (auto _ : state) {
        const std::string userId = member.session.Server().LastUserId();
        member.session.Server().With([&](gameserver::Game& game) { game.Change(userId, speak); });
        std::chrono::duration<double> worst{};
        for (int frame = 0; frame < 100'000 && !hasLastLine(); ++frame) {
            const auto start = std::chrono::steady_clock::now();
            member.session.Player().Step();
            worst = std::max<std::chrono::duration<double>>(worst, std::chrono::steady_clock::now() - start);
        }
        if (!hasLastLine()) state.SkipWithError("the lines have not arrived");
        state.SetIterationTime(worst.count());
    }
}
BENCHMARK(BurstOfChatLines)->Arg(1)->Arg(0)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Goal: a frame of scrolling costs the same however long the list is.
void ScrollMembers(benchmark::State& state) {
    Member member;
    member.Play({"visit C01_S207", "wait \"7 / 10\""});
    const int count = static_cast<int>(state.range());
    Diza::AllianceMainView& view = *engine::FindComponent<Diza::AllianceMainView>();
    view.RefreshScrollViewData(std::vector<Diza::AllianceMemberViewData>(count, {.Name = "Commander"}));
    int row = 0;
    for (auto _ : state) {
        view.Object().GetInChildren<Diza::UIScrollTableView>()->ScrollToIndex(++row % count, false);
        member.script.Step();
    }
}
BENCHMARK(ScrollMembers)->Arg(100)->Arg(10'000)->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace
