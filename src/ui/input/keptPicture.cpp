#include "ui/input/keptPicture.h"
#include "engine/drawing/Drawing.h"
#include "frame/routines/CoRoutineProvider.h"
#include "ui/input/InputBlockerService.h"

namespace Diza {

namespace {

engine::Routine KeepPicture() {
    const auto keptPicture = engine::Drawing::Current().KeepPictureMeanwhile();
    // There is no such service when screens run on their own, as in tests.
    const auto* input = MainGameInstaller::TryResolve<IInputBlockerService>();
    do co_yield engine::NextFrame{};
    while (input && input->IsAnswerAwaited());
    co_yield engine::NextFrame{};  // a page that opens for the first time has to be loaded
}

}  // namespace

void KeepPictureUntilAnswered() { CoRoutineProvider::Instance().StartCoroutine(KeepPicture()); }

}  // namespace Diza
