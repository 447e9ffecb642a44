#pragma once
#include "base/OrderedMap.h"
#include <atomic>
#include <memory>

namespace engine {

struct WebHeader {
    std::string name;
    std::string value;

    /// False for what would break a request apart.
    bool IsWellFormed() const;
};

/// Takes the body of a good answer as it arrives, on the line's own thread. A GameError ends the request with its text.
class IWebSink {
public:
    virtual ~IWebSink() = default;
    virtual void Write(std::string_view bytes) = 0;
    /// The body is complete.
    virtual void Finish() = 0;
};

/// One request on its way. The asker fills the first half and then leaves it alone; the second half belongs to the line
/// until `isDone` is set, which happens early in a frame.
struct WebCall {
    std::string url;  // or an absolute path of a local file
    std::string method = "GET";
    std::vector<WebHeader> headers;
    std::string body;
    double timeout = 0;              // seconds for the whole request; 0: none
    double stallTimeout = 30;        // seconds without a byte in either direction
    int64_t sizeLimit = 256 << 20;   // of a body that is kept in memory
    std::shared_ptr<IWebSink> sink;  // none: the body is kept in memory, as that of an HTTP error always is

    int status = 0;
    OrderedMap<std::string, std::string> answerHeaders;  // names in capital letters
    std::string bytes;
    std::string networkError;
    std::atomic<int64_t> downloaded{0};  // may be read at any time
    std::atomic<bool> isAborted{false};
    std::atomic<bool> isPosted{false};  // the next frame will find it done
    bool isDone = false;

    /// The status line starts the headers anew; a repeated header joins its values, cookies with one a line. Control
    /// characters in a value read as blanks: the game sends some values back.
    void AddHeaderLine(std::string_view line);
    /// Passes a piece of the body on. Throws a GameError when the limit is passed or the sink refuses.
    void AddBytes(std::string_view bytes);
    /// No more comes. Without an error so far the sink has the last word; after one, it is let go.
    void End(std::string error);
};

/// What carries requests: the network, or a stand-in. An answer never arrives inside Start.
class IWebLine {
public:
    virtual ~IWebLine() = default;
    /// A call that is marked as aborted later needs no answer any more.
    virtual void Start(std::shared_ptr<WebCall> call) = 0;

    static IWebLine& Current();
    /// Takes the place of the network; none gives it back.
    static void SetCurrent(IWebLine* line);
};

}  // namespace engine
