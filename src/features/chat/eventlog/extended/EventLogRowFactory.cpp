#include "features/chat/eventlog/extended/EventLogRowFactory.h"
#include "features/chat/eventlog/eventlogIcons.h"
#include "features/chat/eventlog/extended/EventLogDataProvider.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/questRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/localization/questTexts.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/utils/plainLine.h"

namespace Diza {

namespace {

using AllianceAction = ParsedEventlogAllianceActionType;

constexpr const char* READY_KEY = "eventlog_general_lable_ready";
constexpr const char* CLAIM_KEY = "button_collect_expedition";

struct AllianceActionLook {
    AllianceAction action{};
    uint32_t color = 0xA46F35FF;
    const char* key = "";
    const char* tooltipKey = "";
};

// clang-format off
constexpr AllianceActionLook AllianceActionLooks[] = {
    {AllianceAction::application_accepted,        0x337B05FF, "eventlog_guild_action_accepted",  "eventlog_guild_action_accepted_tooltip"},
    {AllianceAction::application_declined,        0x7F2813FF, "eventlog_guild_action_declined",  "eventlog_guild_action_declined_tooltip"},
    {AllianceAction::kicked,                      0xA46F35FF, "eventlog_guild_action_kickedout", "eventlog_guild_action_kickedout_tooltip"},
    {AllianceAction::leadership_transferred,      0xA46F35FF, "eventlog_guild_action_promoted",  "eventlog_guild_action_transfer_ownership"},
    {AllianceAction::promotion,                   0xA46F35FF, "eventlog_guild_action_promoted",  ""},
    {AllianceAction::alliance_reward_ready,       0xA46F35FF, CLAIM_KEY,                         "eventlog_alliance_quest_reward_tooltip"},
    {AllianceAction::alliance_quest_ready,        0xA46F35FF, READY_KEY,                         ""},
    {AllianceAction::no_alliance,                 0x7F2813FF, "alliance_intro_screen_title",     ""},
    {AllianceAction::leadership_lost_impeachment, 0xA46F35FF, "",                                "eventlog_guild_action_transfer_ownership"},
};
// clang-format on

AllianceActionLook LookOf(AllianceAction action) {
    const auto* found = std::ranges::find(AllianceActionLooks, action, &AllianceActionLook::action);
    return found == std::end(AllianceActionLooks) ? AllianceActionLook() : *found;
}

std::string PvENameKey(ItemSubType subType, const std::string& identifier) {
    if (subType == ItemSubType::Vazurez) return NamingConventions::Localization::GatchaTitle(identifier);
    if (subType == ItemSubType::Bandits) return "eventlog_bandits";
    if (subType == ItemSubType::Invaders) return "eventlog_invaders";
    if (subType == ItemSubType::BrigandStrongholdDaily) return "event_daily_description";
    if (subType == ItemSubType::Stronghold && identifier == "OrcStronghold01") return "poi_stronghold_c01_s181_name";
    if (subType == ItemSubType::Stronghold && identifier == "OrcStronghold02") return "poi_stronghold_c01_s124_name";
    return NamingConventions::Localization::PointOfInterestTitle(identifier);
}

std::string PvEIconName(ItemSubType subType, const std::string& identifier) {
    if (subType == ItemSubType::Boss) return NamingConventions::Assets::PointOfInterestDecorationSpriteName(identifier);
    if (subType == ItemSubType::SkyArc) return "BattleIndicator_RewardLA";
    if (subType == ItemSubType::Vazurez) return "BattleIndicator_Reward";
    if (subType == ItemSubType::Stronghold) return "BattleIndicator_Stronghold";
    if (subType == ItemSubType::Invaders) return "BattleIndicator_Invaders";
    return "BattleIndicator_General";
}

}  // namespace

EventLogRows EventLogRowFactory::Create(EventlogType tab, const ParsedEventlogItems& entries,
                                        const EventLogPersistentItemList& stored) const {
    const auto make = tab == EventlogType::battle     ? &EventLogRowFactory::PvPRow
                      : tab == EventlogType::alliance ? &EventLogRowFactory::AllianceRow
                                                      : &EventLogRowFactory::PvERow;
    EventLogRows rows;
    for (const auto& entry : entries)
        if (auto row = (this->*make)(*entry, stored.Find(*entry))) rows.push_back(std::move(row));
    return rows;
}

void EventLogRowFactory::SetupBaseItem(EventLogItemViewData& row, const ParsedEventlogItem& entry,
                                       Stored stored) const {
    row.TargetShireId = entry.details->shireId;
    row.IconName = GetEventlogItemIconName(entry, _gameModel, _gameConfig);
    row.Description = PlainName(stored ? stored->Description : _dataProvider.GetDescription(row.TargetShireId));
    row.TimeStamp = entry.createdAt;
    row.Seen.SetValue(stored && stored->Seen);
}

Ptr<EventLogItemViewData> EventLogRowFactory::PvPRow(const ParsedEventlogItem& entry, Stored stored) const {
    const auto row = Make<PvPDataContext>();
    SetupBaseItem(*row, entry, stored);
    row->SkullRating = _dataProvider.GetSkullRating(row->TargetShireId);
    row->Defeated = _dataProvider.GetDefeated(row->TargetShireId);
    if (row->Defeated) row->Seen.SetValue(true);  // maybe on another device: such a row has no mark for news
    return row;
}

Ptr<EventLogItemViewData> EventLogRowFactory::AllianceRow(const ParsedEventlogItem& entry, Stored stored) const {
    const ParsedEventlogDetails& details = *entry.details;
    const AllianceActionLook look = LookOf(details.action);
    const auto row = Make<AllianceViewDataContext>();
    SetupBaseItem(*row, entry, stored);
    row->Description = details.action == AllianceAction::alliance_reward_ready ? GetLocalizedRewardName()
                                                                               : PlainName(details.allianceName);
    row->ActionColor = Color::FromPacked(look.color);
    row->ActionLocalizeKey = look.key;
    row->PopupActionLocalizeKey = look.tooltipKey;
    row->ActionSourceName = Cut(details.playerName, 24);
    row->ActionType = details.action;
    if (details.action == AllianceAction::no_alliance)
        row->Seen.SetValue(true);  // such a row leads to the alliance hall
    else
        row->TargetShireId = details.eventId;
    return row;
}

std::string EventLogRowFactory::GetLocalizedRewardName() const {
    const auto alliance = _allianceService.OwnAlliance();
    const auto quests = _gameModel.Config().ConfigFile()->alliancequest;
    if (!alliance || !quests) return {};
    const int tier = std::max(1, alliance->allianceQuest ? alliance->allianceQuest->rewardTierToCollect : 0);
    std::string rarity;
    for (const auto& reward : quests->seasonRewards)
        if (reward->tier == tier) rarity = reward->rarity;
    return GetTranslatedRewardName(rarity);
}

Ptr<EventLogItemViewData> EventLogRowFactory::PvERow(const ParsedEventlogItem& entry, Stored stored) const {
    const auto row = Make<PvEViewDataContext>();
    if (!Parse(entry.details->missionType, row->SubType)) return nullptr;
    row->TargetShireId = entry.details->shireId;
    row->Description = Localized(PvENameKey(row->SubType, entry.details->identifier));
    row->ActionLocaKey = PvEActionKey(row->SubType);
    row->IconName = PvEIconName(row->SubType, entry.details->identifier);
    row->TimeStamp = stored ? stored->TimeStamp : 0;
    row->Seen.SetValue(stored && stored->Seen);
    return row;
}

std::string EventLogRowFactory::PvEActionKey(ItemSubType subType) const {
    if (subType == ItemSubType::Vazurez) return CLAIM_KEY;
    if (subType != ItemSubType::SkyArc) return READY_KEY;
    const ExpeditionState state = _viewPresenter.GetExpeditions()->State();
    if (state == ExpeditionState::Claimable) return CLAIM_KEY;
    return state == ExpeditionState::Available ? "eventlog_skyarch_expedition_available" : READY_KEY;
}

}  // namespace Diza
