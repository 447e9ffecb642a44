#include "tutorial/steps/hintSteps.h"
#include "engine/layout/LayoutBox.h"
#include "engine/ui/UIPanel.h"
#include "foundation/logging/DebugLog.h"
#include "frame/routines/CoRoutineProvider.h"
#include "tutorial/lookups.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tutorial/FreeRoom.h"
#include "ui/tutorial/TutorialArrow.h"
#include "ui/tutorial/TutorialTextHandler.h"
#include "ui/tutorial/overlay.h"
#include "ui/widgets/TutorialTileIndicatorHandler.h"

namespace Diza {

namespace {

/// In front of the battle's HUD, behind the windows, pages and popups that cover the map or the board.
constexpr int DepthOverScene = 11;

}  // namespace

bool TutorialStepMessage::Show() {
    ShowText();
    if (_textBox && TutorialLookups::FindBattle()) _textBox->Get<engine::UIPanel>()->SetDepth(DepthOverScene);
    if (_textBox) MakeRoom();
    return true;
}

void TutorialStepMessage::ShowText() {
    if (Text.empty()) return;
    const LoadingConstantsSettings& templates = UiUtils::Templates();
    const bool isGrey = Style == BoxStyle::Grey;
    auto& box = ShowTutorialView<TutorialTextHandler>(
        ShowBlockedInteractionIndicator ? (isGrey ? templates.TUTORIAL_GREY_BOX_TEXT_BLOCKING_INDICATOR
                                                  : templates.TUTORIAL_TEXT_BLOCKING_INDICATOR)
                                        : (isGrey ? templates.TUTORIAL_TEXT_GREY : templates.TUTORIAL_TEXT));
    _textBox = box.Object();
    box.SetPosition(Position);
    box.ShowText(LocalizationManager::GetLocalizedString(Text));
    engine::LayoutBox::Refresh(box.Object());
}

void TutorialStepMessage::MakeRoom() {
    constexpr float UntilAtRest = 0.4f;
    const auto settle = [this] {
        FreeRoom room;
        Settle(room);
    };
    settle();
    CoRoutineProvider::Instance().CallAfter(UntilAtRest, Guard(this, settle));
}

void TutorialStepMessage::SettleText(const FreeRoom& room, const std::optional<engine::Rect>& arrow) {
    if (!_textBox) return;
    engine::UIWidget& box = _textBox->Get<TutorialTextHandler>()->Box();
    if (!_home) _home = box.Transform().LocalPosition();
    box.Transform().SetLocalPosition(*_home);
    room.Settle(box, arrow);
}

void TutorialStepMessage::Hide() { UiUtils::Destroy(_textBox.Get()); }

bool TutorialStepArrow::Show() {
    ShowText();
    if (_textBox && Fading) {
        _textBox->AddComponent<TutorialFade>().Init(*_textBox->Get<engine::UIPanel>(),
                                                    {.speed = Fading->speed, .in = Fading->in});
    }
    _isAwaitingTargets = AwaitsTargets && Fading;
    if (!_isAwaitingTargets) return PointAtTargets(0);
    CoRoutineProvider::Instance().CallAfter(Fading->in, Guard(this, [this] {
                                                if (std::exchange(_isAwaitingTargets, false) &&
                                                    !PointAtTargets(Fading->in))
                                                    FinishWithError();
                                            }));
    return true;
}

bool TutorialStepArrow::PointAtTargets(float elapsed) {
    for (const std::string& name : TargetNames()) {
        engine::SceneObject* target = engine::SceneObject::Find(name);
        if (!target && TargetsMayBeMissing) continue;
        if (!target) {
            DebugLog::Warning("TutorialStepArrow: There is no object of name \"{0}\" in the scene", name);
            return false;
        }
        PointAt(*target, elapsed);
        _arrows.back()->AddComponent<TutorialArrow>().Init(*target, name, Fading ? nullptr : _textBox);
    }
    MakeRoom();
    return true;
}

void TutorialStepArrow::Settle(FreeRoom& room) {
    std::optional<engine::Rect> near;
    for (const auto& object : _arrows) {
        auto* arrow = object ? object->Get<TutorialArrow>() : nullptr;
        if (!arrow) continue;
        arrow->TurnTo(room);
        room.Keep(arrow->Place());
        if (arrow->PointsAtUI()) near = arrow->Place();
    }
    SettleText(room, near);
}

void TutorialStepArrow::PointAt(engine::SceneObject& target, float elapsed) {
    auto& follower = ShowTutorialView<UIObjectFollower>(UiUtils::Templates().TUTORIALARROW);
    engine::SceneObject& arrow = follower.Object();
    _targets.emplace_back(target);
    _arrows.emplace_back(arrow);
    arrow.SetParent(&UiUtils::TutorialRootPanel().Object(), engine::Keep::Local);
    arrow.Transform().SetLocalEulerAngles({0, 0, static_cast<float>(_rotation)});
    if (target.Layer() != UiUtils::UiLayer()) {
        arrow.AddComponent<engine::UIPanel>().SetDepth(DepthOverScene);
        if (_textBox) _textBox->Get<engine::UIPanel>()->SetDepth(DepthOverScene);
    }
    follower.Init(&target);
    follower.ForceUpdate();
    if (!Fading) return;

    auto& fade = arrow.AddComponent<TutorialFade>();
    fade.Init(*arrow.Child("Arrow/Sprite")->Get<engine::UIRect>(), *Fading, elapsed);
    fade.IsHalted = [&arrow] { return arrow.Get<TutorialArrow>()->IsBehindPopup(); };
    fade.OnFinished = Guard(this, [this] { Finish(); });
}

bool TutorialStepArrow::HasLostItsObject() const {
    return !_arrows.empty() && std::ranges::none_of(_arrows, [](const Ref<engine::SceneObject>& object) {
        const auto* arrow = object ? object->Get<TutorialArrow>() : nullptr;
        return arrow && arrow->HasTarget();
    });
}

void TutorialStepArrow::Hide() {
    _isAwaitingTargets = false;
    for (const auto& arrow : _arrows) UiUtils::Destroy(arrow.Get());
    TutorialStepMessage::Hide();
}

bool TutorialStepTileIndicator::Show() {
    engine::SceneObject* tile = engine::SceneObject::Find(_attachableName);
    if (!tile) return true;
    auto& indicator = ShowTutorialView<TutorialTileIndicatorHandler>(UiUtils::Templates().TUTORIAL_TILE_INDICATOR);
    _indicator = indicator.Object();
    indicator.Follower->Init(tile);
    indicator.Follower->ForceUpdate();
    if (_type != TileIndicatorType::Highground && _type != TileIndicatorType::Forest) return true;

    TutorialTileIndicatorTypeHandler& texts =
        *(_type == TileIndicatorType::Forest ? indicator.Forest : indicator.Highground);
    texts.Object().SetActive(true);
    texts.Title->SetText(Localized(Format("Tutorial_Terrain_{0}_Title", {_type})));
    texts.Description->SetText(Localized(Format("Tutorial_Terrain_{0}_Description", {_type})));
    return true;
}

void TutorialStepTileIndicator::Hide() { UiUtils::Destroy(_indicator.Get()); }

}  // namespace Diza
