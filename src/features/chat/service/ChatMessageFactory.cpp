#include "features/chat/service/ChatMessageFactory.h"
#include "features/chat/service/ChatConnectionService.h"
#include "features/chat/service/ChatMessageReadService.h"
#include "foundation/logging/CoreLogger.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"

namespace Diza {

namespace {

using Names = ChatMessageConstants;

struct SystemLine {
    std::string_view type;
    const char* locaKey;
    const char* argument;  // the key of the argument in the metadata
    bool isAboutMember;
};

// clang-format off
constexpr SystemLine SystemLines[] = {
    {Names::MessageTypePlayerJoined,             "alliance_system_message_player_joined", Names::CustomDataPlayerName,                true},
    {Names::MessageTypePlayerLeft,               "alliance_system_message_player_left",   Names::CustomDataPlayerName,                true},
    {Names::MessageTypeAllianceQuestTierUpgrade, "alliance_quest_message_new_tier",       Names::CustomDataAllianceQuestRewardRarity, false},
    {Names::MessageTypeAllianceQuestRewardDay,   "alliance_quest_message_reward_day",     nullptr,                                    false},
    {Names::MessageTypeAllianceRaidOpen,         "alliance_raid_message_open",            nullptr,                                    false},
    {Names::MessageTypeAllianceRaidComplete,     "alliance_raid_message_complete",        nullptr,                                    false},
    {Names::MessageTypeAllianceRaidBossDefeated, "alliance_raid_message_boss_defeated",   nullptr,                                    false},
};
// clang-format on

Ptr<BaseChatMessage> RefuseLine(std::string_view why, const Value::List& args = {}) {
    CoreLogger::ErrorFormat(LoggerDavorudad::Davorudad_Chat, nullptr, why, args);
    return nullptr;
}

Ptr<BaseChatMessage> CreateSystemMessage(const Ptr<IChatMessage>& message) {
    const ChatJson type = message->Metadata[Names::MessageType];
    if (!type.Exists())
        return RefuseLine("System message has unknown structure! Can't parse chat message with UUID '{0}'",
                          {message->Uuid});
    const auto* line = std::ranges::find(SystemLines, type.Text(), &SystemLine::type);
    if (line == std::end(SystemLines))
        return RefuseLine("Unknown system message type '{0}'! Can't parse chat message with UUID '{1}'",
                          {type.Text(), message->Uuid});
    const std::string argument = line->argument ? message->Metadata[line->argument].Text() : "";
    if (line->isAboutMember) return Make<AllianceMessage>(line->locaKey, argument, message);
    return Make<AllianceQuestMessage>(line->locaKey, argument, message);
}

}  // namespace

Ptr<BaseChatMessage> ChatMessageFactory::Create(const Ptr<IChatMessage>& message) const {
    const Ptr<BaseChatMessage> line = MakeLine(message);
    if (line) line->SetIsRead(_readService.WasMessageRead(*line));
    return line;
}

Ptr<BaseChatMessage> ChatMessageFactory::MakeLine(const Ptr<IChatMessage>& message) const {
    if (message->Metadata[Names::SystemMessage].Text() == "true") return CreateSystemMessage(message);

    const Ptr<ParsedUserState> user = _gameModel.User().State();
    if (!user || !user->player || user->player->name.empty())
        return RefuseLine("No player name available in local user data! Can't parse chat message!");
    IChatService& chat = _connection.ChatService();
    if (message->UserId == chat.GetPlayer()->Id) return Make<MyChatMessage>(message, chat);
    return Make<PlayerChatMessage>(message, chat);
}

}  // namespace Diza
