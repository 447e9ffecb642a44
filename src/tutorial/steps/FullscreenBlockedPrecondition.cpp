#include "tutorial/steps/FullscreenBlockedPrecondition.h"
#include "battle/runner/scene/BattleRunnerView.h"
#include "battle/view/board/TapTarget.h"
#include "engine/IClock.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/input/UICamera.h"
#include "engine/ui/UIWidget.h"
#include "foundation/logging/DebugLog.h"
#include "ui/tutorial/TutorialArrow.h"
#include "ui/tutorial/backKey.h"
#include "ui/tutorial/overlay.h"
#include "ui/tutorial/tapViews.h"

namespace Diza {

namespace {

/// How long a list may take to scroll to the button, in seconds.
constexpr double Patience = 2;

}  // namespace

void FullscreenBlockedPrecondition::Apply() {
    _appliedAt = engine::Player::Clock().Time();
    if (const engine::SceneObject* shown = engine::SceneObject::Find(BlockerName)) {
        DebugLog::Warning("There is already a blocker in the SceneGraph");
        _blocker = shown->Get<FullscreenBlockerView>();
    } else {
        _blocker = ShowTutorialView<FullscreenBlockerView>(UiUtils::Templates().FULLSCREEN_BLOCKERVIEW);
        _blocker->Object().SetName(BlockerName);
    }
    _blocker->OnBlockedTap = Guard(this, [this] { OnBlockerViewTapped(); });

    if (_allowedButtonName && !_allowedButtonName->empty()) FindOrFail(*_allowedButtonName);
    if (_allowedTiles) _allowedTileNames = _allowedTiles->Names();
}

void FullscreenBlockedPrecondition::Revert() { RemoveTutorialView(_blocker); }

void FullscreenBlockedPrecondition::OnBlockerViewTapped() {
    const auto self = PtrTo(this);  // the report may end the step
    if (_allowedButtonName) return PassTapToButton();
    _tutorials->HandleTutorialGameAction(_action);
    if (_allowedTiles) PassTapToTile();
}

void FullscreenBlockedPrecondition::PassTapToButton() {
    const std::string& name = *_allowedButtonName;
    const engine::SceneObject* button = name.empty() ? nullptr : engine::SceneObject::Find(name);
    engine::SceneObject& blocker = _blocker->Object();
    blocker.SetActive(false);
    const bool isReachable = button && (button->IsInside(blocker) || CanBeTapped(*button));
    Ref<engine::SceneObject> tapped;
    const Vec2 touch = engine::UICamera::LastTouchPosition();
    for (const Vec2 point : {TutorialArrow::MeantBy(touch), touch}) {
        engine::SceneObject* hit = engine::UICamera::Raycast(point);
        if (!tapped && hit && (name.empty() || (button && hit->IsInside(*button)))) tapped = hit;
    }
    blocker.SetActive(true);

    // When this ends the lesson, the next one may begin at once and cover the button that was tapped.
    _tutorials->HandleTutorialGameAction(_action);
    if (tapped) {
        engine::UICamera::SetCurrentButton(nullptr);
        DebugLog::Info("Fullscreen blocker allowed clicking trough to button {0}", name);
        engine::UICamera::OnAnyClick().Raise(tapped.Get());
        tapped->Send("OnClick");
    } else if (_blocker && !name.empty() && !isReachable && engine::Player::Clock().Time() > _appliedAt + Patience) {
        // The only button that could end the step has left the screen.
        _tutorials->CancelCurrentTutorial();
    } else {
        TutorialArrow::Beckon();
    }
}

void FullscreenBlockedPrecondition::PassTapToTile() {
    if (_blocker && _allowedTileNames.empty())  // nothing else could ever end the step
        return _tutorials->CancelCurrentTutorial();
    const Ref<engine::Camera> camera = engine::Camera::Main();
    if (!camera) return;
    // Nothing else can be meant, so an allowed tile also takes taps on what stands in front of it.
    const auto allowedTileAt = [&](Vec2 point) -> std::optional<BattleLogic::AxialCoord> {
        for (const auto& seen : TapTarget::TilesAt(*camera, point))
            if (std::ranges::count(_allowedTileNames, TutorialLookups::TileAt(seen.X, seen.Y)) > 0) return seen;
        return std::nullopt;
    };
    const Vec2 touch = engine::UICamera::LastTouchPosition();
    auto tile = allowedTileAt(touch);
    if (!tile) tile = allowedTileAt(TutorialArrow::MeantBy(touch));
    if (!tile) return TutorialArrow::Beckon();

    if (BattleRunnerView* battle = TutorialLookups::FindBattle()) battle->SelectObject(tile->X, tile->Y);
    _tutorials->HandleTutorialGameAction(_allowedAction);
}

}  // namespace Diza
