#include "engine/web/WebNetwork.h"
#include "base/GameError.h"
#include "base/text.h"
#include "engine/Player.h"
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

constexpr size_t LongestHeaders = 256 << 10;
constexpr size_t KeptHandles = 8;
constexpr auto Linger = std::chrono::microseconds(100);
constexpr auto Patience = std::chrono::milliseconds(500);  // of a stepped game with a slow server

std::chrono::microseconds Span(double seconds) {
    return std::chrono::microseconds(static_cast<int64_t>(seconds * 1e6));
}

/// A call with the data that the thread needs for it.
struct Transfer {
    std::shared_ptr<WebCall> call;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    char detail[CURL_ERROR_SIZE] = {};
    std::string refusal;  // the error with which this side has ended the transfer
    size_t headerBytes = 0;
    bool wasSent = false;
    bool hasHeaders = false;  // all headers have arrived
    curl_off_t moved = 0;     // bytes sent and received
    Clock::time_point lastMoved = Clock::now();

    ~Transfer() { curl_slist_free_all(headers); }

    /// Runs the code that receives a piece of the answer. Returns 0 to make libcurl stop.
    template <class F>
    size_t Take(size_t size, F take) {
        lastMoved = Clock::now();
        try {
            take();
            return size;
        } catch (const std::exception& error) {
            refusal = error.what();
        }
        return 0;
    }
};

/// Repeated Content-Length headers arrive joined by commas. They must be equal and a valid number.
void CheckContentLength(const WebCall& call) {
    const std::string* header = call.answerHeaders.Find("CONTENT-LENGTH");
    if (!header) return;
    std::optional<int64_t> first;
    for (const std::string& piece : Split(*header, ',')) {
        const std::string_view digits = Trim(piece);
        int64_t length = -1;
        const char* end = std::from_chars(digits.data(), digits.data() + digits.size(), length).ptr;
        if (length < 0 || end != digits.data() + digits.size() || first.value_or(length) != length)
            throw GameError("The answer's length is malformed");
        first = length;
    }
}

constexpr const char* NoAnswer = "The connection ended before the answer";

/// If a reused connection ends before the answer, libcurl automatically sends the request again. This prevents it,
/// because the server may have handled the first one already. The game decides whether to retry.
int OnBeforeSending(void* context, char*, char*, int, int) {
    auto& transfer = *static_cast<Transfer*>(context);
    if (!std::exchange(transfer.wasSent, true)) return CURL_PREREQFUNC_OK;
    transfer.refusal = NoAnswer;
    return CURL_PREREQFUNC_ABORT;
}

size_t OnHeader(char* line, size_t, size_t size, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    return transfer.Take(size, [&] {
        if ((transfer.headerBytes += size) > LongestHeaders) throw GameError("The headers are too long");
        const std::string_view text(line, size);
        if (text.starts_with("HTTP/"))
            transfer.hasHeaders = false;
        else if (transfer.hasHeaders)  // headers after the body are ignored
            return;
        else if (text[0] == '\r' || text[0] == '\n')
            transfer.hasHeaders = true;
        transfer.call->AddHeaderLine(text);
        if (transfer.hasHeaders) CheckContentLength(*transfer.call);
    });
}

size_t OnBody(char* bytes, size_t, size_t size, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    return transfer.Take(size, [&] {
        if (transfer.call->status == 0) {
            long status = 0;
            curl_easy_getinfo(transfer.handle, CURLINFO_RESPONSE_CODE, &status);
            transfer.call->status = static_cast<int>(status);
        }
        transfer.call->AddBytes({bytes, size});
    });
}

int OnProgress(void* context, curl_off_t, curl_off_t downloaded, curl_off_t, curl_off_t uploaded) {
    auto& transfer = *static_cast<Transfer*>(context);
    if (downloaded + uploaded != transfer.moved) {
        transfer.moved = downloaded + uploaded;
        transfer.lastMoved = Clock::now();
    }
    return 0;
}

/// Returns the reason why a call can't be sent, or an empty text.
std::string Fault(const WebCall& call) {
    if (call.url.empty()) return "There is no address";
    const auto breaksLine = [](char c) { return static_cast<unsigned char>(c) <= ' '; };
    if (std::ranges::any_of(call.url, breaksLine) || std::ranges::any_of(call.method, breaksLine))
        return "The address is malformed";
    if (!std::ranges::all_of(call.headers, &WebHeader::IsWellFormed)) return "A header is malformed";
    return {};
}

double DelayOf(const WebCall& call) {
    const std::string* seconds = call.answerHeaders.Find(WebNetwork::LateHeader);
    return seconds ? std::atof(seconds->c_str()) : 0;
}

/// The hosts that are reached without a proxy: this machine, and those that the user has configured.
const std::string& WithoutProxy() {
    static const std::string hosts = [] {
        const char* named = std::getenv("no_proxy");
        return std::string("localhost,127.0.0.1,::1") + (named && *named ? "," + std::string(named) : "");
    }();
    return hosts;
}

}  // namespace

class WebNetwork::Thread {
public:
    explicit Thread(Player& player) : _player(player) {
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        _multi = ready == CURLE_OK ? curl_multi_init() : nullptr;
        if (!_multi) throw GameError("the network is not available");
        _thread = std::thread([this] { Run(); });
    }

    ~Thread() {
        _quits = true;
        curl_multi_wakeup(_multi);
        _thread.join();
        for (auto& transfer : _transfers) Release(*transfer);
        for (CURL* handle : _handles) curl_easy_cleanup(handle);
        curl_multi_cleanup(_multi);
    }

    void Add(std::shared_ptr<WebCall> call) {
        {
            const std::lock_guard lock(_mutex);
            _arriving.push_back(std::move(call));
        }
        _hasArriving = true;
        if (_isResting) curl_multi_wakeup(_multi);
    }

private:
    void Run() {
        while (!_quits) {
            TakeArriving();
            int running = 0;
            curl_multi_perform(_multi, &running);
            const bool hasEnded = TakeEnded();
            const int rest = Attend();
            if (hasEnded && _transfers.empty()) LingerForNext();
            _isResting = true;
            if (!_hasArriving && !_quits) curl_multi_poll(_multi, nullptr, 0, rest, nullptr);
            _isResting = false;
        }
    }

    /// Waits briefly, because the next request often follows at once. Sleeping and being woken would take longer than
    /// the request itself.
    void LingerForNext() {
        for (const auto end = Clock::now() + Linger; !_hasArriving && !_quits && Clock::now() < end;) {
        }
    }

    void TakeArriving() {
        if (!_hasArriving.exchange(false)) return;
        std::vector<std::shared_ptr<WebCall>> arriving;
        {
            const std::lock_guard lock(_mutex);
            arriving.swap(_arriving);
        }
        for (auto& call : arriving) {
            auto transfer = std::make_unique<Transfer>();
            transfer->call = std::move(call);
            try {
                std::string fault = Fault(*transfer->call);
                if (fault.empty()) fault = Begin(*transfer);
                if (fault.empty()) {
                    _transfers.push_back(std::move(transfer));
                    continue;
                }
                End(*transfer, std::move(fault));
            } catch (const std::exception& error) {
                End(*transfer, error.what());
            }
            Release(*transfer);
        }
    }

    std::string Begin(Transfer& transfer) {
        const WebCall& call = *transfer.call;
        CURL* handle = nullptr;
        if (_handles.empty()) {
            handle = curl_easy_init();
        } else {
            handle = _handles.back();
            _handles.pop_back();
        }
        if (!handle) return "The network is not available";
        transfer.handle = handle;

        for (const WebHeader& header : call.headers) {
            const bool isBlank = Trim(header.value).empty();  // libcurl omits empty headers unless they end with ";"
            const std::string line = isBlank ? header.name + ";" : header.name + ": " + header.value;
            transfer.headers = curl_slist_append(transfer.headers, line.c_str());
        }
        transfer.headers = curl_slist_append(transfer.headers, "Expect:");  // avoids a round trip before a long body
        const auto set = [handle](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
        set(CURLOPT_URL, call.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_NOPROXY, WithoutProxy().c_str());
        set(CURLOPT_HTTPHEADER, transfer.headers);
        if (!call.body.empty() || call.method == "POST") {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(call.body.size()));
            set(CURLOPT_POSTFIELDS, call.body.data());
        }
        if (call.method == "HEAD")
            set(CURLOPT_NOBODY, 1L);
        else if (call.method != (call.body.empty() ? "GET" : "POST"))
            set(CURLOPT_CUSTOMREQUEST, call.method.c_str());
        if (call.timeout > 0) set(CURLOPT_TIMEOUT_MS, std::max(1L, std::lround(std::min(call.timeout, 1e6) * 1000)));
        set(CURLOPT_ACCEPT_ENCODING, "gzip");
        set(CURLOPT_PREREQFUNCTION, &OnBeforeSending);
        set(CURLOPT_PREREQDATA, &transfer);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // a pending name look-up must not delay the end
        set(CURLOPT_BUFFERSIZE, 64L << 10);
        set(CURLOPT_ERRORBUFFER, transfer.detail);
        set(CURLOPT_HEADERFUNCTION, &OnHeader);
        set(CURLOPT_HEADERDATA, &transfer);
        set(CURLOPT_WRITEFUNCTION, &OnBody);
        set(CURLOPT_WRITEDATA, &transfer);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
        set(CURLOPT_XFERINFODATA, &transfer);
        set(CURLOPT_PRIVATE, &transfer);
        const CURLMcode added = curl_multi_add_handle(_multi, handle);
        return added == CURLM_OK ? std::string() : curl_multi_strerror(added);
    }

    bool TakeEnded() {
        bool hasEnded = false;
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            const CURLcode result = message->data.result;
            Transfer* transfer = nullptr;
            long status = 0;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
            std::string error;
            if (!transfer->refusal.empty()) {
                error = transfer->refusal;
            } else if (result == CURLE_GOT_NOTHING) {
                error = NoAnswer;  // the same message for new and reused connections
            } else if (result != CURLE_OK) {
                error = curl_easy_strerror(result);
                if (*transfer->detail && error != transfer->detail) error += ": " + std::string(transfer->detail);
            }
            if (error.empty() && !transfer->hasHeaders) error = "The connection ended within the headers";
            transfer->call->status = static_cast<int>(status);
            End(*transfer, std::move(error));
            Forget(transfer);
            hasEnded = true;
        }
        return hasEnded;
    }

    /// Ends stalled and aborted calls. Returns how many milliseconds the thread may sleep.
    int Attend() {
        const auto now = Clock::now();
        // Aborted calls must be noticed within a second, even if no data arrives.
        Clock::duration rest = std::chrono::seconds(_transfers.empty() ? 60 : 1);
        for (size_t i = 0; i < _transfers.size();) {
            Transfer& transfer = *_transfers[i];
            const auto untilStall = transfer.lastMoved + Span(transfer.call->stallTimeout) - now;
            bool ends = transfer.call->isAborted;
            if (!ends && untilStall <= Clock::duration::zero()) {
                End(transfer, "The server has fallen silent");
                ends = true;
            } else {
                rest = std::min(rest, untilStall);
            }
            if (ends)
                Forget(&transfer);
            else
                ++i;
        }
        return static_cast<int>(std::chrono::ceil<std::chrono::milliseconds>(rest).count());
    }

    /// Passes the answer to the player.
    void End(const Transfer& transfer, std::string error) {
        transfer.call->End(std::move(error));
        const bool isKeptBack = _isStepped && DelayOf(*transfer.call) > 0;
        if (!transfer.call->isAborted && !isKeptBack) _player.Post([call = transfer.call] { call->isDone = true; });
        transfer.call->isPosted = true;
    }

    void Release(Transfer& transfer) {
        if (!transfer.handle) return;
        curl_multi_remove_handle(_multi, transfer.handle);
        curl_easy_reset(transfer.handle);
        if (_handles.size() < KeptHandles)
            _handles.push_back(transfer.handle);
        else
            curl_easy_cleanup(transfer.handle);
        transfer.handle = nullptr;
    }

    void Forget(Transfer* transfer) {
        Release(*transfer);
        std::erase_if(_transfers, [&](const auto& one) { return one.get() == transfer; });
    }

    Player& _player;
    const bool _isStepped = _player.Settings().isStepped;
    CURLM* _multi = nullptr;
    std::atomic<bool> _quits{false};
    std::mutex _mutex;
    std::vector<std::shared_ptr<WebCall>> _arriving;  // guarded by the mutex
    std::atomic<bool> _hasArriving{false};
    std::atomic<bool> _isResting{false};  // sleeping until there is network traffic or a wake-up

    // Only used by the thread itself
    std::vector<std::unique_ptr<Transfer>> _transfers;
    std::vector<CURL*> _handles;  // to be reused

    std::thread _thread;
};

WebNetwork::WebNetwork() : _thread(std::make_unique<Thread>(Player::Current())) {}

WebNetwork::~WebNetwork() = default;

void WebNetwork::Start(std::shared_ptr<WebCall> call) {
    if (Player::Current().Settings().isStepped) _underWay.emplace_back(call, std::chrono::steady_clock::now());
    _thread->Add(std::move(call));
}

std::shared_ptr<void> WebNetwork::Expect() {
    auto answer = std::make_shared<char>();
    if (Player::Current().Settings().isStepped) _expected.emplace_back(answer, std::chrono::steady_clock::now());
    return answer;
}

void WebNetwork::AwaitAnswers(double frameSeconds) {
    using namespace std::chrono;
    const auto frameEnd = steady_clock::now() + duration_cast<nanoseconds>(duration<double>(frameSeconds));
    for (microseconds rest(100);; rest = std::min(rest * 5 / 4, microseconds(2000))) {
        std::erase_if(_underWay, [this](const auto& one) {
            const std::shared_ptr<WebCall> call = one.first.lock();
            if (!call || call->isAborted) return true;
            if (!call->isPosted) return false;
            if (const double delay = DelayOf(*call); delay > 0) _late.emplace_back(call, delay);
            return true;
        });
        std::erase_if(_expected, [](const auto& one) {
            return one.first.expired() || steady_clock::now() > one.second + Patience;
        });
        if (_underWay.empty() && _expected.empty()) break;
        const auto patience = isServerPrompt && isServerPrompt() ? seconds(30) : Patience;
        if (_expected.empty() && steady_clock::now() > std::max(frameEnd, _underWay.back().second + patience)) break;
        std::this_thread::sleep_for(rest);
    }
    DeliverLateAnswers(frameSeconds);
}

void WebNetwork::DeliverLateAnswers(double frameSeconds) {
    for (auto& [call, secondsLeft] : _late)
        if ((secondsLeft -= frameSeconds) <= 0 && !call->isAborted)
            Player::Current().Post([late = call] { late->isDone = true; });
    std::erase_if(_late, [](const auto& one) { return one.second <= 0; });
}

}  // namespace engine
