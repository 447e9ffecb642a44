#pragma once
#include "features/notifications/NotificationServiceHandler.h"
#include "frame/applicationSignals.h"
#include "frame/composition/InstallerSubset.h"

namespace Diza {

class NotificationInstaller final : public InstallerSubset {
    using InstallerSubset::InstallerSubset;

    void BindCommands() override {
        Container().BindSignal<ApplicationPauseSignal>().To<INotificationServiceHandler>(
            &INotificationServiceHandler::OnApplicationPaused);
    }

    void BindServices() override {
        Container().Bind<FactionsNotification>().Single();
        Container().Bind<EventsNotification>().Single();
        Container().Bind<WorldMapNotifications>().Single();
        Container().Bind<INotificationServiceHandler>().To<NotificationServiceHandler>().Single();
    }
};

}  // namespace Diza
