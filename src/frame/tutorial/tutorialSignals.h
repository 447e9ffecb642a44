#pragma once
#include "frame/GameModule.h"
#include <string>

namespace Diza {

struct CheckTutorialsAfterGameModuleChangedSignal {
    Ptr<::Diza::GameStateModuleContainer> GameStateModuleContainer;
};

struct PotionScreenClosedSignal {};

struct TutorialFinishedSignal {
    std::string LastId;  // id of the batch
};

}  // namespace Diza
