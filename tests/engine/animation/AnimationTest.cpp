/*
 * Checks animation from single clips up to whole units. ClipTest plays clips built in code,
 * AnimatorTest runs a controller written to a content folder, and PlainTest covers units whose
 * animators have no controller of their own and fall back on plain movement. In all three a Hearer
 * receives the animation events and records them. A test steps frames of a chosen length and
 * compares the record, the pose or the state with what should have come by then. Notices collect
 * what the engine complained about.
 */
#include "engine/animation/Animation.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlay.h"
#include "engine/content/Assets.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UIWidget.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Records the animation events that it receives.
class Hearer : public Component {
public:
    // Used only by the handlers that end an animation; the clip tests leave it empty and raise
    // none of those.
    Ref<Animator> animator;

    // Events find these handlers by the names listed in ACTIONS. The signature decides what is
    // passed on: nothing, the text, the number, the object or the whole event.
    void OnHit() { Note("hit"); }
    void OnShout(const std::string& text) { Note("shout " + text); }
    void OnCount(int number) { Note("count " + std::to_string(number)); }
    void OnEffect(SceneObject* effect) { Note("effect " + (effect ? effect->Name() : "none")); }
    void OnWhole(const AnimationEvent& event) {
        Note("whole " + event.text + std::to_string(static_cast<int>(event.number)));
    }

    void OnHitEvent() { Note("hit"); }
    void OnInteractAnimationEndEvent() { End("Interact"); }
    // Resets no flag, because this event comes in the course of a hit or a death, whose own end
    // follows.
    void OnBlockAnimationEndEvent() { Note("block end"); }
    // Hit and death share this event. With both flags set, death counts and the hit flag stays.
    void OnHitAnimationEndEvent() { End(animator->Bool("Die") ? "Die" : "Hit"); }

    FIELDS(animator)
    ACTIONS(OnHit, OnShout, OnCount, OnEffect, OnWhole, OnHitEvent, OnInteractAnimationEndEvent,
            OnBlockAnimationEndEvent, OnHitAnimationEndEvent)

    std::function<void()> onNote;

private:
    void End(const char* parameter) {
        // Has to come before the note, so that an action run by the note can set the flag anew
        // without it being cleared again. A flag that stays set plays its animation once more.
        animator->SetBool(parameter, false);
        Note(std::string(parameter) + " end");
    }
    void Note(const std::string& what) {
        SteppedEngine::Record(what);
        // Works on a copy, since the action may destroy this object or replace the function while
        // it runs.
        if (const auto action = onNote) action();
    }
};

/// Reverses the speed of its state, and records when it is entered and left.
class Wandering : public StateBehaviour {
public:
    void OnEnter(Animator& animator, const AnimatorStateInfo&, int) override {
        SteppedEngine::Record("enter");
        // The Wander state takes its speed from this parameter, so the field, 0.5 in the
        // controller below, decides how fast that state runs.
        animator.SetFloat("Pace", pace);
    }
    void OnLeave(Animator&, const AnimatorStateInfo&, int) override { SteppedEngine::Record("leave"); }

    float pace = 1;
    FIELDS(pace)
};

/// Plays "Trap" whenever its state is left.
class Trapping : public StateBehaviour {
public:
    // Starts another state in the middle of a change of states.
    void OnLeave(Animator& animator, const AnimatorStateInfo&, int) override { animator.Play("Trap"); }
    FIELDS()
};

AnimationEvent At(float time, std::string action) { return {time, std::move(action)}; }

struct ClipTest : testing::Test {
    // Declared first, because the members below are made in its scene; it is therefore also
    // destroyed last.
    SteppedEngine engine;
    Hearer& hearer = engine.Add<Hearer>("Moved");
    Animation& animation = hearer.Object().AddComponent<Animation>();

    /// Adds a clip that moves x from 0 to the clip's length.
    void AddClip(std::string_view name, float length, bool loops, std::vector<AnimationEvent> events) {
        const auto& clip = clips.emplace_back(Make<AnimationClip>());
        // The empty path means the animated object itself. As x grows by one a second, X() tells
        // the clip's time: 0.05 means that it is 0.05 seconds in.
        clip->Set(length, loops, {{"", "Transform.localPosition.x", Curve::Linear(0, 0, length, length)}},
                  std::move(events));
        animation.AddClip(clip, name);
    }
    float X() const { return animation.Transform().LocalPosition().x; }

    std::vector<Ptr<AnimationClip>> clips;
};

}  // namespace

// Clips

TEST_F(ClipTest, EachEventIsRaisedOnceHoweverLongTheFrameIs) {
    // Listed out of order on purpose: the record must follow their times.
    AddClip("Attack", 1, false,
            {At(1, "OnHit"), {0.5f, "OnShout", "b"}, {0.2f, "OnShout", "a"}, {0, "OnShout", "start"}});
    std::vector<float> places;
    // Notes the pose at the moment of the event, before the frame is over.
    hearer.onNote = [&] { places.push_back(X()); };
    // With frames of 0.3 seconds none ends at 0.5, so the pose must be set to that time just for
    // the event.
    for (const double frame : {0.3, 0.1, 0.05, 1.0 / 30}) {
        places.clear();
        EXPECT_TRUE(animation.Play("Attack"));
        // The limit only guards against a clip that fails to end; the shortest frame needs about
        // thirty rounds.
        for (int i = 0; animation.IsPlaying() && i < 100; ++i) engine.Step(1, frame);
        EXPECT_EQ(engine.Recorded(), "shout start, shout a, shout b, hit") << frame;
        ASSERT_EQ(places.size(), 4u);
        EXPECT_NEAR(places[2], 0.5, 1e-3) << "shown as it is at that moment";
        EXPECT_FLOAT_EQ(X(), 1);
    }
}

TEST_F(ClipTest, LoopsRaiseAnewAndJumpsRaiseNothing) {
    AddClip("Idle", 0.1f, true, {At(0.05f, "OnHit"), {0.1f, "OnShout", "end"}});
    animation.Play("Idle");
    // Two and a half loops in one frame: hits at 0.05, 0.15 and 0.25, ends at 0.1 and 0.2.
    engine.Step(1, 0.25);
    EXPECT_EQ(engine.Recorded(), "hit, shout end, hit, shout end, hit");
    AnimationState& state = *animation.State("Idle");
    // Jumps from 0.05 to 0.09. The frame of 0.005 leads to 0.095 and raises nothing; the next one,
    // of 0.01, crosses the end at 0.1.
    state.SetNormalizedTime(0.9f);
    engine.Step(1, 0.005);
    EXPECT_EQ(engine.Recorded(), "");
    engine.Step(1, 0.01);
    EXPECT_EQ(engine.Recorded(), "shout end");

    state.speed = 0;
    state.SetNormalizedTime(0.5f);
    // Playing a clip that already runs doesn't rewind it. At speed 0 it stays at 0.05, and the
    // event at that very time isn't raised frame after frame.
    animation.Play("Idle");
    engine.Step(5);
    EXPECT_NEAR(X(), 0.05, 1e-4) << "one frozen moment";
    EXPECT_EQ(engine.Recorded(), "");
}

TEST_F(ClipTest, AnEventGetsItsReceiverWhatThatWants) {
    SceneObject& effect = SceneObject::Make("Sparks");
    // After time and action come the text, the number and the object, of which a handler gets what
    // its signature asks for.
    AddClip("Attack", 0.1f, false,
            {{0, "OnShout", "text"},
             {0, "OnCount", "", 3},
             {0, "OnEffect", "", 0, effect},
             {0, "OnWhole", "all", 7},
             At(0.05f, "Nobody")});
    // The receiver called for at 0.05 is missing in all three rounds, yet only one notice may come
    // of it.
    for (int i = 0; i < 3; ++i) {
        animation.Play("Attack");
        engine.Step(5);
    }
    EXPECT_TRUE(engine.Recorded().starts_with("shout text, count 3, effect Sparks, whole all7, shout text"));
    EXPECT_EQ(engine.Notices().size(), 1u) << "a missing receiver is told once";
}

TEST_F(ClipTest, ClipsWaitFadeAndEndEachOther) {
    AddClip("First", 0.5f, false, {At(0.5f, "OnHit")});
    AddClip("Second", 0.5f, false, {{0.5f, "OnShout", "second"}});
    animation.Play("First");
    animation.PlayQueued("Second");
    // The first clip uses up 0.5 of the 0.6 seconds, and the queued one gets the remaining 0.1.
    engine.Step(6, 0.1);
    EXPECT_TRUE(animation.IsPlaying("Second"));
    EXPECT_FALSE(animation.IsPlaying("First"));
    EXPECT_NEAR(X(), 0.1, 1e-3) << "begun when the other ended, not a frame later";
    engine.Step(5, 0.1);
    EXPECT_EQ(engine.Recorded(), "hit, shout second");

    // The fade starts from the pose as it is, even one set by hand. Halfway through, with the clip
    // at 0.1, x is (10 + 0.1) / 2 = 5.05.
    animation.Transform().SetLocalPosition({10, 0, 0});
    animation.CrossFade("First", 0.2f);
    engine.Step(1, 0.1);
    EXPECT_NEAR(X(), (10 + 0.1) / 2, 1e-3);
    // Ends the fading clip at once, so its event at 0.5 doesn't show up in the record.
    animation.Play("Second");
    EXPECT_FALSE(animation.IsPlaying("First"));
    engine.Step(10, 0.1);
    EXPECT_EQ(engine.Recorded(), "shout second");
    EXPECT_FALSE(animation.Play("Missing"));
    EXPECT_EQ(animation.State("Missing"), nullptr);
}

TEST_F(ClipTest, WithARateAllClipsChangeTheirPoseInTheSameFewFrames) {
    AddClip("Breathe", 2, true, {});
    SceneObject& other = engine.Add<Hearer>("Other").Object();
    ClipPlay first, second;
    first.SetRate(5);
    second.SetRate(5);
    first.Begin(animation.Object(), clips[0]);
    // Puts four frames between the two beginnings. Their changes must still fall together, so they
    // can't be timed from each clip's own start.
    engine.Step(4);
    second.Begin(other, clips[0]);
    int changes = 0;
    for (int frame = 0; frame < 30; ++frame) {
        engine.Step(1, 1.0 / 30);
        const float before = X(), otherBefore = other.Transform().LocalPosition().x;
        first.Advance(1.0 / 30, true);
        second.Advance(1.0 / 30, true);
        changes += X() != before;
        // Frame 0 is left out, since a clip that has just begun may show its first pose outside
        // the common rhythm.
        if (frame > 0) EXPECT_EQ(X() != before, other.Transform().LocalPosition().x != otherBefore) << frame;
    }
    // Thirty frames make one second, with five changes at this rate; one more or less depends on
    // where the second begins.
    EXPECT_NEAR(changes, 5, 1);
}

TEST_F(ClipTest, AnEventMayEndWhatRaisesIt) {
    AddClip("Attack", 0.5f, true, {At(0.1f, "OnHit"), {0.2f, "OnShout", "too late"}});
    // The event at 0.2 lies in the same frame of 0.3 seconds, and must not be raised once the one
    // at 0.1 has stopped the clip.
    hearer.onNote = [&] { animation.Stop(); };
    animation.Play("Attack");
    engine.Step(1, 0.3);
    EXPECT_EQ(engine.Recorded(), "hit");
    // Goes further: the object that holds both the animation and its receiver is destroyed while
    // the event is being raised.
    hearer.onNote = [&] { hearer.Object().Destroy(); };
    animation.Play("Attack");
    engine.Step(1, 0.3);
    EXPECT_EQ(engine.Recorded(), "hit");
}

TEST_F(ClipTest, AClipWithoutLengthMayQueueItself) {
    AddClip("Blink", 0, false, {At(0, "OnHit")});
    // Such a clip ends in the moment it begins. If the queued one started within the same frame,
    // that frame would not end.
    hearer.onNote = [&] { animation.PlayQueued("Blink"); };
    animation.Play("Blink");
    engine.Step(3, 0.1);
    EXPECT_EQ(engine.Recorded(), "hit, hit, hit") << "once a frame";
}

TEST_F(ClipTest, TracksMoveFieldsAndTellTheirWidget) {
    // A child of the animated object; the tracks below find it by its name as their path.
    auto& widget = engine.Add<UIWidget>("Icon", &hearer.Object());
    auto clip = Make<AnimationClip>();
    clip->SetName("Blink");
    const Curve curve = Curve::Linear(0, 0, 1, 1);
    // The last two tracks can't be bound, one for its field and one for its object. They must not
    // disturb the others.
    clip->Set(1, false,
              {{"Icon", "UIWidget.color.a", curve},
               {"Icon", "UIWidget.width", Curve::Linear(0, 0, 1, 100)},
               {"Icon", "Transform.localEulerAngles.x", Curve::Linear(0, 0, 1, 200)},
               {"Icon", "UIWidget.nothing", curve},
               {"Gone", "UIWidget.width", curve}},
              {});
    animation.AddClip(clip, "Blink");
    animation.Play("Blink");
    // Half of the clip: alpha 0.5, width 50 and an angle of 100 degrees.
    engine.Step(5, 0.1);
    EXPECT_NEAR(widget.Alpha(), 0.5, 1e-4);
    EXPECT_EQ(widget.Width(), 50);
    EXPECT_EQ(widget.Transform().LocalRotation(), Quat::Euler(100, 0, 0));
    // Runs past the end at one second, where the angle stays at its last key of 200.
    engine.Step(6, 0.1);
    EXPECT_EQ(widget.Transform().LocalRotation(), Quat::Euler(200, 0, 0));
    // One notice for the unknown field and one for the missing child, although eleven frames were
    // played.
    EXPECT_EQ(engine.Notices().size(), 2u) << "what the clip does not find is told once";
}

// Controllers

namespace {

// A speed is either a number or the name of a parameter. A transition without "if", as from Up to
// Stay, is taken when the clip has ended, and "any" also holds for the target state itself. Stay
// has no clip and remains until Selected is false.
constexpr std::string_view Indicator = R"({
    "kind": "controller", "start": "Idle",
    "parameters": { "Selected": "bool", "Restart": "trigger", "Number": 2, "Pace": 1.0 },
    "states": [ { "name": "Idle", "clip": "@ui/Idle", "loop": true },
                { "name": "Up", "clip": "@ui/Up", "speed": 2 },
                { "name": "Stay" },
                { "name": "Wander", "clip": "@ui/Idle", "speed": "Pace",
                  "behaviours": [{ "type": "Wandering", "pace": 0.5 }] } ],
    "transitions": [ { "from": "any", "to": "Up", "if": { "Restart": true } },
                     { "from": "Idle", "to": "Up", "if": { "Selected": true } },
                     { "from": "Up", "to": "Stay" },
                     { "from": "Stay", "to": "Idle", "if": { "Selected": false } },
                     { "from": "any", "to": "Wander", "if": { "Number": 5 }, "fade": 0.1 } ] })";

struct AnimatorTest : testing::Test {
    ContentFolder content;
    // Held by pointer because it can only be made when the files are written and the folder can
    // give its settings.
    std::unique_ptr<SteppedEngine> engine;
    Hearer* hearer = nullptr;
    Animator* animator = nullptr;

    AnimatorTest() {
        content.Write("assets/ui/Idle.json", R"({ "kind": "clip", "length": 0.4,
            "tracks": [{ "field": "Transform.localPosition.y", "keys": [[0, 0], [0.4, 4]] }] })");
        content.Write("assets/ui/Up.json",
                      R"({ "kind": "clip", "length": 0.4, "events": [[0.2, "OnHit"], [0.4, "OnCount", 4]] })");
        content.Write("assets/ui/Indicator.json", Indicator);
        content.Write("assets/ui/FadeIn.json", R"({ "kind": "clip", "length": 1,
            "tracks": [{ "field": "UIWidget.color.a", "keys": [[0, 0], [1, 1]] }] })");
        content.Write("assets/ui/Banner.json", R"({ "kind": "controller", "start": "Shown",
            "states": [ { "name": "Shown", "clip": "@ui/FadeIn" } ] })");
        engine = std::make_unique<SteppedEngine>(content.Settings());
        // Makes the class known by name before the controller that mentions it is loaded.
        Class::List(Class::Of<Wandering>());
        hearer = &engine->Add<Hearer>("Indicator");
        // Must sit on the same object as the hearer, whose position the Idle clip moves and which
        // gets the events of Up.
        hearer->animator = animator = &hearer->Object().AddComponent<Animator>();
        animator->SetController(Assets::Load<AnimatorController>("ui/Indicator"));
    }
    bool IsIn(const char* state) const { return animator->State().IsName(state); }
};

}  // namespace

TEST_F(AnimatorTest, ParametersAndEndsLeadFromStateToState) {
    EXPECT_TRUE(IsIn("Idle"));
    engine->Step(5, 0.1);
    // Idle lasts 0.4 seconds, so 0.5 seconds are 1.25 rounds.
    EXPECT_NEAR(animator->State().normalizedTime, 1.25, 1e-3) << "the whole part counts the loops";
    animator->SetBool("Selected", true);
    engine->Step(1, 0.1);
    EXPECT_TRUE(IsIn("Up"));
    // The frame before only entered Up. At double speed this one covers 0.2 seconds of the clip
    // and reaches its first event.
    engine->Step(1, 0.1);
    EXPECT_EQ(engine->Recorded(), "hit") << "at twice the speed";
    engine->Step(1, 0.1);
    EXPECT_EQ(engine->Recorded(), "count 4");
    // The clip's last event and the change to Stay come in the same frame.
    EXPECT_TRUE(IsIn("Stay"));

    animator->SetTrigger("Restart");
    EXPECT_TRUE(animator->IsTriggerSet("Restart"));
    engine->Step(1, 0.1);
    EXPECT_TRUE(IsIn("Up"));
    EXPECT_FALSE(animator->IsTriggerSet("Restart")) << "cleared by its transition";
    engine->Step(1, 0.1);
    // A trigger can be set like a bool too. Up was under way and is entered afresh, so its time is
    // back at 0.
    animator->SetBool("Restart", true);
    engine->Step(1, 0.05);
    EXPECT_NEAR(animator->State().normalizedTime, 0, 1e-3) << "any state includes the state itself";
}

TEST_F(AnimatorTest, WhatAnAnimationMakesVisibleShowsItsFirstMomentAtOnce) {
    auto& banner = engine->Add<UIWidget>("Banner");
    banner.Object().SetActive(false);
    banner.Object().AddComponent<Animator>().SetController(Assets::Load<AnimatorController>("ui/Banner"));
    // Shows the banner from within an event, thus in the middle of a frame in which animators are
    // already being advanced.
    hearer->onNote = [&] { banner.Object().SetActive(true); };

    animator->SetBool("Selected", true);
    engine->Step(2, 0.1);
    ASSERT_EQ(engine->Recorded(), "hit");
    // The banner must stand at the clip's first key already in this frame and not flash up in
    // full. Its time starts with the next one: 0.1 of one second.
    EXPECT_EQ(banner.Alpha(), 0);
    engine->Step(1, 0.1);
    EXPECT_NEAR(banner.Alpha(), 0.1, 1e-4);
}

TEST_F(AnimatorTest, UnknownParametersAreHarmless) {
    animator->SetBool("Nonsense", true);
    animator->SetInt("Nonsense", 3);
    // A parameter may be given by number as well as by name; an unknown number is ignored too.
    animator->SetTrigger(12345);
    EXPECT_FALSE(animator->Has("Nonsense"));
    EXPECT_FALSE(animator->Bool("Nonsense"));
    EXPECT_EQ(animator->Int("Nonsense"), 0);
    EXPECT_EQ(animator->Int("Number"), 2);
    // Setting an unknown name doesn't create it: only the four of the controller remain.
    EXPECT_EQ(animator->Parameters().size(), 4u);
    animator->Play("Nonsense");
    engine->Step(3);
    EXPECT_TRUE(IsIn("Idle"));
}

TEST_F(AnimatorTest, ActivationBeginsAtTheFirstStateWithTheParametersAsTheyWere) {
    animator->SetBool("Selected", true);
    engine->Step(10, 0.1);
    // Idle led to Up and Up to Stay, where Selected, still true, bars the way back.
    EXPECT_TRUE(IsIn("Stay"));
    animator->SetEnabled(false);
    animator->SetEnabled(true);
    EXPECT_TRUE(IsIn("Stay")) << "disabling it alone only stops it";
    // Switching off the object, unlike the component, sends the animator back to its start state
    // but keeps the parameters. Selected therefore leads on to Up in the next frame.
    animator->Object().SetActive(false);
    animator->Object().SetActive(true);
    EXPECT_TRUE(IsIn("Idle"));
    EXPECT_TRUE(animator->Bool("Selected"));
    engine->Step(1, 0.1);
    EXPECT_TRUE(IsIn("Up"));
    // Resets both, the state and the parameters.
    animator->Rebind();
    EXPECT_FALSE(animator->Bool("Selected"));
    EXPECT_TRUE(IsIn("Idle"));
}

TEST_F(AnimatorTest, BehavioursComeAndGoWithTheirState) {
    // Number begins at 2, so the transition from any state to Wander waits for this.
    animator->SetInt("Number", 5);
    engine->Step(1, 0.1);
    EXPECT_EQ(engine->Recorded(), "enter");
    engine->Step(2, 0.1);
    // Two frames of 0.1 at speed 0.5 cover 0.1 of the clip's 0.4 seconds. The condition is still
    // true, but the state runs on and isn't entered again.
    EXPECT_NEAR(animator->State().normalizedTime, 0.25, 1e-3) << "a parameter drives the speed";
    animator->Object().SetActive(false);
    EXPECT_EQ(engine->Recorded(), "leave");
}

TEST_F(AnimatorTest, ABehaviourMayGoOnToAnotherStateWhileItsOwnIsLeft) {
    Class::List(Class::Of<Trapping>());
    const auto controller = Make<AnimatorController>();
    AnimatorLayer& layer = controller->layers.emplace_back();
    for (const char* name : {"First", "Second", "Trap"}) layer.states.emplace_back().name = name;
    layer.states[0].behaviours = {Make<Trapping>()};
    animator->SetController(controller);
    EXPECT_TRUE(IsIn("First"));
    // Leaving First makes its behaviour play Trap inside this call. That inner change wins, and
    // the start at 0.5 meant for Second must not be carried over to Trap.
    animator->Play("Second", Animator::AllLayers, 0.5f);
    EXPECT_TRUE(IsIn("Trap"));
    EXPECT_EQ(animator->State().normalizedTime, 0);
}

TEST_F(AnimatorTest, JumpsShowTheirMomentAndRaiseNothing) {
    // Starts at the very end, past the event at 0.2 and on top of the one at 0.4; neither is
    // raised.
    animator->Play("Up", 0, 1);
    engine->Step(2, 0.1);
    EXPECT_EQ(engine->Recorded(), "");
    animator->SetFiresEvents(false);
    animator->Play("Up");
    engine->Step(10, 0.1);
    EXPECT_EQ(engine->Recorded(), "");
}

// Plain animation

namespace {

struct PlainTest : testing::Test {
    SteppedEngine engine;
    Hearer& unit = engine.Add<Hearer>("Unit");
    Animator& animator = unit.Object().AddComponent<Animator>();

    PlainTest() { unit.animator = animator; }
    std::string After(double seconds) {
        // Rounds to whole frames of a thirtieth of a second, so 0.3 is nine frames and a fraction
        // that isn't exact can't cost one.
        engine.Step(static_cast<int>(std::lround(seconds * 30)));
        return engine.Recorded();
    }
};

}  // namespace

TEST_F(PlainTest, AUnitWithoutAnyClipEndsAttackHitAndDeath) {
    // The second round shows that the first left no flag or time behind.
    for (int round = 0; round < 2; ++round) {
        animator.SetBool("Interact", true);
        EXPECT_EQ(After(0.3), "hit");
        EXPECT_EQ(After(0.3), "Interact end");
        animator.SetBool("Hit", true);
        EXPECT_EQ(After(0.4), "block end, Hit end");
        animator.SetBool("Die", true);
        // A death has the same middle event as a hit but takes longer: its end comes between 0.7
        // and 0.8 seconds.
        EXPECT_EQ(After(0.7), "block end");
        EXPECT_EQ(After(0.1), "Die end");
    }
    animator.SetBool("Interact", true);
    EXPECT_EQ(After(0.4), "hit");
    // The blow has landed but not ended. Clearing the flag now also cancels the end event.
    animator.SetBool("Interact", false);
    EXPECT_EQ(After(1), "") << "set back, it ends";
}

TEST_F(PlainTest, WhatIsSetAgainOrWasInterruptedIsRaisedAgain) {
    // The hearer clears the flag and then notes the end, so the action sets it again right after
    // and the animation repeats.
    unit.onNote = [&] { animator.SetBool("Hit", true); };  // the flag is never reset
    animator.SetBool("Hit", true);
    EXPECT_EQ(After(0.4), "block end, Hit end");
    // The repeat that was asked for last still runs to its end, after which the flag stays clear.
    unit.onNote = nullptr;
    EXPECT_EQ(After(0.5), "block end, Hit end");
    animator.SetBool("Die", true);
    EXPECT_EQ(After(0.5), "block end");
    // Interrupts the death after its middle event. Since the flag is still set, activation plays
    // it from the beginning, middle event included.
    animator.Object().SetActive(false);
    EXPECT_EQ(After(2), "");
    animator.Object().SetActive(true);
    EXPECT_EQ(After(0.8), "block end, Die end") << "somebody still waits for it";
}

TEST_F(PlainTest, AnAnimatorThatHasEndedStaysAtRest) {
    animator.Destroy();
    // The reference still works after Destroy, but setting a flag must not bring the animation
    // back.
    animator.SetBool("Interact", true);
    EXPECT_EQ(After(1), "");
}

TEST_F(PlainTest, InAViewThatNobodyHasAuthoredTheAnimatorStandsBesideWhoWaitsForIt) {
    // Stands two levels below the unit. Its events may reach the unit only as long as that has no
    // animator of its own.
    auto& beside = engine.Add<Animator>("_animator", &SceneObject::Make("Row", &unit.Object()));
    unit.animator = beside;
    beside.SetBool("Interact", true);
    EXPECT_EQ(After(1), "") << "a weapon: its model has an animator of its own";
    // From here on nothing closer to the unit raises events, so those of the animator below count
    // for it.
    animator.Destroy();
    beside.SetBool("Interact", true);
    EXPECT_EQ(After(0.6), "hit, Interact end");
    // A receiver inside the unit with an animator beneath it. The nearest one gets the events, and
    // the record would show them twice if the unit heard them too.
    auto& card = engine.Add<Hearer>("Card", &unit.Object());
    card.animator = engine.Add<Animator>("_animator", &card.Object());
    card.animator->SetBool("Hit", true);
    EXPECT_EQ(After(0.4), "block end, Hit end") << "not by the view around it as well";
}

TEST_F(PlainTest, ItHasTheParametersOfTheTableAndAnyState) {
    EXPECT_TRUE(animator.Has("Interact"));
    EXPECT_FALSE(animator.Has("Nonsense"));
    // No controller describes this state, yet it can be played by name, has a length and, once
    // over, keeps counting past 1 without raising an event.
    animator.Play("Token_Drop");
    EXPECT_TRUE(animator.State().IsName("Token_Drop"));
    EXPECT_FLOAT_EQ(animator.State().length, 0.5f);
    EXPECT_EQ(After(1), "");
    EXPECT_GE(animator.State().normalizedTime, 1);

    // A clip and a controller that content refers to but doesn't ship are plain animations too.
    const auto clip = Assets::Load<AnimationClip>("units/Interact");
    ASSERT_TRUE(clip);
    auto& animation = unit.Object().AddComponent<Animation>();
    animation.AddClip(clip, "Interact");
    animation.Play("Interact");
    EXPECT_EQ(After(0.6), "hit, Interact end");
    animator.SetController(Assets::Load<AnimatorController>("units/Knight"));
    ASSERT_TRUE(animator.Controller());
    // The animator behaves with the loaded controller as it did without one.
    animator.SetBool("Interact", true);
    EXPECT_EQ(After(0.6), "hit, Interact end");
}

TEST_F(PlainTest, AModelWithoutClipsMovesAndComesBackToWhereItWas) {
    Transform& place = unit.Transform();
    // Compares with the place and scale set below. They differ from the defaults, so that a
    // movement which ignored or overwrote them would be noticed.
    const auto isAsBefore = [&] {
        return Distance(place.LocalPosition(), {1, 2, 3}) < 1e-4f && Distance(place.LocalScale(), {2, 2, 2}) < 1e-4f;
    };
    place.SetLocalPosition({1, 2, 3});
    place.SetLocalScale({2, 2, 2});
    animator.SetBool("Walk", true);
    float highest = 0;
    for (int i = 0; i < 30; ++i) {
        engine.Step();
        highest = std::max(highest, place.LocalPosition().y);
        // Blow and hit begin while walking goes on, so three movements overlap and must still add
        // up to nothing in the end.
        if (i == 10) animator.SetBool("Interact", true);  // both animators move the object, each at its own time
        if (i == 17) animator.SetBool("Hit", true);
    }
    // The resting height is 2, so the walk must have lifted the model visibly.
    EXPECT_GT(highest, 2.05f);
    animator.SetBool("Walk", false);
    // Half a second to settle. The flags for blow and hit have been cleared by the hearer in the
    // meantime.
    engine.Step(15);
    EXPECT_TRUE(isAsBefore());

    animator.SetBool("Die", true);
    // Longer than the death takes. The hearer has cleared the flag by then, but the model stays
    // flat, at under a quarter of its height of 2.
    engine.Step(40);
    EXPECT_LT(place.LocalScale().y, 0.5f) << "and stays down";
    unit.Object().SetActive(false);
    unit.Object().SetActive(true);
    EXPECT_TRUE(isAsBefore()) << "one that comes back stands";
}

TEST_F(PlainTest, AnimatorsAtRestCostNothing) {
    for (int i = 0; i < 100; ++i) engine.Add<Animator>();
    engine.Step(30);
    const Motion& motion = engine.Player().Part<Motion>();
    // Over a hundred animators exist by now, and none of them may be advanced while it has nothing
    // to play.
    EXPECT_EQ(motion.Count(), 0u);
    animator.SetBool("Hit", true);
    engine.Step(1);
    // Only the one with something to play joins, and it leaves again once the hit has ended and
    // its flag is cleared.
    EXPECT_EQ(motion.Count(), 1u);
    engine.Step(30);
    EXPECT_EQ(motion.Count(), 0u);
}

TEST_F(PlainTest, TheSampleIndicatorRisesWhileItIsSelected) {
    SceneObject* indicator = Instantiate(Assets::Load<SceneObject>("animation/Indicator").Get());
    ASSERT_TRUE(indicator);
    const auto height = [&] { return indicator->Child("Arrow")->Transform().LocalPosition().y; };
    // The comma runs the 18 frames first and then reads the height, which lets the value be const.
    const float idle = (engine.Step(18), height());
    EXPECT_NEAR(idle, 52, 1);
    indicator->Get<Animator>()->SetBool("Selected", true);
    engine.Step(1);
    // One frame after the change the arrow must still be near its old height: it fades into the
    // new state and doesn't jump.
    EXPECT_NEAR(height(), idle, 2) << "it is led over";
    engine.Step(12);
    EXPECT_GT(height(), 80);
    EXPECT_TRUE(engine.Notices().empty());
}

TEST_F(PlainTest, TheSampleUnitFightsInItsDust) {
    SceneObject* recruit = Instantiate(Assets::Load<SceneObject>("units/Recruit").Get());
    ASSERT_TRUE(recruit && recruit->Child("Model"));
    recruit->Get<Animator>()->SetBool("Interact", true);
    // Activated together with the blow, so that leap and dust run side by side and can be checked
    // at the same two moments.
    recruit->Child("Dust")->SetActive(true);
    auto* dust = recruit->Child("Dust")->Get<ParticleSystem>();
    // After 0.3 seconds the unit is in the air; after one second more it must be down again and
    // the last particle gone.
    engine.Step(9);
    EXPECT_GT(recruit->Transform().LocalPosition().y, 0.1f) << "it leaps";
    EXPECT_TRUE(dust->IsAlive());
    engine.Step(30);
    EXPECT_NEAR(recruit->Transform().LocalPosition().y, 0, 1e-3);
    EXPECT_FALSE(dust->IsAlive());
    EXPECT_TRUE(engine.Notices().empty());
}
