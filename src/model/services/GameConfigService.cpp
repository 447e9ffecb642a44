#include "model/services/GameConfigService.h"
#include "engine/Errors.h"

#include "base/Guard.h"
#include "base/text.h"
#include "foundation/CryptoUtility.h"
#include "foundation/StringUtils.h"
#include "foundation/guids.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"
#include "frame/Follow.h"
#include "frame/IGameFlow.h"
#include "frame/crash/ICrashlyticsService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/state/ParsedUserSession.h"
#include "net/AsyncJsonLoader.h"
#include "net/INetworkPopupSender.h"
#include "net/tools/FileDownload.h"

namespace Diza {

GameConfigService::GameConfigService(GameModel& gameModel, engine::Lazy<INetworkPopupSender> popupSender,
                                     engine::Lazy<ICrashlyticsService> crashlytics)
    : _gameModel(gameModel), _popupSender(popupSender), _crashlytics(crashlytics) {}

void GameConfigService::LoadConfigFile(const std::string& json, const std::string& expectedHash, bool checkHash) {
    if (const std::string hash = checkHash ? CryptoUtility::GetMD5String(json) : expectedHash; hash != expectedHash) {
        const GameError error(
            StringUtils::SafeFormat("Config file MD5({1}) differs from what the backend has({0})", expectedHash, hash));
        _crashlytics->RecordException("[GameConfigService]", error.Message(), &error);
        throw error;
    }
    AsyncJsonLoader<ParsedConfigFile> loader(json, [&](const Ptr<ParsedConfigFile>& config) {
        if (!config) {
            JsonParser::Deserialize<ParsedConfigFile>(json, "configuration");  // throws the error again, with its place
            throw GameError("The configuration " + expectedHash + " is empty");
        }
        config->Check();
        _gameModel.Config().LoadFile(config, expectedHash);
        Announce();
    });
    loader.WaitUntilFinish();
}

void GameConfigService::Announce() {
    _gameModel.User().NotifyModelReloaded();
    FeedControllers(_gameModel.Config().ConfigFile());
    Followers::Resume();
}

void GameConfigService::FeedControllers(const Ptr<ParsedConfigFile>& config) {
    IGameFlow::Instance()->LoadConfig(config);
}

engine::Routine GameConfigService::CheckAndUpdateConfiguration() {
    const ConfigModel& config = _gameModel.Config();
    if (config.IsInitialized() &&
        config.LoadedConfigHash() == _gameModel.User().ParsedUserSession()->setup->config_file_hash)
        Announce();
    else
        co_yield Fetch();
}

engine::Routine GameConfigService::Fetch() {
    const auto setup = _gameModel.User().ParsedUserSession()->setup;
    if (const auto text = CachedText(setup->config_file_hash)) {
        TryLoadConfig(*text, setup->config_file_hash, "cache of " + setup->config_file_hash);
        co_return;
    }

    const auto isDone = Make<bool>(false);
    // A reload of the meta game drops the session. The result of its download must then be ignored.
    const auto isCurrent = [this, setup] {
        return _gameModel.User().IsInitialized() && _gameModel.User().ParsedUserSession()->setup == setup;
    };
    const auto onText = [this, setup, isDone, isCurrent](const std::string& text) {
        if (isCurrent()) TryLoadConfig(text, setup->config_file_hash, "contents of " + setup->config_file_url);
        engine::Errors::Try(nullptr, [&] { _cache.Save(text); });
        *isDone = true;
    };
    const auto onError = [this, isCurrent] {
        if (isCurrent()) OfferReload({}, "Config failed to download: Reloading Worldmap");
    };
    DebugLog::Info("Downloading new config json: {0}", setup->config_file_url);
    FileDownload::GetFile(setup->config_file_url, Guard(this, onText), Guard(this, onError),
                          FileDownload::FileDownloadType::ConfigFile);
    while (!*isDone) co_yield engine::NextFrame{};
}

/// Returns nothing when the cache holds no text with this hash. A cache that can't be read is reported.
std::optional<std::string> GameConfigService::CachedText(const std::string& expectedHash) const {
    std::string text;
    if (!_cache.Exists() || !engine::Errors::Try(nullptr, [&] { text = _cache.Load(); })) return std::nullopt;
    if (CryptoUtility::GetMD5String(text) != expectedHash) return std::nullopt;
    return text;
}

void GameConfigService::TryLoadConfig(const std::string& config, const std::string& expectedHash,
                                      const std::string& source) {
    try {
        LoadConfigFile(config, expectedHash, true);
    } catch (const std::exception& error) {
        constexpr size_t TooLongToLog = 1000;
        Value::Map facts{{"url", source}};
        if (Length(config) < TooLongToLog) facts.Add("data", config);
        DebugLog::Error("Error parsing cached config file {0} - {1}", error.what(), JsonMapper::ToJson(Value(facts)));
        OfferReload(NewGuid(), "Cached Config failed to download: Reloading Worldmap");
    }
}

void GameConfigService::OfferReload(const std::string& errorId, std::string breadcrumb) {
    _popupSender->ShowRetryPopup(false, errorId, [breadcrumb = std::move(breadcrumb)] {
        DebugLog::AddBreadcrumb(breadcrumb);
        IGameFlow::Instance()->ReloadMetaGame();
    });
}

}  // namespace Diza
