#pragma once
#include "base/Ptr.h"
#include "engine/scene/Routine.h"
#include "engine/web/WebCall.h"
#include <filesystem>

namespace engine {

class AssetBundle;
struct Hash128;

/// An HTTP request, or the reading of a local file if the address is an absolute path. The answer arrives early in a
/// frame. Cookies aren't stored and redirects aren't followed, because a signed request is valid for one address only.
/// Dropping the last Ptr aborts the request.
class WebRequest final : public AsyncOperation {
public:
    explicit WebRequest(std::string url, std::string method = "GET");
    ~WebRequest() override;
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;

    /// Loads a bundle from the device's cache if it has this version, else downloads it into the cache.
    static Ptr<WebRequest> ForBundle(std::string url, const Hash128& hash);

    // Before Send. Later calls throw.

    const std::string& Url() const { return _call->url; }
    /// Headers are sent in the order in which they were first set. Setting a name again replaces its value.
    void SetHeader(std::string_view name, std::string value);
    /// The bytes are sent unchanged.
    void SetBody(std::string bytes) { Unsent().body = std::move(bytes); }
    /// The limit in seconds for the whole request; 0 means none. By default, 30 seconds without any data also end a
    /// request.
    void SetTimeout(double seconds) { Unsent().timeout = seconds; }
    void SetStallTimeout(double seconds) { Unsent().stallTimeout = seconds; }
    /// A longer answer makes the request fail.
    void SetSizeLimit(int64_t bytes) { Unsent().sizeLimit = bytes; }

    void Send();
    /// Ends the request with a network error in the next frame.
    void Abort();

    // The answer

    bool IsDone() const override { return _call->isDone; }
    bool Failed() const override { return IsNetworkError() || IsHttpError(); }
    bool IsNetworkError() const { return IsDone() && !_call->networkError.empty(); }
    /// Whether the status is 400 or above.
    bool IsHttpError() const { return IsDone() && _call->status >= 400; }
    /// The HTTP status; 0 without an answer. Reading a local file gives 200.
    int Status() const { return IsDone() ? _call->status : 0; }
    /// The text never contains data that was sent.
    std::string ErrorText() const override;

    /// The body, also of an HTTP error. It is empty until the request is done.
    const std::string& Bytes() const;
    /// The body as text, without a byte order mark. Invalid UTF-8 is read as U+FFFD.
    std::string Text() const;
    /// Increases while the answer arrives.
    int64_t DownloadedBytes() const { return _call->downloaded; }

    /// Returns an empty text if there is no such header. Names ignore case. "STATUS" is the status line, and
    /// "SET-COOKIE" has one cookie per line.
    std::string Header(std::string_view name) const;
    /// All headers, with names in upper case.
    const OrderedMap<std::string, std::string>& Headers() const;

    /// The bundle of a successful request made by ForBundle. Every call returns the same one. It stays loaded until its
    /// Unload.
    Ptr<AssetBundle> Bundle();

private:
    /// The call, for changes before Send. Throws if the request was sent already.
    WebCall& Unsent();

    std::shared_ptr<WebCall> _call;
    bool _isSent = false;
    bool _isForBundle = false;
    std::filesystem::path _bundleFile;  // in the cache; empty if the address contains no usable name
    Ptr<AssetBundle> _bundle;
};

}  // namespace engine
