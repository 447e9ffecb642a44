#include "tutorial/batches/TutorialBatchBuilder.h"
#include "base/text.h"
#include "engine/ui/UIButton.h"
#include "foundation/logging/DebugLog.h"
#include "tutorial/FunnelStepPrecondition.h"
#include "tutorial/steps/FullscreenBlockedPrecondition.h"
#include "tutorial/steps/TutorialStepCharacter.h"
#include "tutorial/steps/criteria.h"
#include "tutorial/steps/hintSteps.h"
#include "tutorial/steps/popupSteps.h"
#include "tutorial/steps/preconditions.h"

namespace Diza {

namespace {

using Named = TutorialReference::Kind;
using Action = TutorialGameAction;

}  // namespace

template <class T>
T& TutorialStepBuilder::StepAs() const {
    const Ptr<T> step = _step.As<T>();
    if (!step) throw GameError("the tutorial step " + _step->Id() + " is of another kind");
    return *step;
}

TutorialStepBuilder& TutorialStepBuilder::Saved() {
    _step->SetSavePoint(true);
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::With(Ptr<ITutorialPrecondition> precondition) {
    _step->AddPrecondition(std::move(precondition));
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::Needs(std::function<bool()> condition) {
    return With(Make<ActionPrecondition>([condition = std::move(condition), tutorials = _batch.Tutorials()] {
        if (!condition()) tutorials->CancelCurrentTutorial();
    }));
}

TutorialStepBuilder& TutorialStepBuilder::Needs(const std::string& object) {
    return Needs([object] {
        const auto* found = engine::SceneObject::Find(object);
        const auto* button = found ? found->Get<engine::UIButton>() : nullptr;
        return found && (!button || button->IsClickable());
    });
}

TutorialStepBuilder& TutorialStepBuilder::Until(Ptr<AStepCompleteCriteria> criteria) {
    _step->AddCriteria(criteria);
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::Text(const std::string& key, MessageBoxPosition position) {
    auto& message = StepAs<TutorialStepMessage>();
    message.Text = _batch.Note(Named::Text, key);
    message.Position = position;
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::Grey() {
    StepAs<TutorialStepMessage>().Style = BoxStyle::Grey;
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::Indicator() {
    StepAs<TutorialStepMessage>().ShowBlockedInteractionIndicator = true;
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::Until(Action action, std::string id) {
    return Until(Make<GameActionCriteria>(action, std::move(id)));
}

TutorialStepBuilder& TutorialStepBuilder::UntilButton(const std::string& name) {
    return Until(Make<UIButtonClickedCriteria>(_batch.Note(Named::Object, name)));
}

TutorialStepBuilder& TutorialStepBuilder::Blocked(Action action, std::optional<std::string> allowedButton) {
    if (allowedButton) _batch.Note(Named::Object, *allowedButton);
    return With(Make<FullscreenBlockedPrecondition>(_batch.Tutorials(), action, std::move(allowedButton)));
}

TutorialStepBuilder& TutorialStepBuilder::AnyTapSkips() { return Blocked(Action::Any).Until(Action::Any); }

TutorialStepBuilder& TutorialStepBuilder::AnyTapSkipsOrPresses(const std::string& button) {
    return Blocked(Action::Any, button).Until(Action::Any);
}

TutorialStepBuilder& TutorialStepBuilder::ForceButton(const std::string& name) {
    return Blocked(Action::Any, name).UntilButton(name);
}

TutorialStepBuilder& TutorialStepBuilder::ForceTiles(TutorialTiles tiles) {
    return OnTiles(tiles)
        .With(Make<FullscreenBlockedPrecondition>(_batch.Tutorials(), tiles, Action::Custom))
        .Until(Action::Custom);
}

TutorialStepBuilder& TutorialStepBuilder::Funnel(std::optional<FunnelStep> onStart,
                                                 std::optional<FunnelStep> onFinish) {
    return With(Make<FunnelStepPrecondition>(std::move(onStart), std::move(onFinish)));
}

TutorialStepBuilder& TutorialStepBuilder::Focus(const std::string& place, TutorialZoom zoom) {
    return With(_batch.Create<FocusWorldMapOnObjectPrecondition>(_batch.Note(Named::Place, place), zoom));
}

TutorialStepBuilder& TutorialStepBuilder::OnTiles(TutorialTiles tiles) {
    StepAs<TutorialStepArrow>().TargetNames = [tiles = std::move(tiles)] { return tiles.Names(); };
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::AutoVanish(float vanishTime, float delayFadeInTime, float fadeSpeed) {
    StepAs<TutorialStepArrow>().Fading = {
        .speed = fadeSpeed, .in = delayFadeInTime, .out = vanishTime - 1 / fadeSpeed, .finish = vanishTime};
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::AwaitsTarget() {
    StepAs<TutorialStepArrow>().AwaitsTargets = true;
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::TargetMayBeMissing() {
    StepAs<TutorialStepArrow>().TargetsMayBeMissing = true;
    return *this;
}

TutorialStepBuilder& TutorialStepBuilder::OnLastTap(std::function<void()> action) {
    StepAs<TutorialStepCharacter>().OnFullscreenClicked = std::move(action);
    return *this;
}

TutorialBatchBuilder::TutorialBatchBuilder(const std::string& batchId, Ref<ITutorialService> tutorials,
                                           engine::Container& game)
    : _tutorials(tutorials), _game(game), _batch(Make<TutorialBatch>(batchId)) {
    CancelOn(Action::ChangedModule);
}

const std::string& TutorialBatchBuilder::Note(Named kind, const std::string& name) {
    if (!name.empty()) _references.push_back({kind, name});
    return name;
}

void TutorialBatchBuilder::ReportEndlessHints() const {
    for (const auto& step : _batch->Steps()) {
        const auto arrow = step.As<TutorialStepArrow>();
        const bool vanishes = arrow && arrow->Fading && arrow->Fading->finish;
        if (step.As<TutorialStepMessage>() && !step->HasCriteria() && !vanishes)
            DebugLog::Error("[TutorialCriteriaNotSet] {0} has no valid criteria set and will not disappear",
                            step->Id());
    }
}

std::string TutorialBatchBuilder::NextId() { return Format("{0}_step{1}", {_batch->Id(), ++_stepIndex}); }

std::string TutorialBatchBuilder::Key(std::string_view suffix) const {
    return ToLower("tutorial_" + _batch->Id() + "_" + std::string(suffix));
}

void TutorialBatchBuilder::Hide(const std::string& object) {
    With(Make<ToogleVisibilityPrecondition>(Note(Named::Object, object), false, false));
}

void TutorialBatchBuilder::CancelOn(Action action, std::string id) {
    _batch->AddCancelCriteria(Make<GameActionCriteria>(action, std::move(id)));
}

void TutorialBatchBuilder::CancelOnExitFromState(State state, bool allowSubstates) {
    _batch->AddCancelCriteria(Make<UIStateCriteria>(state, allowSubstates, true));
}

void TutorialBatchBuilder::CancelOnSettingsOrShop() {
    CancelOn(Action::ChangedWorldMapState, "Settings");
    CancelOn(Action::ChangedWorldMapState, "Shop");
}

TutorialStepBuilder TutorialBatchBuilder::Add(Ptr<ATutorialStep> step) {
    _batch->Add(step);
    return {*this, std::move(step)};
}

TutorialStepBuilder TutorialBatchBuilder::Dialogue(std::string id, std::vector<TutorialCharacter> lines) {
    for (const TutorialCharacter& line : lines) {
        Note(Named::Text, line.SpeechText);
        if (line.Type == TutorialCharacterType::Empty) continue;
        Note(Named::Picture, std::string(NameOf(line.Type)));
        Note(Named::Text, SpeakerNameKey(line.Type));
    }
    return Add(Make<TutorialStepCharacter>(std::move(id), std::move(lines)));
}

TutorialStepBuilder TutorialBatchBuilder::Message(std::string id, const std::string& key, MessageBoxPosition position) {
    return Add(Make<TutorialStepMessage>(std::move(id))).Text(key, position);
}

TutorialStepBuilder TutorialBatchBuilder::Notice(std::string id, const std::string& key, MessageBoxPosition position) {
    return Message(std::move(id), key, position).AnyTapSkips().Indicator().Saved();
}

TutorialStepBuilder TutorialBatchBuilder::Arrow(std::string id, int rotation, const std::string& target) {
    const auto step = Make<TutorialStepArrow>(std::move(id), rotation);
    step->TargetNames = [target] { return std::vector{target}; };
    Note(Named::Object, target);
    return Add(step);
}

TutorialStepBuilder TutorialBatchBuilder::Wait(std::string id, float seconds) {
    return Add(Make<TutorialStepPause>(std::move(id))).Until(Make<WaitTimeCriteria>(seconds)).Blocked(Action::Any);
}

TutorialStepBuilder TutorialBatchBuilder::WaitFor(std::string id, Action action, std::string actionId) {
    return Add(Make<TutorialStepWait>(std::move(id))).Until(action, std::move(actionId));
}

TutorialStepBuilder TutorialBatchBuilder::WaitUntil(std::string id, std::function<bool()> condition) {
    return Add(Make<TutorialStepWait>(std::move(id))).Until(Make<ConditionCriteria>(std::move(condition)));
}

TutorialStepBuilder TutorialBatchBuilder::Cinematic(std::string id, const std::string& cinematicId,
                                                    const std::string& regimentId) {
    return Add(Create<TutorialStepCinematic>(std::move(id), Note(Named::Movie, cinematicId),
                                             Note(Named::Regiment, regimentId)));
}

TutorialStepBuilder TutorialBatchBuilder::TerrainPopup(std::string id, TutorialType type) {
    const auto step = Make<TutorialStepTerrainPopup>(std::move(id), type);
    Note(Named::Picture, step->Sprite);
    for (const std::string& key : {step->Title, step->Description, step->PopupTitle}) Note(Named::Text, key);
    return Add(step);
}

TutorialStepBuilder TutorialBatchBuilder::ImageDialog(std::string id, const std::string& sprite,
                                                      const std::string& title, std::vector<std::string> content) {
    for (const std::string& key : content) Note(Named::Text, key);
    return Add(Make<TutorialStepImageDialog>(std::move(id), Note(Named::Picture, sprite), Note(Named::Text, title),
                                             std::move(content)));
}

void TutorialBatchBuilder::TileIndicator(std::string id, int x, int y, TileIndicatorType type) {
    const auto step = Make<TutorialStepTileIndicator>(std::move(id), TutorialLookups::TileAt(x, y), type);
    step->AddCriteria(Make<GameActionCriteria>(Action::ConfirmMovement, Format("{0}_{1}", {x, y})));
    _batch->AddGlobal(step);
}

}  // namespace Diza
