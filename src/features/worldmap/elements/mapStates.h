#pragma once
#include "ui/screens/State.h"

namespace Diza {

/// Whether taps reach the map. The reports cover only a part of it.
inline bool IsMapOpen(State state) { return state == State::WorldMap || state == State::Eventlog; }
/// A briefing stands around its shire and would cut off the names beside it.
inline bool HidesMapLabels(State state) { return state == State::MissionBriefing || state == State::Stronghold; }

}  // namespace Diza
