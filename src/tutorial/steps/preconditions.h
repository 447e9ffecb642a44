#pragma once
#include "engine/scene/SceneObject.h"
#include "tutorial/ITutorialPrecondition.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

class ICameraService;
class ISupplyController;
class IUIExecutor;
class IViewPresenter;

/// The base of preconditions. By default, Revert does nothing.
class ATutorialPrecondition : public Object, public ITutorialPrecondition {
public:
    bool HasFailed() override { return _failed; }
    void Revert() override {}

protected:
    /// Marks the precondition as failed if the object doesn't exist.
    engine::SceneObject* FindOrFail(const std::string& name);

    bool _failed = false;
};

/// Moves the camera of the world map to a point. The camera is still moving when the step begins.
class FocusWorldMapOnPositionPrecondition : public ATutorialPrecondition {
public:
    FocusWorldMapOnPositionPrecondition(const Vec3& focusPoint, TutorialZoom zoom, ICameraService& camera)
        : _focusPoint(focusPoint), _zoom(zoom), _camera(camera) {}

    void Apply() override;

protected:
    Vec3 _focusPoint;

private:
    TutorialZoom _zoom;
    ICameraService& _camera;
};

/// Moves the camera of the world map to an object.
class FocusWorldMapOnObjectPrecondition final : public FocusWorldMapOnPositionPrecondition {
public:
    FocusWorldMapOnObjectPrecondition(std::string name, TutorialZoom zoom, ICameraService& camera)
        : FocusWorldMapOnPositionPrecondition({}, zoom, camera), _name(std::move(name)) {}

    void Apply() override;

private:
    std::string _name;
};

/// Closes all screens, including those of the world map.
class CloseWindowsPrecondition final : public ATutorialPrecondition {
public:
    explicit CloseWindowsPrecondition(IUIExecutor& screens) : _screens(screens) {}

    void Apply() override;

private:
    IUIExecutor& _screens;
};

/// Opens the barracks and selects a regiment.
class OpenRegimentUpdatePrecondition final : public ATutorialPrecondition {
public:
    OpenRegimentUpdatePrecondition(std::string regimentId, IUIExecutor& screens, IViewPresenter& presenter)
        : _regimentId(std::move(regimentId)), _screens(screens), _presenter(presenter) {}

    void Apply() override;

private:
    std::string _regimentId;
    IUIExecutor& _screens;
    IViewPresenter& _presenter;
};

using SelectRegimentInBarracksPrecondition = OpenRegimentUpdatePrecondition;

/// Opens the drill sergeant's screen and selects a regiment.
class SelectRegimentInDrillSgtPrecondition final : public ATutorialPrecondition {
public:
    SelectRegimentInDrillSgtPrecondition(std::string regimentId, IUIExecutor& screens, IViewPresenter& presenter)
        : _regimentId(std::move(regimentId)), _screens(screens), _presenter(presenter) {}

    void Apply() override;

private:
    std::string _regimentId;
    IUIExecutor& _screens;
    IViewPresenter& _presenter;
};

/// Scrolls a list until the element is in its centre.
class ScrollToElementPrecondition final : public ATutorialPrecondition {
public:
    explicit ScrollToElementPrecondition(std::string elementName) : _elementName(std::move(elementName)) {}

    void Apply() override;

private:
    std::string _elementName;
};

/// Selects a unit as if the player had tapped it.
class SelectRegimentInBattlePrecondition final : public ATutorialPrecondition {
public:
    explicit SelectRegimentInBattlePrecondition(int unitIndex, int playerIndex = 0)
        : _unitIndex(unitIndex), _playerIndex(playerIndex) {}

    void Apply() override;

private:
    int _unitIndex;
    int _playerIndex;
};

/// Selects an empty tile as if the player had tapped it.
class SelectTilePrecondition final : public ATutorialPrecondition {
public:
    SelectTilePrecondition(int x, int y) : _x(x), _y(y) {}

    void Apply() override;

private:
    int _x;
    int _y;
};

/// Enables or disables a button. It keeps a reference, because a hidden button can't be found by name.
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

/// Shows or hides an object. It can't find an object that is already hidden.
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

/// Adds diamonds when the step ends, but only on this device.
class GrantDiamondsPostcondition final : public ATutorialPrecondition {
public:
    GrantDiamondsPostcondition(int amount, ISupplyController& supplies) : _amount(amount), _supplies(supplies) {}

    void Apply() override {}
    void Revert() override;

private:
    int _amount;
    ISupplyController& _supplies;
};

/// Runs a function, for effects that only one script needs.
class ActionPrecondition final : public ATutorialPrecondition {
public:
    explicit ActionPrecondition(std::function<void()> action) : _action(std::move(action)) {}

    void Apply() override { _action(); }

private:
    std::function<void()> _action;
};

}  // namespace Diza
