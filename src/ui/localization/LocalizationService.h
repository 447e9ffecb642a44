#pragma once
#include "engine/container/parameters.h"
#include "model/services/CachedConfig.h"
#include "ui/localization/ILocalizationService.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class IGameModelService;
class INetworkPopupSender;

/// Keeps a copy of the localisation file on the device, and downloads another one when the session names one.
class LocalizationService final : public base::Object, public ILocalizationService {
public:
    LocalizationService(IGameModelService& gameModelService, GameModel& gameModel, ICrashlyticsService& crashReporter,
                        engine::Lazy<INetworkPopupSender> popupSender)
        : _gameModelService(gameModelService),
          _gameModel(gameModel),
          _crashReporter(crashReporter),
          _popupSender(popupSender) {}

    engine::Routine GetLocalizationData() override;
    void InitBundledLocalization(bool forceReload) override;

private:
    std::string WantedLanguage() const;
    std::string PackagedTexts() const;
    void OfferReload();
    bool OnReceiveLocalizationData(std::string json, const std::string& hash, const std::string& url);

    CachedConfig _cacheLocalization{"localization_file"};
    IGameModelService& _gameModelService;
    GameModel& _gameModel;
    ICrashlyticsService& _crashReporter;
    engine::Lazy<INetworkPopupSender> _popupSender;
};

}  // namespace Diza
