#include "net/push/SocketMessageDispatcher.h"
#include "base/format.h"
#include "engine/container/SignalBus.h"
#include "foundation/logging/CoreLogger.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/features/IFeatureController.h"
#include "frame/worldMapSignals.h"
#include "net/push/ISocketConnectionService.h"

namespace Diza {

namespace {

/// Finds a type by its name or its number. Returns Max for any other text.
SocketMessageType SocketMessageTypeOf(const std::string& text) {
    for (const EnumRow& row : NamesOf<SocketMessageType>().rows)
        if (text == row.name || text == std::to_string(row.value)) return static_cast<SocketMessageType>(row.value);
    return SocketMessageType::Max;
}

}  // namespace

SocketMessageDispatcher::SocketMessageDispatcher(engine::All<ISocketHandlerService> handlers,
                                                 ISocketConnectionService& connection, ICrashlyticsService& crashlytics,
                                                 IFeatureController& features, engine::SignalBus& signals)
    : _connection(connection), _crashlytics(crashlytics), _features(features), _signals(signals) {
    for (ISocketHandlerService& handler : handlers) _handlers.Add(handler.MessageType(), &handler);
}

void SocketMessageDispatcher::Initialize() {
    // The meta game is built before the login, which brings the features and the token.
    _signals.Subscribe<WorldMapLoadedSignal>(this, &SocketMessageDispatcher::ConnectIfUnlocked);
    ConnectIfUnlocked();
}

void SocketMessageDispatcher::ConnectIfUnlocked() {
    if (!_features.IsFeatureUnlocked(FeatureType::SocketMessageDispatcher)) return;
    _connection.SocketService().RegisterPluginMessageCallback("events", *this);
    _connection.Connect();
}

void SocketMessageDispatcher::HandleMessage(std::string_view json) {
    try {
        Dispatch(*JsonParser::Deserialize<ParsedStompMessageBody>(json, "ParsedStompMessageBody"));
    } catch (const std::exception& error) {
        _crashlytics.RecordException("[SocketListener]",
                                     Format("Error while parsing json error message: {0}", {error.what()}), &error);
    }
}

void SocketMessageDispatcher::Dispatch(const ParsedStompMessageBody& body) {
    try {
        ISocketHandlerService& handler = *_handlers.At(SocketMessageTypeOf(body.type));
        handler.Handle(body.payload ? handler.ParsePayload(*body.payload) : nullptr);
    } catch (const std::exception&) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Socket, "Unknown socket message type = " + body.type);
    }
}

}  // namespace Diza
