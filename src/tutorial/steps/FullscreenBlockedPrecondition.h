#pragma once
#include "frame/tutorial/ITutorialService.h"
#include "tutorial/steps/preconditions.h"

namespace Diza {

class FullscreenBlockerView;

/// Covers the screen and reports all taps to the tutorial. Only taps on one button or on certain tiles are passed on.
class FullscreenBlockedPrecondition final : public ATutorialPrecondition {
public:
    static constexpr const char* BlockerName = "FullscreenBlockerView";

    /// An empty name allows taps on any object.
    FullscreenBlockedPrecondition(Ref<ITutorialService> tutorials, TutorialGameAction action,
                                  std::optional<std::string> allowedButtonName)
        : _tutorials(tutorials), _action(action), _allowedButtonName(std::move(allowedButtonName)) {}
    /// A tap on one of the tiles selects it, and is also reported as `allowedAction`.
    FullscreenBlockedPrecondition(Ref<ITutorialService> tutorials, TutorialTiles allowedTiles,
                                  TutorialGameAction allowedAction)
        : _tutorials(tutorials), _allowedTiles(std::move(allowedTiles)), _allowedAction(allowedAction) {}

    void Apply() override;
    void Revert() override;

private:
    void OnBlockerViewTapped();
    void PassTapToButton();
    void PassTapToTile();

    Ref<ITutorialService> _tutorials;
    TutorialGameAction _action = TutorialGameAction::Any;
    std::optional<std::string> _allowedButtonName;
    std::optional<TutorialTiles> _allowedTiles;
    std::vector<std::string> _allowedTileNames;
    TutorialGameAction _allowedAction = TutorialGameAction::Any;
    Ref<FullscreenBlockerView> _blocker;
    double _appliedAt = 0;  // in game time
};

}  // namespace Diza
