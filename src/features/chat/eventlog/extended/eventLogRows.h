#pragma once
#include "base/Color.h"
#include "meta/contracts/IEventlogService.h"
#include "ui/kit/BindableField.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// The kinds of entries for the map. The mission type of an entry is one of these names.
enum class ItemSubType { Boss, SkyArc, Vazurez, Stronghold, Bandits, BrigandIsland, BrigandStrongholdDaily, Invaders };
ENUM_NAMES(ItemSubType, Boss, SkyArc, Vazurez, Stronghold, Bandits, BrigandIsland, BrigandStrongholdDaily, Invaders)

/// A row of the extended event log. It is identified by its target and its time.
class EventLogItemViewData : public IViewDataContext {
public:
    virtual EventlogType Type() const = 0;
    void Dispose() override { Seen.UnBindAll(); }

    std::string TargetShireId;  // for a row about the alliance, the event's id
    std::string IconName;
    std::string Description;
    int TimeStamp = 0;  // in Unix seconds
    BindableField<bool> Seen;
};

struct PvPDataContext final : EventLogItemViewData {
    EventlogType Type() const override { return EventlogType::battle; }

    int SkullRating = 0;
    bool Defeated = false;
};

struct AllianceViewDataContext final : EventLogItemViewData {
    EventlogType Type() const override { return EventlogType::alliance; }

    Color ActionColor;
    std::string ActionLocalizeKey;
    std::string PopupActionLocalizeKey;  // empty when there is no tooltip
    std::string ActionSourceName;
    ParsedEventlogAllianceActionType ActionType{};
};

struct PvEViewDataContext final : EventLogItemViewData {
    EventlogType Type() const override { return EventlogType::pve; }

    std::string ActionLocaKey;
    ItemSubType SubType{};
};

}  // namespace Diza
