#include "ui/input/keptPicture.h"
#include "engine/drawing/Drawing.h"
#include "frame/routines/CoRoutineProvider.h"
#include "ui/input/InputBlockerService.h"
#include "ui/network/NetworkPopupSender.h"

namespace Diza {

namespace {

/// Whether taps are ignored, and the player hasn't been told why.
bool IsWaitingQuietly() {
    // There are no such services when screens run on their own, as in tests.
    const auto* input = MainGameInstaller::TryResolve<IInputBlockerService>();
    const auto* popups = MainGameInstaller::TryResolve<NetworkPopupSender>();
    return input && input->IsInputBlocked() && !(popups && popups->IsBadConnectionPopupShown());
}

engine::Routine KeepPicture() {
    constexpr double longest = 2 * NetworkPopupSender::ShowBadConnectionTime;  // the last page's end takes time, too
    const auto keptPicture = engine::Drawing::Current().KeepPictureMeanwhile(longest);
    do co_yield engine::NextFrame{};
    while (IsWaitingQuietly());
    co_yield engine::NextFrame{};  // a page that opens for the first time has to be loaded
}

}  // namespace

void KeepPictureUntilAnswered() { CoRoutineProvider::Instance().StartCoroutine(KeepPicture()); }

}  // namespace Diza
