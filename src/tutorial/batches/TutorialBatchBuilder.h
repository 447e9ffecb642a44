#pragma once
#include "engine/container/Container.h"
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/batches/TutorialScript.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

class TutorialStepMessage;

/// Configures the step that a script has just added. Preconditions are applied in the order in which they are added.
class TutorialStepBuilder {
public:
    using Self = TutorialStepBuilder&;

    TutorialStepBuilder(TutorialBatchBuilder& batch, Ptr<ATutorialStep> step) : _batch(batch), _step(std::move(step)) {}

    /// Makes the step a save point: the server is notified when it is done, and the batch later resumes after it.
    Self Saved();
    Self With(Ptr<ITutorialPrecondition> precondition);
    /// Cancels the batch if the condition doesn't hold. The batch can then start another time. Must be called first.
    Self Needs(std::function<bool()> condition);
    /// The same if this object doesn't exist, for example because the player has opened another screen, or if it is a
    /// grey button.
    Self Needs(const std::string& object);
    Self Until(Ptr<AStepCompleteCriteria> criteria);

    // The text box of a message or an arrow
    Self Text(const std::string& key, MessageBoxPosition position = MessageBoxPosition::Top);
    Self Grey();
    /// Shows an indicator that asks the player to tap.
    Self Indicator();

    // Conditions that end the step, without blocking the screen
    Self Until(TutorialGameAction action, std::string id = {});
    Self UntilButton(const std::string& name);

    // Conditions that end the step, while the screen is blocked
    Self AnyTapSkips();
    /// A tap on the button also presses it. If the name is empty, a tap presses whatever is below it.
    Self AnyTapSkipsOrPresses(const std::string& button);
    Self ForceButton(const std::string& name);
    /// The arrows of the step point to these tiles.
    Self ForceTiles(TutorialTiles tiles);

    /// Reports all taps as this action, and passes on only those on the button.
    Self Blocked(TutorialGameAction action, std::optional<std::string> allowedButton = std::nullopt);
    Self Funnel(std::optional<FunnelStep> onStart, std::optional<FunnelStep> onFinish);
    Self Focus(const std::string& place, TutorialZoom zoom);

    // Only for arrows. Times are in seconds, speeds in alpha per second.
    Self OnTiles(TutorialTiles tiles);
    /// Fades the arrow and its text in, the arrow out again, and ends the step.
    Self AutoVanish(float vanishTime, float delayFadeInTime, float fadeSpeed);
    /// Must be called after AutoVanish, for a step that opens the screen of its target.
    Self AwaitsTarget();
    /// If the target is missing, the step shows only its text.
    Self TargetMayBeMissing();

    /// Only for dialogues. The action is called at the tap that ends the dialogue.
    Self OnLastTap(std::function<void()> action);

private:
    template <class T>
    T& StepAs() const;

    TutorialBatchBuilder& _batch;
    Ptr<ATutorialStep> _step;
};

/// Creates a batch from a script. Unless the script changes this, any change of module cancels the batch.
class TutorialBatchBuilder {
public:
    using Step = TutorialStepBuilder;

    /// The service may be null if the batch is never started. The container is that of the meta game, which no batch
    /// outlives.
    TutorialBatchBuilder(const std::string& batchId, Ref<ITutorialService> tutorials, engine::Container& game);

    /// For steps that talk to the service.
    const Ref<ITutorialService>& Tutorials() const { return _tutorials; }
    /// Makes a step or a precondition that needs services. The game adds them behind these arguments.
    template <class T, class... Args>
    Ptr<T> Create(Args&&... args) const {
        return _game.Create<T>(std::forward<Args>(args)...);
    }
    const Ptr<TutorialBatch>& Batch() const { return _batch; }
    const std::vector<TutorialReference>& References() const { return _references; }
    /// Logs an error for each text box or arrow without a condition that ends it.
    void ReportEndlessHints() const;
    /// Adds a name to the references, unless it is empty, and returns it.
    const std::string& Note(TutorialReference::Kind kind, const std::string& name);

    /// Returns ids such as "Forge_Opened_step1", "Forge_Opened_step2" and so on.
    std::string NextId();
    /// Returns a text key such as "tutorial_forge_opened_dialog1".
    std::string Key(std::string_view suffix) const;

    // Settings for the whole batch
    void With(Ptr<ITutorialPrecondition> precondition) { _batch->AddPrecondition(std::move(precondition)); }
    /// Hides the object until its screen is created again.
    void Hide(const std::string& object);
    /// Makes the sender of the entry point wait until the batch has ended.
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
    /// Adds a save point with a message that blocks the screen and asks for a tap.
    Step Notice(std::string id, const std::string& key, MessageBoxPosition position = MessageBoxPosition::Top);
    /// An arrow with a rotation of 0 degrees points down, one with 90 degrees to the right. The target can be any
    /// object of the UI or of the scene.
    Step Arrow(std::string id, int rotation, const std::string& target = {});
    /// The player can't open or close anything meanwhile, since the next step may need the screen as it is.
    Step Wait(std::string id, float seconds);
    Step WaitFor(std::string id, TutorialGameAction action, std::string actionId = {});
    Step WaitUntil(std::string id, std::function<bool()> condition);
    Step Cinematic(std::string id, const std::string& cinematicId, const std::string& regimentId = {});
    Step TerrainPopup(std::string id, TutorialType type);
    Step ImageDialog(std::string id, const std::string& sprite, const std::string& title,
                     std::vector<std::string> content);

    /// Adds a global step that marks the tile until a unit moves there.
    void TileIndicator(std::string id, int x, int y, TileIndicatorType type);

private:
    Ref<ITutorialService> _tutorials;
    engine::Container& _game;
    Ptr<TutorialBatch> _batch;
    std::vector<TutorialReference> _references;
    int _stepIndex = 0;
};

}  // namespace Diza
