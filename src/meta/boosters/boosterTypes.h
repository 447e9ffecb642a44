#pragma once
#include "base/Ref.h"
#include "base/enums.h"

namespace engine {
class SceneObject;
}

namespace Diza {

enum class BoosterItemViewState { Use, Buy, InProgress, Disabled };
ENUM_NAMES(BoosterItemViewState, Use, Buy, InProgress, Disabled)

/// Where boosters are shown.
enum class BoosterViewType { All, Battle, Boss, BrigandIsland, Popup, Project, Pvp, Stronghold, Info };
ENUM_NAMES(BoosterViewType, All, Battle, Boss, BrigandIsland, Popup, Project, Pvp, Stronghold, Info)

/// One booster as the views see it.
struct BoosterWrapper {
    std::string BoosterType;  // its name
    int InventoryAmount = 0;
    int Expires = 0;  // Unix seconds; 0 while it doesn't run
    BoosterItemViewState State = BoosterItemViewState::Use;

    bool IsInProgress() const { return State == BoosterItemViewState::InProgress; }
};

/// What a booster view is shown for.
class IBoosterActivatorComponent {
public:
    virtual ~IBoosterActivatorComponent() = default;

    bool HasParent() const { return static_cast<bool>(Parent()); }
    /// Where the view is put; none for one that stands over the screen.
    virtual Ref<engine::SceneObject> Parent() const = 0;
    virtual BoosterViewType ViewType() const = 0;
    /// The booster of an info view; empty for all others.
    virtual std::string Definition() const = 0;
    /// No panel is shown, so the screen may close the gap.
    virtual void AdjustPositionWithoutPanel() = 0;
};

struct BoosterDataChangedSignal {
    ::Diza::BoosterViewType BoosterViewType = ::Diza::BoosterViewType::All;
};
struct BoosterPanelShowSignal {
    Ref<IBoosterActivatorComponent> BoosterActivatorComponent;
};
struct BoosterPanelHideSignal {
    Ref<IBoosterActivatorComponent> BoosterActivatorComponent;
};

}  // namespace Diza
