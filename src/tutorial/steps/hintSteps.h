#pragma once
#include "engine/drawing/UIGeometry.h"
#include "engine/scene/SceneObject.h"
#include "tutorial/steps/ATutorialStep.h"
#include "tutorial/steps/tutorialStepData.h"
#include "ui/tutorial/TutorialFade.h"

namespace Diza {

class FreeRoom;

/// Shows a text box.
class TutorialStepMessage : public ATutorialStep {
public:
    using ATutorialStep::ATutorialStep;

    std::string Text;  // a text key; if empty, there is no box
    MessageBoxPosition Position = MessageBoxPosition::Top;
    BoxStyle Style = BoxStyle::Default;
    bool ShowBlockedInteractionIndicator = false;

protected:
    bool Show() override;
    void Hide() override;
    void ShowText();
    /// Moves the text box off what the player should see, now and once the screen has come to rest.
    void MakeRoom();
    virtual void Settle(FreeRoom& room) { SettleText(room); }
    void SettleText(const FreeRoom& room, const std::optional<engine::Rect>& arrow = std::nullopt);

    Ref<engine::SceneObject> _textBox;
    std::optional<Vec3> _home;  // of the text box
};

/// Shows an arrow at each target, with or without a text box.
class TutorialStepArrow final : public TutorialStepMessage {
public:
    TutorialStepArrow(std::string id, int rotation) : TutorialStepMessage(std::move(id)), _rotation(rotation) {}

    /// Returns the targets while the step is shown.
    const std::vector<Ref<engine::SceneObject>>& Targets() const { return _targets; }
    bool HasLostItsObject() const override;

    std::function<std::vector<std::string>()> TargetNames;  // called when the step looks for its targets
    std::optional<TutorialFade::Times> Fading;              // the text stays until the end
    /// Set this if the step itself opens the screen of its targets, which takes a few frames. It then looks for them
    /// only when the arrow should appear.
    bool AwaitsTargets = false;
    bool TargetsMayBeMissing = false;

private:
    bool Show() override;
    void Hide() override;
    void Settle(FreeRoom& room) override;
    bool PointAtTargets(float elapsed);
    void PointAt(engine::SceneObject& target, float elapsed);

    int _rotation;  // in degrees
    bool _isAwaitingTargets = false;
    std::vector<Ref<engine::SceneObject>> _targets;
    std::vector<Ref<engine::SceneObject>> _arrows;
};

/// Marks a tile and explains its ground. If the tile is missing, the step shows nothing, but still waits for its end.
class TutorialStepTileIndicator final : public ATutorialStep {
public:
    TutorialStepTileIndicator(std::string id, std::string attachableName, TileIndicatorType type)
        : ATutorialStep(std::move(id)), _attachableName(std::move(attachableName)), _type(type) {}

private:
    bool Show() override;
    void Hide() override;

    std::string _attachableName;
    TileIndicatorType _type;
    Ref<engine::SceneObject> _indicator;
};

}  // namespace Diza
