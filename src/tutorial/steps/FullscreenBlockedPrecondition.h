#pragma once
#include "tutorial/ITutorialService.h"
#include "tutorial/steps/preconditions.h"

namespace Diza {

class FullscreenBlockerView;

/// Covers the screen, reports every tap to the tutorial, and lets through those on one button or on some tiles.
class FullscreenBlockedPrecondition final : public ATutorialPrecondition {
public:
    static constexpr const char* BlockerName = "FullscreenBlockerView";

    /// The empty name allows whatever lies under the finger.
    FullscreenBlockedPrecondition(TutorialGameAction action, std::optional<std::string> allowedButtonName)
        : _action(action), _allowedButtonName(std::move(allowedButtonName)) {}
    /// A tap on one of the tiles selects it, and is reported a second time as `allowedAction`.
    FullscreenBlockedPrecondition(TutorialTiles allowedTiles, TutorialGameAction allowedAction)
        : _allowedTiles(std::move(allowedTiles)), _allowedAction(allowedAction) {}

    void Apply() override;
    void Revert() override;

private:
    void OnBlockerViewTapped();
    void PassTapToButton();
    void PassTapToTile();

    TutorialGameAction _action = TutorialGameAction::Any;
    std::optional<std::string> _allowedButtonName;
    std::optional<TutorialTiles> _allowedTiles;
    std::vector<std::string> _allowedTileNames;
    TutorialGameAction _allowedAction = TutorialGameAction::Any;
    Ref<FullscreenBlockerView> _blocker;
    double _appliedAt = 0;  // game time
};

}  // namespace Diza
