#pragma once
#include "base/OrderedMap.h"
#include <atomic>
#include <memory>

namespace engine {

struct WebHeader {
    std::string name;
    std::string value;

    /// Returns false if the header would corrupt the request, for example by a line break.
    bool IsWellFormed() const;
};

/// Receives the body of a successful answer piece by piece, on the network's thread. If it throws a GameError, the
/// request fails with this message.
class IWebSink {
public:
    virtual ~IWebSink() = default;
    virtual void Write(std::string_view bytes) = 0;
    /// Called when the body is complete.
    virtual void Finish() = 0;
};

/// A request that is being processed. The sender fills the first half and then must not change it. The second half
/// belongs to the IWebLine until `isDone` is set, which happens early in a frame.
struct WebCall {
    std::string url;  // or the absolute path of a local file
    std::string method = "GET";
    std::vector<WebHeader> headers;
    std::string body;
    double timeout = 0;              // seconds for the whole request; 0 means no limit
    double stallTimeout = 30;        // seconds without any data in either direction
    int64_t sizeLimit = 256 << 20;   // for a body that is kept in memory
    std::shared_ptr<IWebSink> sink;  // null: the body is kept in memory, as that of an HTTP error always is

    int status = 0;
    OrderedMap<std::string, std::string> answerHeaders;  // names in upper case
    std::string bytes;
    std::string networkError;
    std::atomic<int64_t> downloaded{0};  // may be read at any time, by any thread
    std::atomic<bool> isAborted{false};
    std::atomic<bool> isPosted{false};  // the next frame will set isDone
    bool isDone = false;

    /// Adds a line of the answer's headers; a status line clears the earlier ones. The values of repeated headers are
    /// joined, cookies with one per line. Control characters in a value become blanks, because the game sends some
    /// values back.
    void AddHeaderLine(std::string_view line);
    /// Receives a piece of the body. Throws a GameError if the size limit is exceeded or the sink refuses it.
    void AddBytes(std::string_view bytes);
    /// Ends the answer. Without an error so far, the sink's Finish may still fail. After an error the sink is released.
    void End(std::string error);
};

/// The carrier of requests: the network or a stand-in. An answer never arrives inside Start.
class IWebLine {
public:
    virtual ~IWebLine() = default;
    /// Starts a request. If it is aborted later, no answer is needed.
    virtual void Start(std::shared_ptr<WebCall> call) = 0;

    static IWebLine& Current();
    /// Replaces the network. Null restores it.
    static void SetCurrent(IWebLine* line);
};

}  // namespace engine
