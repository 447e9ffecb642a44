#pragma once
#include "base/Ref.h"
#include "engine/container/SignalBus.h"

namespace engine {
class UICamera;
}  // namespace engine

namespace Diza {

struct NetworkRequestFinishSignal;
struct NetworkRequestStartSignal;

struct StartBlockingInputSignal {};
struct StopBlockingInputSignal {};

class IInputBlockerService {
public:
    using Hold = std::shared_ptr<void>;  // lasts as long as it is kept

    virtual ~IInputBlockerService() = default;
    virtual bool IsInputBlocked() const = 0;
    /// Whether an answer is still to come, also after "Retry". It belongs to the screen that is open now.
    virtual bool IsAnswerAwaited() const = 0;
    /// Blocks the input, as a request does.
    [[nodiscard]] virtual Hold Block() = 0;
    /// Lifts all blocks, for a popup that the player must answer before the requests can go on.
    [[nodiscard]] virtual Hold AwaitAnswer() = 0;
};

/// Keeps all touches from the UI while a request that asks for it is under way.
class InputBlockerService final : public base::Object, public IInputBlockerService {
public:
    explicit InputBlockerService(engine::SignalBus& signalBus) : _signalBus(signalBus) {}

    bool IsInputBlocked() const override { return _blocks > 0 && _questions == 0; }
    bool IsAnswerAwaited() const override { return _blocks > 0 || _questions > 0; }
    Hold Block() override { return Keep(_blocks); }
    Hold AwaitAnswer() override { return Keep(_questions); }

    void OnRequestStart(const NetworkRequestStartSignal& signal);
    void OnRequestFinish(const NetworkRequestFinishSignal& signal);

private:
    Hold Keep(int& count);
    void Change(int& count, int by);

    engine::SignalBus& _signalBus;
    int _blocks = 0;                                // blocking requests under way, and holds
    int _questions = 0;                             // popups that wait for the player
    std::vector<Ref<engine::UICamera>> _uiCameras;  // the cameras that this service has disabled
};

}  // namespace Diza
