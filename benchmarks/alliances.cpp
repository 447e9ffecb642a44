#include "DrawnGame.h"
#include "features/alliance/screens/AllianceMainView.h"
#include "features/chat/service/IDavorudadChatService.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frames.h"
#include "gameserver/game/Game.h"
#include "gameserver/rules/chat.h"

namespace {

/// A veteran who has just joined one of the made-up alliances.
struct Member : DrawnGame {
    Member() {
        GoToMap();
        Play("visit C01_S207 \n tap \"The Wayfarers\" \n tap Join \n tap Onward \n state WorldMap");
    }
};

/// Goal: no frame takes more than 16 ms while 1,000 lines arrive in the open chat. The reported time is that of the
/// slowest frame. With the argument 0 the speaker is unknown, so all lines wait for the name and then appear at once.
void BurstOfChatLines(benchmark::State& state) {
    Member member;
    member.Play("tap Nav_Chat_Button \n wait \"You are connected.\" \n step 1");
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
        const std::string userId = member.Server().LastUserId();
        member.Server().With([&](gameserver::Game& game) { game.Change(userId, speak); });
        double worst = 0;
        for (int frame = 0; frame < 100'000 && !hasLastLine(); ++frame) {
            const double start = member.OwnSeconds();
            engine::Player::Current().Step();
            worst = std::max(worst, member.OwnSeconds() - start);
        }
        if (!hasLastLine()) state.SkipWithError("the lines have not arrived");
        state.SetIterationTime(worst);
    }
}
BENCHMARK(BurstOfChatLines)->Arg(1)->Arg(0)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Goal: the cost of a frame while scrolling doesn't depend on the length of the list.
void ScrollMembers(benchmark::State& state) {
    Member member;
    member.Play("visit C01_S207 \n wait \"7 / 10\" \n step 1");
    const int count = static_cast<int>(state.range());
    Diza::AllianceMainView& view = *engine::FindComponent<Diza::AllianceMainView>();
    view.RefreshScrollViewData(std::vector<Diza::AllianceMemberViewData>(count, {.Name = "Commander"}));
    Counted counted(state);
    int row = 0;
    for (auto _ : state) {
        view.Object().GetInChildren<Diza::UIScrollTableView>()->ScrollToIndex(++row % count, false);
        counted.Frame(engine::Player::Current());
    }
}
BENCHMARK(ScrollMembers)->Arg(100)->Arg(10'000)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace
