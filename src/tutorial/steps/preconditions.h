#pragma once
#include "engine/scene/SceneObject.h"
#include "tutorial/ITutorialPrecondition.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

/// A precondition that leaves its work in place, unless it says otherwise.
class ATutorialPrecondition : public Object, public ITutorialPrecondition {
public:
    bool HasFailed() override { return _failed; }
    void Revert() override {}

protected:
    /// Fails when there is none.
    engine::SceneObject* FindOrFail(const std::string& name);

    bool _failed = false;
};

/// Moves the camera of the world map to a point. It is still moving when the step begins.
class FocusWorldMapOnPositionPrecondition : public ATutorialPrecondition {
public:
    FocusWorldMapOnPositionPrecondition(const Vec3& focusPoint, TutorialZoom zoom)
        : _focusPoint(focusPoint), _zoom(zoom) {}

    void Apply() override;

protected:
    Vec3 _focusPoint;

private:
    TutorialZoom _zoom;
};

/// The same for the place of an object.
class FocusWorldMapOnObjectPrecondition final : public FocusWorldMapOnPositionPrecondition {
public:
    FocusWorldMapOnObjectPrecondition(std::string name, TutorialZoom zoom)
        : FocusWorldMapOnPositionPrecondition({}, zoom), _name(std::move(name)) {}

    void Apply() override;

private:
    std::string _name;
};

/// Leaves every screen, also the world map's.
class CloseWindowsPrecondition final : public ATutorialPrecondition {
public:
    void Apply() override;
};

/// Opens the barracks on a regiment.
class OpenRegimentUpdatePrecondition final : public ATutorialPrecondition {
public:
    explicit OpenRegimentUpdatePrecondition(std::string regimentId) : _regimentId(std::move(regimentId)) {}

    void Apply() override;

private:
    std::string _regimentId;
};

using SelectRegimentInBarracksPrecondition = OpenRegimentUpdatePrecondition;

/// Opens the drill sergeant on a regiment.
class SelectRegimentInDrillSgtPrecondition final : public ATutorialPrecondition {
public:
    explicit SelectRegimentInDrillSgtPrecondition(std::string regimentId) : _regimentId(std::move(regimentId)) {}

    void Apply() override;

private:
    std::string _regimentId;
};

/// Brings an element of a list into the middle of its window.
class ScrollToElementPrecondition final : public ATutorialPrecondition {
public:
    explicit ScrollToElementPrecondition(std::string elementName) : _elementName(std::move(elementName)) {}

    void Apply() override;

private:
    std::string _elementName;
};

/// Selects a unit as a tap would.
class SelectRegimentInBattlePrecondition final : public ATutorialPrecondition {
public:
    explicit SelectRegimentInBattlePrecondition(int unitIndex, int playerIndex = 0)
        : _unitIndex(unitIndex), _playerIndex(playerIndex) {}

    void Apply() override;

private:
    int _unitIndex;
    int _playerIndex;
};

/// Selects an empty tile as a tap would.
class SelectTilePrecondition final : public ATutorialPrecondition {
public:
    SelectTilePrecondition(int x, int y) : _x(x), _y(y) {}

    void Apply() override;

private:
    int _x;
    int _y;
};

/// Switches a button on or off. A button that was found once is found again while it is hidden.
class ToggleButtonEnablePrecondition final : public ATutorialPrecondition {
public:
    ToggleButtonEnablePrecondition(std::string name, bool initialEnable, bool revert)
        : _name(std::move(name)), _initialEnable(initialEnable), _revert(revert) {}

    void Apply() override;
    void Revert() override;

private:
    std::string _name;
    bool _initialEnable;
    bool _revert;
    Ref<engine::SceneObject> _object;

    static inline OrderedMap<std::string, Ref<engine::SceneObject>> _remembered;
};

/// Shows or hides an object. A hidden one can't be found.
class ToogleVisibilityPrecondition final : public ATutorialPrecondition {
public:
    ToogleVisibilityPrecondition(std::string name, bool initialVisibility, bool revert)
        : _name(std::move(name)), _initialVisibility(initialVisibility), _revert(revert) {}

    void Apply() override;
    void Revert() override;

private:
    std::string _name;
    bool _initialVisibility;
    bool _revert;
    Ref<engine::SceneObject> _object;
};

/// Adds diamonds when its step ends, on this device only.
class GrantDiamondsPostcondition final : public ATutorialPrecondition {
public:
    explicit GrantDiamondsPostcondition(int amount) : _amount(amount) {}

    void Apply() override {}
    void Revert() override;

private:
    int _amount;
};

/// Runs what a script needs only once.
class ActionPrecondition final : public ATutorialPrecondition {
public:
    explicit ActionPrecondition(std::function<void()> action) : _action(std::move(action)) {}

    void Apply() override { _action(); }

private:
    std::function<void()> _action;
};

}  // namespace Diza
