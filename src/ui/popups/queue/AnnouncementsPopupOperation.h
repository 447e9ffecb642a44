#pragma once
#include "ui/popups/queue/QueueablePopupOperation.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

/// Shows one of the server's announcements on the world map.
class AnnouncementsPopupOperation final : public QueueablePopupOperation {
public:
    explicit AnnouncementsPopupOperation(Ptr<ParsedAnnouncement> announcement)
        : _announcement(std::move(announcement)) {}
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Announcement; }

private:
    void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) override {
        executor.AnnouncementsPendingActionExecuted(_announcement, popupFactory, std::move(onFinishedCallback));
    }

    Ptr<ParsedAnnouncement> _announcement;
};

}  // namespace Diza
