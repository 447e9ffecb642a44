#pragma once
#include "base/format.h"
#include "flow/GameFlowManager.h"
#include "foundation/time/DizaTime.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "support/game/PlayedGame.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

/// The whole game on the world map, for a player who has completed the story.
class Veteran : public testing::Test {
protected:
    void SetUp() override { game.Arrive(GameModule::WorldMap); }

    template <class T>
    static T& Get() {
        return PlayedGame::Get<T>();
    }
    static IViewPresenter& View() { return Get<IViewPresenter>(); }
    static ParsedUserState& Player() { return *Get<GameModel>().User().State(); }
    static std::string In(int seconds) { return std::to_string(DizaTime::UtcNowUnix() + seconds); }

    /// Changes values of the player on the server and logs in again. Each value is a path and JSON.
    void Given(const std::vector<std::pair<std::string, std::string>>& values) {
        for (const auto& [path, json] : values) game.Server().SetValue(path, json);
        Reload();
    }
    void Reload() {
        const int logins = game.Server().Count("Login");
        GameFlowManager::Instance()->ReloadMetaGame();
        game.WaitUntil([&] { return game.Server().Count("Login") > logins; });
        game.Arrive(GameModule::WorldMap);
    }
    /// Lets time pass for both the server and the client.
    void Pass(int seconds) {
        game.Server().MoveClock(seconds);
        DizaTime::SetServerUTCNow(DizaTime::UtcNowUnix() + seconds);
        game.Play("step 0.2");
    }
    int OnServer(const std::string& path) { return std::stoi(game.Server().ValueOf(path)); }

    PlayedGame game{"all"};
};

}  // namespace Diza
