#pragma once
#include "model/services/CachedConfig.h"
#include "ui/localization/ILocalizationService.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class IGameModelService;

/// Keeps a copy of the localisation file on the device, and downloads another one when the session names one.
class LocalizationService final : public base::Object, public ILocalizationService {
public:
    LocalizationService(IGameModelService& gameModelService, GameModel& gameModel, ICrashlyticsService& crashReporter)
        : _gameModelService(gameModelService), _gameModel(gameModel), _crashReporter(crashReporter) {}

    engine::Routine GetLocalizationData() override;
    void InitBundledLocalization(bool forceReload) override;

private:
    std::string WantedLanguage() const;
    std::string PackagedTexts() const;
    void OnReceiveLocalizationData(std::string json, const std::string& hash, const std::string& url);

    CachedConfig _cacheLocalization{"localization_file"};
    IGameModelService& _gameModelService;
    GameModel& _gameModel;
    ICrashlyticsService& _crashReporter;
};

}  // namespace Diza
