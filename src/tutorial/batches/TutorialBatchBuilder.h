#pragma once
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/batches/TutorialScript.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

class TutorialStepMessage;

/// Says more about the step that a script has just added. Preconditions are applied in the order in which they are
/// said.
class TutorialStepBuilder {
public:
    using Self = TutorialStepBuilder&;

    TutorialStepBuilder(TutorialBatchBuilder& batch, Ptr<ATutorialStep> step) : _batch(batch), _step(std::move(step)) {}

    /// The server is told when the step is done, and the batch resumes behind it.
    Self Saved();
    Self With(Ptr<ITutorialPrecondition> precondition);
    /// The player may have gone elsewhere: without this object the batch is cancelled, and starts another time. To be
    /// said first.
    Self Needs(const std::string& object);
    Self Until(Ptr<AStepCompleteCriteria> criteria);

    // The text box of a message or an arrow
    Self Text(const std::string& key, MessageBoxPosition position = MessageBoxPosition::Top);
    Self Grey();
    /// Tells the player to tap.
    Self Indicator();

    // What ends the step, with the screen left free
    Self Until(TutorialGameAction action, std::string id = {});
    Self UntilButton(const std::string& name);
    Self UntilTileSelected(TutorialTiles tiles);

    // What ends the step, with the screen blocked
    Self AnyTapSkips();
    /// A tap on the button also reaches it. With the empty name, every tap reaches what lies under it.
    Self AnyTapSkipsOrPresses(const std::string& button);
    Self AnyTapSkipsOrSelects(TutorialTiles tiles);
    Self ForceButton(const std::string& name);
    /// The arrows point at these tiles.
    Self ForceTiles(TutorialTiles tiles);

    /// Taps are reported as this action, and reach only the button.
    Self Blocked(TutorialGameAction action, std::optional<std::string> allowedButton = std::nullopt);
    Self Funnel(std::optional<FunnelStep> onStart, std::optional<FunnelStep> onFinish);
    Self Focus(const std::string& place, TutorialZoom zoom);

    // Of an arrow; seconds, and alpha per second
    Self OnTiles(TutorialTiles tiles);
    /// Fades in, fades out and ends the step.
    Self AutoVanish(float vanishTime, float delayFadeInTime, float fadeSpeed);
    /// After AutoVanish, for a step that opens the screen of its target.
    Self AwaitsTarget();
    /// Without its target the step shows only its text.
    Self TargetMayBeMissing();
    /// The arrow fades out, the text fades in, and the step goes on.
    Self DelayedText(float vanishTime, float textAppearTime, float fadeSpeed);

    /// Of a dialogue: runs at the tap that ends it.
    Self OnLastTap(std::function<void()> action);

private:
    template <class T>
    T& StepAs() const;

    TutorialBatchBuilder& _batch;
    Ptr<ATutorialStep> _step;
};

/// What a script writes its batch with. Unless it says otherwise, any change of module cancels the batch.
class TutorialBatchBuilder {
public:
    using Step = TutorialStepBuilder;

    explicit TutorialBatchBuilder(const std::string& batchId);

    const Ptr<TutorialBatch>& Batch() const { return _batch; }
    const std::vector<TutorialReference>& References() const { return _references; }
    /// Logs an error for each text box or arrow that nothing would ever end.
    void ReportEndlessHints() const;
    /// Gives the name back. An empty one is not noted.
    const std::string& Note(TutorialReference::Kind kind, const std::string& name);

    /// "Forge_Opened_step1", then "…2".
    std::string NextId();
    /// "tutorial_forge_opened_dialog1"
    std::string Key(std::string_view suffix) const;

    // The whole batch
    void With(Ptr<ITutorialPrecondition> precondition) { _batch->AddPrecondition(std::move(precondition)); }
    /// Until its screen is built anew.
    void Hide(const std::string& object);
    /// Whoever has reported the entry point waits for the end of the batch.
    void Blocking() { _batch->IsBlocking = true; }
    void NotRetryable() { _batch->Retryable = false; }
    void NeverCancel() { _batch->ClearCancelCriteria(); }
    void CancelOn(TutorialGameAction action, std::string id = {});
    void CancelOnExitFromState(State state, bool allowSubstates = false);
    void CancelOnSettingsOrShop();

    // Steps, in order
    Step Add(Ptr<ATutorialStep> step);
    Step Dialogue(std::string id, std::vector<TutorialCharacter> lines);
    Step Message(std::string id, const std::string& key, MessageBoxPosition position = MessageBoxPosition::Top);
    /// A message that blocks the screen, asks for a tap, and is a save point.
    Step Notice(std::string id, const std::string& key, MessageBoxPosition position = MessageBoxPosition::Top);
    /// At 0 degrees it points down, at 90 to the right. The target is any object, of the UI or of the scene.
    Step Arrow(std::string id, int rotation, const std::string& target = {});
    Step Wait(std::string id, float seconds);
    Step WaitFor(std::string id, TutorialGameAction action, std::string actionId = {});
    Step WaitForUnitWithAbility(std::string id, std::string ability, std::optional<int> playerIndex = std::nullopt);
    Step Cinematic(std::string id, const std::string& cinematicId, const std::string& regimentId = {});
    Step TerrainPopup(std::string id, TutorialType type);
    Step ImageDialog(std::string id, const std::string& sprite, const std::string& title,
                     std::vector<std::string> content);

    /// A global step: marks the tile until a unit moves there.
    void TileIndicator(std::string id, int x, int y, TileIndicatorType type);

private:
    Ptr<TutorialBatch> _batch;
    std::vector<TutorialReference> _references;
    int _stepIndex = 0;
};

}  // namespace Diza
