#include "main/launch/Session.h"
#include "base/Random.h"
#include "base/text.h"
#include "battle/runner/setup/FileBattleConfig.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/content/Resources.h"
#include "engine/drawing/madeup/SpritesAhead.h"
#include "engine/layout/FixedTexts.h"
#include "engine/layout/Layouts.h"
#include "engine/native/NativeStandIns.h"
#include "engine/storage/Folders.h"
#include "engine/ui/UIRoot.h"
#include "engine/web/WebNetwork.h"
#include "frame/composition/MetaData.h"
#include "gameserver/GameServer.h"
#include "main/launch/checkWorld.h"
#include "net/accounts/IdentityPreferences.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/localization/missingTexts.h"

namespace {

std::optional<std::string> Translated(const std::string& key) {
    if (!Diza::LocalizationManager::LocalizationExists(key)) return std::nullopt;
    return Diza::LocalizationManager::GetLocalizedString(key);
}

std::string OwnServerFolder() { return engine::Folders::Persistent() + "/server"; }

}  // namespace

Session::Session(Options options) : _options(std::move(options)) { StartPlayer(); }

Session::~Session() = default;

gameserver::GameServer& Session::Server() const {
    if (!_server) throw base::GameError("the game has no server of its own");
    return *_server;
}

void Session::Restart() {
    const int64_t date = engine::Player::Clock().UtcTicks();
    _player.reset();
    StartPlayer();
    dynamic_cast<engine::Clock&>(engine::Player::Clock()).SetUtcTicks(date);
    started.Raise();
}

void Session::StartPlayer() {
    _player = std::make_unique<engine::Player>(_options.player);
    if (!_options.view.empty()) {
        _player->Post([this] { engine::Layouts::ShowSample(_options.view, engine::UIRoot::First()->Object()); });
        return;
    }
    _player->Part<engine::SpritesAhead>();
    engine::FixedTexts::SetTranslator(Translated);
    if (_options.player.isStepped)
        Diza::WatchMissingTexts([](const std::string& key) {
            engine::Log::Write(engine::LogType::Error, nullptr, "there is no text for {0}", key);
        });
    const auto readClock = [this] {
        _steppedSeconds = base::DateTime::FromTicks(engine::Player::Clock().UtcTicks()).UnixSeconds();
    };
    Diza::FileBattleConfig::fixedSeed = _options.player.isStepped ? std::optional(1) : std::nullopt;
    if (_options.player.isStepped) base::Random::Seed(1);
    if (_options.player.isStepped) _clockReading = _player->At(engine::FrameStep::News).Listen(readClock);
    if (!_server && _options.server.empty()) {
        readClock();
        StartServer();
    }
    if (_server && _options.player.isStepped)
        _player->Part<engine::WebNetwork>().isServerPrompt = [this] { return _server->Http().IsPrompt(); };
    // Games that share a server sign in as different people. Else the second would be offered the first one's army.
    if (!_server)
        _player->Part<engine::NativeSignIn>().playerId =
            "player-" + std::to_string(std::hash<std::string>()(engine::Folders::Persistent()));
    Connect();
}

void Session::StartServer() {
    CheckWorld(_options.player.content);
    gameserver::GameSettings settings{
        .content = _options.player.content, .data = OwnServerFolder(), .start = _options.start};
    if (_options.player.isStepped) {
        settings.clock = [this] { return _steppedSeconds.load(); };
        settings.hasTutorials = _options.tutorial;
        settings.lateHeader = engine::WebNetwork::LateHeader;
        settings.heartBeat = 0;  // none, since stepped time could run out while one is on its way
    }
    _server = std::make_unique<gameserver::GameServer>(std::move(settings));
}

/// The first label of the host names the game's world, so a server on this machine is called by a name that has one.
void Session::Connect() {
    const std::string given = _server ? _server->Url() : _options.server;
    const std::string url = base::ReplaceAll(given, "//localhost:", "//127.0.0.1:");
    _metaData = engine::Resources::Load<Diza::MetaData>("Bundled/MetaData");
    _metaData->UseServer(base::ReplaceAll(url, "//127.0.0.1", "//un0.localhost"));

    const std::string name = _server ? _server->WorldId() : _metaData->ApiEndpoint();
    const bool hasPlayedAlone = std::filesystem::exists(OwnServerFolder());
    Diza::IdentityPreferences::UseServer(name, hasPlayedAlone ? "" : name);
}
