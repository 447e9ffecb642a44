#pragma once
#include "base/Color.h"
#include "features/chat/eventlog/IEventlogService.h"
#include "ui/kit/BindableField.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

/// The sorts of what waits on the map. An entry's mission type is the name of one.
enum class ItemSubType { Boss, SkyArc, Vazurez, Stronghold, Bandits, BrigandIsland, BrigandStrongholdDaily, Invaders };
ENUM_NAMES(ItemSubType, Boss, SkyArc, Vazurez, Stronghold, Bandits, BrigandIsland, BrigandStrongholdDaily, Invaders)

/// A row of the extended event log. Its target and its time tell it from others.
class EventLogItemViewData : public IViewDataContext {
public:
    virtual EventlogType Type() const = 0;
    void Dispose() override { Seen.UnBindAll(); }

    std::string TargetShireId;  // of a row about the alliance, the event's id
    std::string IconName;
    std::string Description;
    int TimeStamp = 0;  // Unix seconds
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
    std::string PopupActionLocalizeKey;  // empty: no tooltip
    std::string ActionSourceName;
    ParsedEventlogAllianceActionType ActionType{};
};

struct PvEViewDataContext final : EventLogItemViewData {
    EventlogType Type() const override { return EventlogType::pve; }

    std::string ActionLocaKey;
    ItemSubType SubType{};
};

}  // namespace Diza
