#include "main/players/StoryPlayer.h"
#include "battle/runner/setup/FileBattleConfig.h"
#include "engine/script/ErrorWatch.h"
#include "engine/script/Script.h"
#include "engine/ui/PopIn.h"
#include "main/launch/followTutorial.h"
#include "main/launch/whereabouts.h"
#include "main/players/BattleHands.h"
#include "main/players/mapMoves.h"
#include "ui/localization/LocalizationManager.h"

namespace {

constexpr double SecondsBetweenLooks = 0.6;
constexpr int CalmLooks = 2;  // looks without anything to do, in which a popup or a tutorial may still open
constexpr int CalmLooksInTutorial = 8;
constexpr int MostLooksBetweenBattles = 500;
constexpr int DefeatsBeforeErrands = 2;
constexpr int MostDefeatsBeforeShire = 6;
constexpr int TapsForOneStep = 12;
constexpr int BattlesPerDay = 8;

constexpr const char* PopupButtons[] = {"ReturnButton", "Collect"};
/// Keys of the texts on the other popups' buttons.
constexpr const char* PopupTexts[] = {"army_continue", "Shop_Transaction_Successful_ConfirmButton",
                                      "name_input_confirm", "province_exploration_popup_button",
                                      "Barracks_UseResource_Confirm"};

}  // namespace

StoryPlayer::StoryPlayer(engine::Script& script, const engine::ErrorWatch& errors, Habits habits)
    : _script(script),
      _errors(errors),
      _isCareless(habits.isCareless),
      _luck(habits.seed),
      _fingers(script),
      _quartermaster(_fingers, habits.neglectsArmy),
      _errands(_fingers),
      _diary(script.Out()) {}

void StoryPlayer::Free(const std::string& shireId) {
    DrawLuckOfNextBattle();
    for (int calmLooks = 0;;) {
        Look();
        if (ObeyTutorial() || Fight() || AnswerPopup() || StartBattle() || _errands.Continue() ||
            _quartermaster.Work()) {
            calmLooks = 0;
            continue;
        }
        if (++calmLooks < (_tutorialStep.empty() ? CalmLooks : CalmLooksInTutorial) || IsInBattle()) continue;
        calmLooks = 0;
        if (!IsOnTheMap()) {
            _fingers.Do("key back");
            continue;
        }
        _diary.Write();
        _errands.End();
        if (_quartermaster.GoToWork()) continue;
        if (IsShireFree(shireId) && _tutorialStep.empty() && !_errands.IsOneDue()) return;
        if (!Rest() && !_errands.StartNext() && !Explore(_fingers)) MarchOn();
    }
}

void StoryPlayer::Look() {
    _script.Step(SecondsBetweenLooks);
    _script.WaitUntil([] { return !IsLoading() && ModuleName() != "None" && !engine::PopIn::IsFrontNew(); },
                      "something that can be tapped");
    if (const auto faults = _errors.Faults(); !faults.empty())
        throw base::GameError(faults.front() + _fingers.LastActions());
    if (++_looksSinceBattle > MostLooksBetweenBattles)
        throw base::GameError("the story is stuck; the tutorial's step is \"" + TutorialStepName() + '"' +
                              _fingers.LastActions());
}

void StoryPlayer::DrawLuckOfNextBattle() { Diza::FileBattleConfig::fixedSeed = static_cast<int32_t>(_luck() >> 1); }

/// When tapping doesn't end a step, something lies over what it points at: the other rules get their turn.
bool StoryPlayer::ObeyTutorial() {
    const std::optional<base::Vec2> point = PointAskedByTutorial();
    if (std::exchange(_tutorialStep, TutorialStepName()) != _tutorialStep) _looksAtStep = 0;
    if (!point || ++_looksAtStep / TapsForOneStep % 2 == 1) return false;
    _fingers.Tap(*point, "for " + _tutorialStep);
    return true;
}

bool StoryPlayer::Fight() {
    if (!IsInBattle()) return false;
    BattleHands hands(_script, _isCareless);
    if (hands.IsOver()) return false;
    _diary.NoteFoes();
    if (!_isCareless) hands.PlaceBest();
    _diary.NoteToll(hands.Fight());
    DrawLuckOfNextBattle();
    _looksSinceBattle = 0;
    ++_battlesToday;
    return true;
}

/// Whoever is beaten again and again looks for easier battles, whose loot makes his army stronger.
bool StoryPlayer::LeaveResults() {
    if (_fingers.Tap("VictoryButton")) return true;
    if (!_fingers.Tap("DefeatButton")) return false;
    if (++_defeatsBeforeShire == MostDefeatsBeforeShire)
        throw base::GameError("the army is too weak to go on: it has lost " + std::to_string(_defeatsBeforeShire) +
                              " battles on the way to " + _nextShireId);
    if (_defeatsBeforeShire % DefeatsBeforeErrands == 0) _errands.StartAgain();
    return true;
}

bool StoryPlayer::AnswerPopup() {
    if (IsOnTheMap()) return false;
    if (LeaveResults()) return true;
    if (_fingers.Tap("NameInputWidget/InputField")) return _fingers.Do("type Mira") && _fingers.Do("tap ConfimButton");
    return std::ranges::any_of(PopupButtons, [&](const char* name) { return _fingers.Tap(name); }) ||
           std::ranges::any_of(PopupTexts, [&](const char* key) { return _fingers.TapCaption(Diza::Localized(key)); });
}

bool StoryPlayer::StartBattle() { return _fingers.Tap("WorldMap_Btn_StartBattle"); }

/// Healing takes a minute or two, and the player comes back the next day.
bool StoryPlayer::Rest() {
    if (_battlesToday >= BattlesPerDay) {
        _battlesToday = 0;
        _errands.StartANewDay();
        return _fingers.Do("pause 86400") && _fingers.Do("step 3");
    }
    const int seconds = std::max(Quartermaster::SecondsToHeal(), SecondsUntilBossReturns(NextStoryShire()));
    return seconds > 0 && _fingers.Do("pause " + std::to_string(seconds + 1));
}

bool StoryPlayer::MarchOn() {
    const std::string shireId = NextStoryShire();
    if (std::exchange(_nextShireId, shireId) != shireId) _defeatsBeforeShire = 0;
    return !shireId.empty() && TapShire(_fingers, shireId);
}
