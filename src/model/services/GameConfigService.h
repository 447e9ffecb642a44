#pragma once
#include "engine/container/Container.h"
#include "model/services/CachedConfig.h"
#include "model/services/IGameConfigService.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class INetworkPopupSender;
struct ParsedConfigFile;

/// Downloads, checks, caches and parses the configuration of the game.
class GameConfigService : public base::Object, public IGameConfigService {
public:
    GameConfigService(GameModel& gameModel, engine::Lazy<INetworkPopupSender> popupSender,
                      engine::Lazy<ICrashlyticsService> crashlytics);

    void LoadConfigFile(const std::string& json, const std::string& expectedHash, bool checkHash) override;
    engine::Routine CheckAndUpdateConfiguration() override;

protected:
    /// Hands the loaded configuration to the game flow.
    virtual void FeedControllers(const Ptr<ParsedConfigFile>& config);

private:
    engine::Routine Fetch();
    std::optional<std::string> CachedText(const std::string& expectedHash) const;
    void TryLoadConfig(const std::string& config, const std::string& expectedHash, const std::string& source);
    void Announce();
    void OfferReload(const std::string& errorId, std::string breadcrumb);

    GameModel& _gameModel;
    engine::Lazy<INetworkPopupSender> _popupSender;
    engine::Lazy<ICrashlyticsService> _crashlytics;
    CachedConfig _cache{"config_file"};
};

}  // namespace Diza
