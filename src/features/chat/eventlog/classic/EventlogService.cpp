#include "features/chat/eventlog/classic/EventlogService.h"
#include "assets/settings/MasterAssetSettings.h"
#include "base/format.h"
#include "base/text.h"
#include "features/chat/eventlog/EventlogSettings.h"
#include "features/chat/eventlog/eventlogIcons.h"
#include "features/worldmap/model/WorldMapController.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "frame/tracking/integrationSignals.h"
#include "model/GameModel.h"
#include "model/signals/eventlogSignals.h"
#include "model/state/ParsedUserState.h"
#include "net/INetworkPopupSender.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/utils/plainLine.h"

namespace Diza {

namespace {

std::string SeenKeyOf(const ParsedEventlogItem& entry) {
    if (entry.historyType == EventlogType::battle)
        return Format("Eventlog_{0}_{1}", {entry.details->shireId, entry.createdAt});
    if (entry.historyType == EventlogType::alliance)
        return Format("Eventlog_{0}_{1}", {NameOf(entry.details->action), entry.createdAt});
    return Format("Eventlog_{0}", {entry.createdAt});
}

}  // namespace

void EventlogReadService::MarkAsRead(EventlogItem& item) const {
    PlayerPrefsService::SetBool(SeenKeyOf(*item.ParsedEvent), true);
    PlayerPrefsService::Flush();
    item.WasSeenByPlayer = true;
}

bool EventlogReadService::WasRead(const ParsedEventlogItem& item) const {
    return PlayerPrefsService::GetBool(SeenKeyOf(item));
}

Ptr<EventlogItem> EventlogItemFactory::Create(const Ptr<ParsedEventlogItem>& entry) const {
    const ParsedEventlogDetails& details = *entry->details;
    EventlogItem item{.ParsedEvent = entry,
                      .IconName = GetEventlogItemIconName(*entry, _gameModel, _gameConfig),
                      .WasSeenByPlayer = _readService.WasRead(*entry)};
    if (entry->historyType == EventlogType::battle) {
        item.SkullRating = _viewPresenter.CalculateSkullRating(details.difficulty);
        item.IsActiveBattle = static_cast<bool>(_worldMap.GetMission(details.shireId));
        item.TargetShire = details.shireId;
        item.TranslatedDescription = Localized("eventlog_" + ToLower(details.missionType));
    } else if (entry->historyType == EventlogType::alliance) {
        item.TargetShire = details.shireId;
        item.TranslatedDescription =
            Localized("eventlog_" + std::string(NameOf(details.action)), PlainName(details.allianceName));
    }
    return Make<EventlogItem>(std::move(item));
}

EventlogService::EventlogService(EventlogModel& model, EventlogItemFactory& itemFactory,
                                 EventlogReadService& readService, GameModel& gameModel, INetworkPopupSender& sender,
                                 engine::SignalBus& signalBus, MasterAssetSettings& settings)
    : _model(model),
      _itemFactory(itemFactory),
      _readService(readService),
      _gameModel(gameModel),
      _sender(sender),
      _signalBus(signalBus),
      _settings(settings) {
    if (const auto state = gameModel.User().State()) _model.Events = state->eventLog;
    signalBus.Subscribe<ParsedUserStateReloadedSignal>(this, &EventlogService::TakeFromUserState);
    signalBus.Subscribe<EventlogUserStateUpdatedSignal>(this, &EventlogService::TakeFromUserState);
}

void EventlogService::TakeFromUserState() {
    _model.Events = _gameModel.User().State()->eventLog;
    TellUpdate();
}

void EventlogService::TellUpdate() { _signalBus.Fire(EventlogUpdatedSignal{}); }

const EventlogSettings& EventlogService::EventlogSettings() const { return *_settings.EventlogSettings; }

bool EventlogService::HasUnreadEventlogItems() const {
    return std::ranges::any_of(_model.Events, [this](const auto& entry) { return !_readService.WasRead(*entry); });
}

EventlogItemList EventlogService::CreateEventLogItemList() const {
    EventlogItemList items;
    for (const auto& entry : _model.Events) items.push_back(_itemFactory.Create(entry));
    return items;
}

void EventlogService::MarkEventlogEntryAsSeen(EventlogItem& item) {
    if (item.WasSeenByPlayer) return;
    _readService.MarkAsRead(item);
    if (item.HistoryType() == EventlogType::battle) return TellUpdate();
    if (item.HistoryType() != EventlogType::alliance) return;
    const std::string& userId = _gameModel.User().PlayerState()->uuid;
    _sender.SendWithDiff(Make<Network::RemoveEventlogEntry>(userId, item.ParsedEvent->details->eventId), _gameModel,
                         Guard(this, [this] { TellUpdate(); }));
}

void EventlogService::AddEventlog(Ptr<ParsedEventlogItem> item) {
    _model.Events.insert(_model.Events.begin(), std::move(item));
    TellUpdate();
}

}  // namespace Diza
