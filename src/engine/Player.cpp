#include "engine/Player.h"
#include "base/Guard.h"
#include "engine/Clock.h"
#include "engine/Errors.h"
#include "engine/Workers.h"
#include "engine/container/Installer.h"
#include "engine/scene/World.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/subsystems.h"

namespace engine {
namespace {

Player* current = nullptr;

}  // namespace

struct Player::Core {
    enum class News { Call, Pause, Resume };
    struct Item {
        News news;
        std::function<void()> call;
    };

    explicit Core(bool isStepped) : clock(isStepped), world(clock) {}

    void Add(Item item) {
        const std::lock_guard guard(lock);
        news.push_back(std::move(item));
    }
    void DropNews() {  // destroying a call may post another one
        for (std::vector<Item> dropped; !news.empty(); dropped.clear()) {
            const std::lock_guard guard(lock);
            dropped.swap(news);
        }
    }
    bool HasResume() {
        const std::lock_guard guard(lock);
        return std::ranges::find(news, News::Resume, &Item::news) != news.end();
    }

    engine::Clock clock;
    World world;

    std::mutex lock;
    std::vector<Item> news;   // in order of arrival
    std::vector<Item> taken;  // handled in this frame

    bool isOpen = false;  // the first scene has been made
    bool isRunning = false;
    bool isPaused = false;
    bool isQuitting = false;
    bool hasEnded = false;
    int exitCode = 0;
    int targetFrameRate = 60;
};

Player::Player(PlayerSettings settings) : _settings(std::move(settings)) {
    if (current) throw GameError("there is a player already");
    current = this;
    try {
        _core = std::make_unique<Core>(_settings.isStepped);
        OpenView(*this);
    } catch (...) {
        Close();
        throw;
    }
}

Player::~Player() { Close(); }

/// Destroys everything that may still use the player, including threads, while the player is still complete.
void Player::Close() {
    while (_core) {
        End();
        while (!_partsInOrder.empty()) {
            const std::shared_ptr<void> part = std::move(_partsInOrder.back());
            _partsInOrder.pop_back();
            std::erase_if(_parts, [&](const auto& entry) { return entry.second == part; });
        }
        _core->DropNews();
        FreeEnded();
        if (_partsInOrder.empty() && _core->news.empty()) break;  // destroying the last parts may have made new ones
    }
    current = nullptr;
    _core.reset();
    FreeEnded();
}

Player& Player::Current() {
    if (!current) throw GameError("there is no player");
    return *current;
}

bool Player::Exists() { return current != nullptr; }

IClock& Player::Clock() { return Current()._core->clock; }

int Player::Run() {
    using std::chrono::steady_clock;
    auto next = steady_clock::now();
    while (!_core->isQuitting) {
        Step();
        if (_settings.isStepped || _core->targetFrameRate <= 0) continue;
        // Waits slightly less than a frame. If the display limits the frame rate, a longer wait would sometimes miss a
        // refresh.
        next += std::chrono::nanoseconds(990'000'000 / _core->targetFrameRate);
        next = std::max(next, steady_clock::now());
        std::this_thread::sleep_until(next);
    }
    End();
    return _core->exitCode;
}

void Player::End() {
    _core->isQuitting = true;
    if (std::exchange(_core->hasEnded, true)) return;
    _core->world.Quit();
    KeyValueStore::Save();
}

void Player::OpenFirstScene() {
    if (std::exchange(_core->isOpen, true) || _settings.firstScene.empty()) return;
    Scenes::Load(_settings.firstScene);
}

void Player::Step(double seconds) {
    if (_core->isRunning) throw GameError("a frame can't run inside another one");
    if (_core->hasEnded) throw GameError("the game has ended, no frame can run");
    const Scope end([this] { _core->isRunning = false; });
    _core->isRunning = true;
    OpenFirstScene();
    if (_settings.isStepped)
        if (Workers* workers = FindPart<Workers>()) workers->Finish();
    Frame(seconds);
    FreeEnded();
    _core->world.Sweep();
}

/// The game relies on this order.
void Player::Frame(double seconds) {
    World& world = _core->world;
    const auto raise = [this](FrameStep step) {
        At(step).RaiseGuarded([](const auto& call) { Errors::Try(nullptr, call); });
    };

    raise(FrameStep::Device);
    if (_core->isPaused && !_core->HasResume()) {
        _core->clock.Pass(seconds);
        return;
    }
    _core->clock.BeginFrame(seconds);
    TakeNews();
    if (_core->isPaused) return;
    raise(FrameStep::News);
    raise(FrameStep::Input);
    world.RunStarts();
    TickContainers();
    world.RunFrames();
    world.RunCalls();
    world.AllRoutines().RunDue();
    raise(FrameStep::Motion);
    world.RunStarts();  // for objects made in this frame: OnStarted runs before they are first drawn
    world.RunLateFrames();
    raise(FrameStep::Layout);
    raise(FrameStep::Drawing);
    world.AllRoutines().RunEndOfFrame();
}

void Player::TakeNews() {
    std::vector<Core::Item>& items = _core->taken;
    {
        const std::lock_guard guard(_core->lock);
        items.swap(_core->news);  // calls that these items post run in the next frame
    }
    for (size_t next = 0; next < items.size();) {
        if (_core->isPaused) {
            const auto resume = std::find_if(items.begin() + next, items.end(),
                                             [](const Core::Item& item) { return item.news == Core::News::Resume; });
            if (resume == items.end()) {
                const std::lock_guard guard(_core->lock);
                _core->news.insert(_core->news.begin(), std::move_iterator(items.begin() + next),
                                   std::move_iterator(items.end()));
                break;
            }
            // This resume also ends all pauses before it.
            const auto isCall = [](const Core::Item& item) { return item.news == Core::News::Call; };
            items.erase(std::stable_partition(items.begin() + next, resume + 1, isCall), resume + 1);
            TellPaused(false);
            continue;
        }
        const Core::Item item = std::move(items[next++]);
        if (item.news == Core::News::Call)
            Errors::Try(nullptr, item.call);
        else if (item.news == Core::News::Pause)
            TellPaused(true);
    }
    items.clear();
}

void Player::TellPaused(bool paused) {
    _core->isPaused = paused;
    _core->world.TellPaused(paused);
    if (paused)  // the device may end the game without further notice
        KeyValueStore::Save();
}

void Player::Post(std::function<void()> action) { _core->Add({Core::News::Call, std::move(action)}); }

void Player::SetPaused(bool paused) { _core->Add({paused ? Core::News::Pause : Core::News::Resume, nullptr}); }

bool Player::IsPaused() const { return _core->isPaused; }

void Player::Quit(int exitCode) {
    _core->isQuitting = true;
    _core->exitCode = exitCode;
}

bool Player::IsQuitting() const { return _core->isQuitting; }

void Player::SetTargetFrameRate(int framesPerSecond) { _core->targetFrameRate = framesPerSecond; }

bool Player::TakePicture(const std::filesystem::path& file) { return pictureTaker && pictureTaker(file); }

}  // namespace engine
