#pragma once
#include "meta/rating/IAppRatingService.h"
#include "model/IModelObserver.h"

namespace Diza {

class GameModel;
class UserModel;
struct ParsedAppRatingDecision;
struct ParsedMetaData;
enum class MetaCounter;

/// Decides whether a player may be asked for a rating. The player must have won enough battles and not rated the game
/// yet. The waiting times between the questions increase.
struct AppRatingCalculator {
    static constexpr int MinBattleCount = 20;
    /// The waiting times after the first, second and third question, in seconds. Then they start over.
    static constexpr int CountToDuration[] = {604800, 1209600, 31622400};

    static bool ShouldShowPopUp(const Ptr<ParsedAppRatingDecision>& decision, int pveWins, int now);
};

namespace Controllers {

/// Watches the counters of notable victories, so that the player is asked at a good moment.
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
