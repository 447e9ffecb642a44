#pragma once
#include "base/Ref.h"
#include "base/enums.h"

namespace engine {
class SceneObject;
}

namespace Diza {

enum class BoosterItemViewState { Use, Buy, InProgress, Disabled };
ENUM_NAMES(BoosterItemViewState, Use, Buy, InProgress, Disabled)

/// The screens and popups that show boosters.
enum class BoosterViewType { All, Battle, Boss, BrigandIsland, Popup, Project, Pvp, Stronghold, Info };
ENUM_NAMES(BoosterViewType, All, Battle, Boss, BrigandIsland, Popup, Project, Pvp, Stronghold, Info)

/// The data of a booster that its views need.
struct BoosterWrapper {
    std::string BoosterType;  // name of the booster
    int InventoryAmount = 0;
    int Expires = 0;  // in Unix seconds; 0 if the booster isn't running
    BoosterItemViewState State = BoosterItemViewState::Use;

    bool IsInProgress() const { return State == BoosterItemViewState::InProgress; }
};

/// Requests a booster view and says where it is shown.
class IBoosterActivatorComponent {
public:
    virtual ~IBoosterActivatorComponent() = default;

    bool HasParent() const { return static_cast<bool>(Parent()); }
    /// Returns the parent for the view, or null for a view on top of the screen.
    virtual Ref<engine::SceneObject> Parent() const = 0;
    virtual BoosterViewType ViewType() const = 0;
    /// Returns the booster of a description view. It is empty for all other views.
    virtual std::string Definition() const = 0;
    /// Called if there is no panel, so that the screen can close the gap.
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
