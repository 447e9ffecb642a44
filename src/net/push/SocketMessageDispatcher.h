#pragma once
#include "engine/container/lifecycle.h"
#include "engine/container/parameters.h"
#include "net/push/ISocketHandlerService.h"
#include "net/push/IStompSocketService.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class ICrashlyticsService;
class IFeatureController;
class ISocketConnectionService;

struct ParsedStompMessageBody {
    std::string type;                    // the name of a SocketMessageType
    std::optional<std::string> payload;  // JSON, as a text
    FIELDS(type, payload)
};

/// Hands each event that the server pushes to the handler of its type. An event that goes wrong is logged and dropped.
class SocketMessageDispatcher final : public Object,
                                      public IStompSocketServiceMessageCallback,
                                      public engine::IInitializable {
public:
    /// Two handlers for one type are an error.
    SocketMessageDispatcher(engine::All<ISocketHandlerService> handlers, ISocketConnectionService& connection,
                            ICrashlyticsService& crashlytics, IFeatureController& features, engine::SignalBus& signals);

    void Initialize() override;
    void OnStompFrameReceived(const IStompMessage& message) override { HandleMessage(message.Body()); }
    void HandleMessage(std::string_view json);

private:
    void ConnectIfUnlocked();
    void Dispatch(const ParsedStompMessageBody& body);

    OrderedMap<SocketMessageType, ISocketHandlerService*> _handlers;  // owned by the same container
    ISocketConnectionService& _connection;
    ICrashlyticsService& _crashlytics;
    IFeatureController& _features;
    engine::SignalBus& _signals;
};

}  // namespace Diza
