#pragma once
#include "main/players/Errands.h"
#include "main/players/Fingers.h"
#include "main/players/Quartermaster.h"
#include "main/players/StoryDiary.h"
#include <random>

namespace engine {
class ErrorWatch;
}

/// The bad habits of a scripted player, which show how forgiving the story is, and his luck.
struct Habits {
    bool isCareless = false;    // attacks whoever is nearest, without abilities, and never changes the army
    bool neglectsArmy = false;  // trains, promotes and forges only when a tutorial asks for it
    unsigned seed = 1;          // of the seeds of his battles, so that a lost one goes otherwise the next time
};

/// Plays the story as a sensible beginner would, apart from the given bad habits. Before each tap it looks at the
/// screen and the model anew, so a tutorial or a popup may come between any two.
class StoryPlayer {
public:
    StoryPlayer(engine::Script& script, const engine::ErrorWatch& errors, Habits habits = {});

    /// Plays on until the shire is free, and ends on the world map. Stops at the first error in the log.
    void Free(const std::string& shireId);

private:
    /// Lets a moment pass. Fails after an error, and when the next battle never comes.
    void Look();
    void DrawLuckOfNextBattle();

    // Each of these takes one step, or returns false when it has nothing to do.
    bool ObeyTutorial();
    bool Fight();
    bool LeaveResults();
    bool AnswerPopup();
    bool StartBattle();
    bool Rest();
    bool MarchOn();

    engine::Script& _script;
    const engine::ErrorWatch& _errors;
    bool _isCareless;
    std::mt19937 _luck;
    Fingers _fingers;
    Quartermaster _quartermaster;
    Errands _errands;
    StoryDiary _diary;
    std::string _tutorialStep;
    int _looksAtStep = 0;
    int _looksSinceBattle = 0;
    std::string _nextShireId;
    int _defeatsBeforeShire = 0;
    int _battlesToday = 0;
};
