#include "ui/localization/LocalizationManager.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "model/GameModel.h"
#include "net/AsyncJsonLoader.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "ui/localization/missingTexts.h"

namespace Diza {

namespace {

using TextsByKey = OrderedMap<std::string, std::string>;

/// The state of the manager. It must only be read or written under the lock.
struct LocalizationTable final : base::Object, ILocalizedTexts {
    static LocalizationTable& Current() { return Foundation::Current().Part<LocalizationTable>(); }

    std::string GetLocalizedString(std::string_view key) override {
        return LocalizationManager::GetLocalizedString(key);
    }

    const TextsByKey& Texts() {
        if (loader) std::exchange(loader, nullptr)->WaitUntilFinish();
        return texts;
    }

    std::recursive_mutex lock;
    TextsByKey texts;
    std::string hash;
    std::vector<std::string> languageCodes;
    std::function<void(const std::string&)> missingTextWatcher;
    std::unique_ptr<AsyncJsonLoader<TextsByKey>> loader;  // parses a file that no lookup has needed yet
};

/// Some callers also look up what is already a text.
bool IsKey(std::string_view text) { return Contains(text, "_") && !Contains(text, " "); }

}  // namespace

std::string LocalizationManager::GetLocalizedString(std::string_view labelText,
                                                    std::optional<std::string_view> defaultText) {
    if (labelText.empty()) return {};
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    const TextsByKey& texts = table.Texts();
    if (texts.IsEmpty()) DebugLog::Error("Trying to get string from localization but dictionary is empty");
    if (const std::string* text = texts.Find(ToLower(labelText))) return *text;
    DebugLog::Warning("Couldn't find loca string for {0}{1}", labelText,
                      defaultText ? ", returning default instead" : "and no default is set, returning label instead");
    if (!defaultText && IsKey(labelText) && table.missingTextWatcher) table.missingTextWatcher(std::string(labelText));
    return std::string(defaultText.value_or(labelText));
}

bool LocalizationManager::LocalizationExists(std::string_view localizationKey) {
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    return !localizationKey.empty() && table.Texts().Find(ToLower(localizationKey));
}

void WatchMissingTexts(std::function<void(const std::string& key)> watcher) {
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    table.missingTextWatcher = std::move(watcher);
}

void LocalizationManager::ProcessLanguageData(std::string json, std::string hash) {
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    const auto replace = [&table, hash = std::move(hash)](const Ptr<TextsByKey>& texts) {
        if (!texts) return;
        table.texts = std::move(*texts);
        table.hash = hash;
    };
    try {
        table.loader = std::make_unique<AsyncJsonLoader<TextsByKey>>(std::move(json), replace);
    } catch (const std::exception& error) {
        DebugLog::SilentError("Error Loading localization Data. {0}", error.what());
    }
}

void LocalizationManager::ClearLocalizationFile() {
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    table.loader.reset();
    table.texts = {};
    table.hash.clear();
}

std::string LocalizationManager::LoadedLocalizationHash() {
    LocalizationTable& table = LocalizationTable::Current();
    const std::lock_guard guard(table.lock);
    table.Texts();  // waits for a file that is still being parsed
    return table.hash;
}

std::vector<std::string> LocalizationManager::AllLanguageCodes() { return LocalizationTable::Current().languageCodes; }

void LocalizationManager::LoadLanguageCodes(std::vector<std::string> allLanguageCodes) {
    LocalizationTable::Current().languageCodes = std::move(allLanguageCodes);
}

void LocalizationManager::SwitchLocaleAndReloadWorldMap(const std::string& languageCode, INetworkPopupSender& sender,
                                                        GameModel& gameModel) {
    sender.SendWithDiff(Make<Network::SwitchLocale>(IdentityPreferences::UserId(), languageCode), gameModel, [] {
        DebugLog::Info("Server confirms: Locale changed. Reloading Worldmap.");
        DebugLog::AddBreadcrumb("Locale changed. Reloading Worldmap");
        IGameFlow::Instance()->ReloadMetaGame();
    });
}

void LocalizationManager::ServeFoundation() { Foundation::Current().texts = LocalizationTable::Current(); }

}  // namespace Diza
