#include "features/chat/chatSubsets.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/chat/eventlog/classic/EventlogMediator.h"
#include "features/chat/eventlog/classic/EventlogService.h"
#include "features/chat/eventlog/extended/EventLogDataProvider.h"
#include "features/chat/eventlog/extended/EventLogRowFactory.h"
#include "features/chat/eventlog/extended/ExtendedEventlogMediator.h"
#include "features/chat/eventlog/extended/ExtendedEventlogService.h"
#include "features/chat/screen/ChatMediator.h"
#include "features/chat/service/ChatMessageFactory.h"
#include "features/chat/service/ChatMessageReadService.h"
#include "features/chat/service/DavorudadChatService.h"
#include "features/chat/service/MessagingSpamProtector.h"
#include "features/chat/service/chatSignals.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/composition/announcements.h"
#include "frame/features/IFeatureController.h"
#include "frame/tutorial/tutorialCommands.h"
#include "meta/contracts/IAllianceService.h"
#include "model/GameModel.h"
#include "model/alliance/allianceSignals.h"
#include "model/map/IMissionCacheService.h"
#include "model/signals/eventlogSignals.h"
#include "net/INetworkPopupSender.h"
#include "net/push/ISocketConnectionService.h"
#include "ui/presenters/IViewPresenter.h"

namespace Diza {

void ChatMainInstallerSubset::DeclareSignals() {
    DeclareAnnouncements<ChatMessageReceivedSignal, ChatConnectingSignal, ChatConnectedSignal, ChatDisconnectedSignal,
                         ChatMessageSentSignal, ChatChannelsUpdatedSignal, FetchOnlineStatus>(Container());
}

void ChatMetaInstallerSubset::BindCommands() {
    Container().BindSignal<AllianceWelcomeScreenClosedSignal>().To<TryStartingTutorialCommand>(
        &TryStartingTutorialCommand::StartFromAllianceWelcome);
}

void ChatMetaInstallerSubset::BindModels() { Container().Bind<ChatModel>().Single(); }

void ChatMetaInstallerSubset::BindServices() {
    Container().Bind<IDavorudadChatService, IChatUpdateService>().To<DavorudadChatService>().AtOnce();
    Container().Bind<IChatConnectionService>().To<ChatConnectionService>().AtOnce();
    Container().BindFactory<DavorudadChannelListener, std::string>();
    Container().Bind<IChatMessageFactory>().To<ChatMessageFactory>().Single();
    Container().Bind<IMessagingSpamProtector>().To<MessagingSpamProtector>().Single();
    Container().Bind<IChatMessageReadService>().To<ChatMessageReadService>().Single();
}

void ChatMetaInstallerSubset::BindMediators() { Container().Bind<ChatMediator>().Single(); }

void EventlogMainInstallerSubset::DeclareSignals() {
    DeclareAnnouncements<EventlogUpdatedSignal, EventLogSeenSignal, EventlogUserStateUpdatedSignal>(Container());
}

void EventlogMetaInstallerSubset::BindModels() { Container().Bind<EventlogModel>().Single(); }

void EventlogMetaInstallerSubset::BindServices() {
    Container().Bind<IEventlogService>().To<EventlogService>().Single();
    Container().Bind<EventlogReadService>().Single();
    Container().Bind<EventlogItemFactory>().Single();
    Container().Bind<IExtendedEventlogService>().To<ExtendedEventlogService>().AtOnce();
    Container().Bind<EventLogDataProvider>().Single();
    Container().Bind<EventLogRowFactory>().Single();
}

void EventlogMetaInstallerSubset::BindMediators() {
    Container().Bind<EventlogMediator>().Single();
    Container().Bind<ExtendedEventlogMediator>().Single();
}

}  // namespace Diza
