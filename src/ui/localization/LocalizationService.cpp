#include "ui/localization/LocalizationService.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "foundation/CryptoUtility.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "frame/device/LocaleHelper.h"
#include "frame/naming/Paths.h"
#include "model/GameModel.h"
#include "model/services/IGameModelService.h"
#include "model/state/ParsedUserSession.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/tools/FileDownload.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void LocalizationService::InitBundledLocalization(bool forceReload) {
    try {
        const bool isStored = !forceReload && _cacheLocalization.Exists();
        const std::string texts = isStored ? _cacheLocalization.Load() : PackagedTexts();
        LocalizationManager::ProcessLanguageData(texts, CryptoUtility::GetMD5String(texts));
        if (!isStored) _cacheLocalization.Save(texts);  // last, because the disk may be full
    } catch (const std::exception& error) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          Format("Error loading bundled localization file: {0}", {error.what()}));
    }
}

std::string LocalizationService::WantedLanguage() const {
    if (_gameModelService.IsSessionInitialized() && _gameModel.User().IsInitialized()) {
        const auto settings = _gameModel.User().State()->settings;
        const std::string matched = settings ? settings->matchedLocale : "";
        DebugLog::Info("Backend saiz locale iz {0}", matched);
        if (!matched.empty()) return matched;
    }
    const std::string ofDevice = ToLower(LocaleHelper::GetLocale().LanguageCode);
    DebugLog::Info("Backend saiz nuffin. Trying our luck with system locale: {0}", ofDevice);
    return ofDevice;
}

std::string LocalizationService::PackagedTexts() const {
    const std::string name = NamingConventions::Paths::BundledLocalization(WantedLanguage());
    Ref<engine::TextAsset> file = engine::Resources::Load<engine::TextAsset>(name);
    if (file)
        DebugLog::Info("Loaded bundled localization file {0}", name);
    else
        file = engine::Resources::Load<engine::TextAsset>(NamingConventions::Paths::BundledLocalization(""));
    return file ? file->Text() : "";
}

engine::Routine LocalizationService::GetLocalizationData() {
    const auto setup = _gameModel.User().ParsedUserSession()->setup;
    const std::string hash = setup->localization_file_hash, url = setup->localization_file_url;
    if (!hash.empty() && hash == LocalizationManager::LoadedLocalizationHash()) co_return;
    const std::optional<std::string> cachedHash = _cacheLocalization.Md5();
    if (cachedHash == hash && OnReceiveLocalizationData(_cacheLocalization.Load(), hash, url)) co_return;

    DebugLog::Info("_cacheLoacalization.exists: {0}", cachedHash.has_value());
    DebugLog::Info("_cacheLoacalization.Md5(): {0}", cachedHash);
    DebugLog::Info("lastestHash: {0}", hash);
    DebugLog::Info("Downloading new localization json: {0}", url);
    const auto hasArrived = std::make_shared<bool>(false);
    const auto onText = [this, hash, url, hasArrived](const std::string& json) {
        if (!OnReceiveLocalizationData(json, hash, url)) return OfferReload();
        *hasArrived = true;  // A device that can't store the file can still log in.
        _cacheLocalization.Save(json);
    };
    FileDownload::GetFile(url, Guard(this, onText), Guard(this, [this] { OfferReload(); }),
                          FileDownload::FileDownloadType::LocalizationData);
    while (!*hasArrived) co_yield engine::NextFrame{};
}

void LocalizationService::OfferReload() {
    _popupSender->ShowRetryPopup(false, {}, [] {
        DebugLog::AddBreadcrumb("Localization failed to download: Reloading Worldmap");
        IGameFlow::Instance()->ReloadMetaGame();
    });
}

/// Returns false for a text that can't be read, such as a page that a proxy sends in its place.
bool LocalizationService::OnReceiveLocalizationData(std::string json, const std::string& hash, const std::string& url) {
    LocalizationManager::ProcessLanguageData(std::move(json), hash);
    if (LocalizationManager::LoadedLocalizationHash() == hash) return true;
    _crashReporter.RecordException("[LocalizationService]", "Error parsing loca file url: " + url);
    return false;
}

}  // namespace Diza
