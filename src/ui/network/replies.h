#pragma once
#include "base/Event.h"
#include "engine/container/parameters.h"
#include "net/ReplyType.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class GameModel;
class IDizaMessage;
class IEquipmentRarityService;
class RegimentsController;
class ReloadSafeControllersCommand;
struct ParsedUserStateDiff;

/// What follows every reply, on both network stacks and before the caller hears of it: the diff that the reply is or
/// carries is applied, the model's observers are told, and if it changes regiments, items or unlocks, their controllers
/// load them again.
class ReplyIntake final : public base::Object {
public:
    /// Raised when a reply has been taken in.
    Event<> taken;

    using Take = std::function<void(const AnyReply& reply, GameModel& gameModel)>;

    ReplyIntake(engine::SignalBus& signals, const IEquipmentRarityService& rarities,
                engine::Lazy<RegimentsController> regiments, engine::Lazy<ReloadSafeControllersCommand> reload)
        : _signals(signals), _rarities(rarities), _regiments(regiments), _reload(reload) {}

    /// Called when a call is sent. The result takes the reply.
    Take Await(const IDizaMessage& call, const ReplyType& type);
    /// Takes a diff that comes in another record. With `isShown`, the controllers show it already.
    void TakeDiff(const ParsedUserStateDiff& diff, GameModel& gameModel, bool isShown = false);

private:
    engine::SignalBus& _signals;
    const IEquipmentRarityService& _rarities;
    engine::Lazy<RegimentsController> _regiments;
    engine::Lazy<ReloadSafeControllersCommand> _reload;
    int _loads = 0;  // how often controllers have been loaded because of a reply
};

}  // namespace Diza
