#pragma once
#include "engine/Errors.h"
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <stop_token>
#include <thread>

namespace engine {

class Player;

/// The engine's worker threads. They are for decoding, files and the network, never for game code. They catch every
/// exception, deliver results on the main thread early in a later frame, and are joined when the Player ends.
class Workers {
public:
    Workers();
    ~Workers();
    Workers(const Workers&) = delete;

    static Workers& Current();

    /// Runs a short job that only computes or reads files. `done` then runs on the main thread and gets the job's
    /// exception, or null. A stepped run waits for the job before its next frame, so that tests always see the same
    /// frames.
    void Run(std::function<void()> job, std::function<void(std::exception_ptr)> done);
    /// Runs a job and hands its result to `done`. An exception of the job is reported.
    template <class Job, class Done>
    void Run(Job job, Done done)
        requires std::is_invocable_v<Done, std::invoke_result_t<Job>>
    {
        auto result = std::make_shared<std::optional<std::invoke_result_t<Job>>>();
        Run([result, job = std::move(job)]() mutable { result->emplace(job()); },
            [result, done = std::move(done)](std::exception_ptr error) mutable {
                if (error) std::rethrow_exception(error);
                done(std::move(**result));
            });
    }

    /// Waits until every job of Run has finished and posted its result for the next frame.
    void Finish();

    /// Starts a separate thread for work that blocks. The work must end soon after the token asks it to stop. Its
    /// exceptions are reported.
    void Start(std::function<void(const std::stop_token&)> body);

private:
    struct Job {
        std::function<void()> work;
        std::function<void(std::exception_ptr)> done;
    };
    struct Started {
        std::shared_ptr<std::atomic<bool>> hasEnded;
        std::jthread thread;
    };

    void Work(const std::stop_token& stop);

    Player& _player;
    std::mutex _lock;
    std::condition_variable_any _hasChanged;
    std::deque<Job> _jobs;
    int _unfinished = 0;
    std::vector<std::jthread> _threads;  // joined before the members that they use are destroyed
    std::vector<Started> _started;
};

}  // namespace engine
