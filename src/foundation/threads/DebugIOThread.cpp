/*
 * Queues each texture's raw pixel bytes at start; SetupIO comes first because Write resolves the
 * path at once.
 */
#include "foundation/threads/DebugIOThread.h"

#include "engine/drawing/Texture.h"

namespace Diza {

void DebugIOThread::OnStarted() {
    IO->SetupIO(OutputFolder);
    for (const auto& texture : Files) {
        const auto pixels = texture->Pixels();
        IO->Write(texture->Name(), {reinterpret_cast<const char*>(pixels.data()), pixels.size_bytes()});
    }
}

}  // namespace Diza
