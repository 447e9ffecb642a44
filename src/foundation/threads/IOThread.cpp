/*
 * Queues file contents and hands them to a worker one by one. Write fixes the full path at once,
 * from the folder that SetupIO last stored in the Foundation, so a later change of folder leaves
 * queued files alone. OnFrame starts the next write only after the previous one has reported back.
 */
#include "foundation/threads/IOThread.h"

#include <fstream>

#include "base/Guard.h"
#include "base/numbers.h"
#include "engine/Player.h"
#include "engine/Workers.h"
#include "foundation/Foundation.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

struct OutputFolder {
    std::filesystem::path path;
};

void WriteFile(const std::filesystem::path& path, const std::string& content) {
    std::ofstream file(path, std::ios::binary | std::ios::trunc);
    file << content;
    // Flushing here turns a failed open or a full disk into an error; the stream's destructor
    // would swallow it.
    if (!file.flush()) throw GameError("can't write " + path.string());
}

}  // namespace

const std::filesystem::path& IOThread::IOPath() { return Foundation::Current().Part<OutputFolder>().path; }

std::filesystem::path IOThread::GetPath(const std::string& fileName) { return IOPath() / fileName; }

void IOThread::SetupIO(const std::filesystem::path& outputFolder) {
    if (outputFolder.empty()) return;
    Foundation::Current().Part<OutputFolder>().path = outputFolder;
    _initialized = true;
}

void IOThread::Write(const std::string& fileName, std::string content) {
    _fileQueue.push_back({GetPath(fileName), std::move(content)});
}

void IOThread::OnFrame() {
    if (!_initialized || _isWriting || _fileQueue.empty()) return;
    // The worker's job and the log line below both use this entry after it has left the queue.
    const auto file = std::make_shared<const Fifo>(std::move(_fileQueue.front()));
    _fileQueue.pop_front();
    _isWriting = true;
    engine::Workers::Current().Run([file] { WriteFile(file->Path, file->Content); },
                                   Guard(this, [this](std::exception_ptr failure) {
                                       // Cleared before the rethrow, or one failed write would
                                       // block the queue for good.
                                       _isWriting = false;
                                       if (failure) std::rethrow_exception(failure);  // reported; the next file follows
                                   }));
    const engine::IClock& clock = engine::Player::Clock();
    DebugLog::Info("Writing to {0} @ {1}, wait time is {2} ms", file->Path.string(), clock.FrameCount(),
                   Truncate(clock.UnscaledDeltaTime() * 1000));
}

}  // namespace Diza
