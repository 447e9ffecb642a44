#pragma once
#include "base/Ptr.h"
#include "engine/scene/Routine.h"
#include "engine/web/WebCall.h"
#include <filesystem>

namespace engine {

class AssetBundle;
struct Hash128;

/// One HTTP request, or the reading of a local file when the address is an absolute path. The answer arrives early in a
/// frame. There is no store of cookies, and redirects are not followed: a signed request is meant for one address.
/// Dropping the last holder aborts.
class WebRequest final : public AsyncOperation {
public:
    explicit WebRequest(std::string url, std::string method = "GET");
    ~WebRequest() override;
    WebRequest(const WebRequest&) = delete;
    WebRequest& operator=(const WebRequest&) = delete;

    /// Answered from the device's cache when it holds this version of the file, else downloaded into it.
    static Ptr<WebRequest> ForBundle(std::string url, const Hash128& hash);

    // Before Send; later it is an error

    const std::string& Url() const { return _call->url; }
    /// Sent in the order they were first set; a repeated name replaces its value.
    void SetHeader(std::string_view name, std::string value);
    /// Sent byte for byte.
    void SetBody(std::string bytes) { Unsent().body = std::move(bytes); }
    /// Seconds for the whole request; 0 is none. 30 seconds without a byte end a request in any case.
    void SetTimeout(double seconds) { Unsent().timeout = seconds; }
    void SetStallTimeout(double seconds) { Unsent().stallTimeout = seconds; }
    /// A longer answer is an error.
    void SetSizeLimit(int64_t bytes) { Unsent().sizeLimit = bytes; }

    void Send();
    /// Ends the request as a network error, in the next frame.
    void Abort();

    // The answer

    bool IsDone() const override { return _call->isDone; }
    bool Failed() const override { return IsNetworkError() || IsHttpError(); }
    bool IsNetworkError() const { return IsDone() && !_call->networkError.empty(); }
    /// 400 and above.
    bool IsHttpError() const { return IsDone() && _call->status >= 400; }
    /// 0 without an answer. A local file that was read answers 200.
    int Status() const { return IsDone() ? _call->status : 0; }
    /// Never holds what was sent.
    std::string ErrorText() const override;

    /// The body, also after HTTP errors; empty until the request is done.
    const std::string& Bytes() const;
    /// The body as text: without a byte order mark, and bytes that are no UTF-8 read as U+FFFD.
    std::string Text() const;
    /// Grows while the answer arrives.
    int64_t DownloadedBytes() const { return _call->downloaded; }

    /// Empty when missing. Names ignore case. "STATUS" is the status line; "SET-COOKIE" holds one cookie a line.
    std::string Header(std::string_view name) const;
    /// With names in capital letters.
    const OrderedMap<std::string, std::string>& Headers() const;

    /// Of a successful request for one; the same at every call. It stays loaded until its Unload.
    Ptr<AssetBundle> Bundle();

private:
    /// Once sent, the call belongs to the line.
    WebCall& Unsent();

    std::shared_ptr<WebCall> _call;
    bool _isSent = false;
    bool _isForBundle = false;
    std::filesystem::path _bundleFile;  // in the cache; empty when the address has no usable name
    Ptr<AssetBundle> _bundle;
};

}  // namespace engine
