#pragma once
#include "meta/rating/IAppRatingService.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class UserModel;
struct ParsedAppRatingDecision;
struct ParsedMetaData;
enum class MetaCounter;

/// Whether a player may be asked for a rating: only a seasoned one, ever more rarely, and never after a yes.
struct AppRatingCalculator {
    static constexpr int MinBattleCount = 20;
    /// Seconds of silence after the first, second and third question, and so round again.
    static constexpr int CountToDuration[] = {604800, 1209600, 31622400};

    static bool ShouldShowPopUp(const Ptr<ParsedAppRatingDecision>& decision, int pveWins, int now);
};

namespace Controllers {

/// Watches the counters of notable victories, so that the question comes at a good moment.
class AppRatingService final : public base::Object, public IAppRatingService, public IModelObserver {
public:
    explicit AppRatingService(GameModel& gameModel);

    bool ShouldShowPopUp() override;
    void OnModelReloaded(IModel&) override { CheckCounters(); }
    void OnValueChanged(const std::string&, const Value&) override { CheckCounters(); }

private:
    void CheckCounters();

    UserModel& _userModel;
    OrderedMap<MetaCounter, int> _lastSeen;
    bool _isAppRatingTriggered = false;
};

}  // namespace Controllers

}  // namespace Diza
