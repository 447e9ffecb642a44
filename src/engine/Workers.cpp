#include "engine/Workers.h"
#include "engine/Player.h"

namespace engine {

Workers::Workers() : _player(Player::Current()) {
    const unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
    for (unsigned i = 0; i < count; ++i) _threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
}

Workers::~Workers() {
    for (std::jthread& thread : _threads) thread.request_stop();
    for (Started& started : _started) started.thread.request_stop();
}

Workers& Workers::Current() { return Player::Current().Part<Workers>(); }

void Workers::Run(std::function<void()> job, std::function<void(std::exception_ptr)> done) {
    {
        const std::lock_guard guard(_lock);
        _jobs.push_back({std::move(job), std::move(done)});
        ++_unfinished;
    }
    _hasChanged.notify_all();
}

void Workers::Work(const std::stop_token& stop) {
    for (;;) {
        Job job;
        {
            std::unique_lock guard(_lock);
            if (!_hasChanged.wait(guard, stop, [this] { return !_jobs.empty(); }) || stop.stop_requested()) return;
            job = std::move(_jobs.front());
            _jobs.pop_front();
        }
        std::exception_ptr error;
        try {
            job.work();
        } catch (...) {
            error = std::current_exception();
        }
        job.work = nullptr;
        // The job's result belongs to the main thread, so it is destroyed there even if nobody needs it any more.
        _player.Post([done = std::move(job.done), error] { done(error); });
        {
            const std::lock_guard guard(_lock);
            --_unfinished;
        }
        _hasChanged.notify_all();
    }
}

void Workers::Finish() {
    std::unique_lock guard(_lock);
    _hasChanged.wait(guard, [this] { return _unfinished == 0; });
}

void Workers::Start(std::function<void(const std::stop_token&)> body) {
    const std::lock_guard guard(_lock);
    std::erase_if(_started, [](const Started& started) { return started.hasEnded->load(); });
    const auto hasEnded = std::make_shared<std::atomic<bool>>(false);
    _started.push_back({hasEnded, std::jthread([body = std::move(body), hasEnded](const std::stop_token& stop) {
                            Errors::Try(nullptr, [&] { body(stop); });
                            *hasEnded = true;
                        })});
}

}  // namespace engine
