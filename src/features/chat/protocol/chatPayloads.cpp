#include "features/chat/protocol/chatPayloads.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {

namespace {

void ReportPayload(std::string_view message, const Value::List& args) {
    CoreLogger::ErrorFormat(CoreChatLoggerEnum::CoreChat_Chat, nullptr, message, args);
}

ChatJson GameDataIn(const ChatJson& customData) {
    try {
        return ChatJson::Parse(customData["customJsonDataString"].Text());
    } catch (const GameError& error) {
        ReportPayload("error while parsing custom message data with error message {0}", {error.what()});
        return {};
    }
}

template <class Record>
std::vector<Record> RecordsIn(const ChatJson& list) {
    std::vector<Record> records;
    for (const ChatJson& element : list.Elements()) records.emplace_back(element);
    return records;
}

}  // namespace

ChatJson APayloadReceived::Read(std::string_view body, std::string_view wrapper) {
    ChatJson root;
    try {
        root = ChatJson::Parse(body);
    } catch (const GameError&) {  // reported below
    }
    if (!root.Exists()) {
        ReportPayload("ConnectedMessagePayload. Failed to parse json payload for message: {0}", {body});
        return {};
    }
    if (wrapper.empty()) return root;
    if (!root[wrapper].Exists())
        ReportPayload("ConnectedMessagePayload. Could not find payload wrapped by '{0}' on message: {1}",
                      {wrapper, body});
    return root[wrapper];
}

ConnectedMessagePayload::ConnectedMessagePayload(const ChatJson& payload) : UserMetadata(payload["userMetadata"]) {
    const ChatJson channels = payload["channels"];
    for (const std::string& name : channels.Keys()) Channels.push_back({name, channels[name]["metadata"]});
}

OutgoingMessagePayload::OutgoingMessagePayload(const ChatJson& payload)
    : UserId(payload["user"].Number()),
      Message(payload["message"].Text()),
      Timestamp(payload["timestamp"].Number()),
      TimestampEdited(payload["timestampEdited"].Number()),
      CustomData(payload["customData"]),
      CustomGameData(GameDataIn(CustomData)) {}

GetHistoryResponsePayload::MessagePayload::MessagePayload(const ChatJson& entry)
    : User(entry["user"].Number()),
      Text(entry["text"].Text()),
      Uuid(entry["uuid"].Text()),
      Timestamp(entry["timestamp"].Number(-1)),
      TimestampEdited(entry["timestampEdited"].Number(-1)),
      CustomData(entry["customData"]),
      CustomGameData(GameDataIn(CustomData)) {}

GetHistoryResponsePayload::GetHistoryResponsePayload(const ChatJson& payload)
    : Users(RecordsIn<UserPayload>(payload["users"])),
      Messages(RecordsIn<MessagePayload>(payload["messages"])),
      LastSeen(payload["lastSeen"].Number(-1)) {}

GetConnectedUsersResponsePayload::GetConnectedUsersResponsePayload(const ChatJson& payload) {
    for (const ChatJson& id : payload["userIds"].Elements()) UserIds.push_back(id.Number());
}

UserJoinedPayload::UserJoinedPayload(const ChatJson& payload) : Users(RecordsIn<UserPayload>(payload["users"])) {}

}  // namespace Diza
