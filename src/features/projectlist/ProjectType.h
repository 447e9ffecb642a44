#pragma once
#include "base/enums.h"

namespace Diza {

/// The kinds of tiles in the project list. The numbers are fixed.
enum class ProjectType {
    DailyOffer,
    Subscription,
    Forge,
    Province,
    Expedition,
    Recovery,
    EventAnnouncement,
    EventRunning,
    EventSell,
    ShipVoucher,
    ShopBundle,
    StarterBundle,
    Booster,
    Desert12Announcement,
    ItemSystemCompensationAnnouncement,
    Desert13Announcement,
    AllianceQuestPlusAnnouncement,
    Desert14Announcement
};
ENUM_NAMES(ProjectType, DailyOffer, Subscription, Forge, Province, Expedition, Recovery, EventAnnouncement,
           EventRunning, EventSell, ShipVoucher, ShopBundle, StarterBundle, Booster, Desert12Announcement,
           ItemSystemCompensationAnnouncement, Desert13Announcement, AllianceQuestPlusAnnouncement,
           Desert14Announcement)

}  // namespace Diza
