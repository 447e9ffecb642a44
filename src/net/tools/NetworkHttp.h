#pragma once
#include "base/OrderedMap.h"
#include "engine/scene/Routine.h"

namespace engine {
class WebRequest;
}

namespace Diza {

class ICoroutineService;

struct HttpResponse {
    int64_t StatusCode = 0;           // 0 when no answer has arrived
    std::optional<std::string> Body;  // as text; not set when the answer has no bytes
    OrderedMap<std::string, std::string> Headers;
};

/// `bytes` is the body of the answer, not set when it has none. The response contains the same body as text.
using HttpSuccessCallback = std::function<void(const std::optional<std::string>& bytes, const HttpResponse&)>;
using HttpErrorCallback = std::function<void(const std::string& errorMessage, const HttpResponse&)>;

/// Plain web requests, for what doesn't go to the game server. A payload is sent byte for byte, be it text or not.
/// Every status outside 200 to 299 is an error. Callbacks may be empty.
class ICoreNetworkHttp {
public:
    using Headers = OrderedMap<std::string, std::string>;

    virtual ~ICoreNetworkHttp() = default;

    virtual void Get(std::string url, HttpSuccessCallback successCallback, HttpErrorCallback errorCallback,
                     const Headers& header) = 0;
    virtual void Post(std::string payload, std::string url, HttpSuccessCallback successCallback,
                      HttpErrorCallback errorCallback, const Headers& header) = 0;
    virtual void Put(std::string payload, std::string url, HttpSuccessCallback successCallback,
                     HttpErrorCallback errorCallback, const Headers& header) = 0;
    /// In seconds, for all requests from now on; 0 means no time-out.
    virtual void SetTimeout(int timeout) = 0;
};

class NetworkHttp final : public Object, public ICoreNetworkHttp {
public:
    explicit NetworkHttp(ICoroutineService& routines) : _routines(routines) {}

    void Get(std::string url, HttpSuccessCallback successCallback, HttpErrorCallback errorCallback,
             const Headers& header) override {
        Send("GET", {}, std::move(url), std::move(successCallback), std::move(errorCallback), header);
    }
    void Post(std::string payload, std::string url, HttpSuccessCallback successCallback,
              HttpErrorCallback errorCallback, const Headers& header) override {
        Send("POST", std::move(payload), std::move(url), std::move(successCallback), std::move(errorCallback), header);
    }
    void Put(std::string payload, std::string url, HttpSuccessCallback successCallback, HttpErrorCallback errorCallback,
             const Headers& header) override {
        Send("PUT", std::move(payload), std::move(url), std::move(successCallback), std::move(errorCallback), header);
    }
    void SetTimeout(int timeout) override { _timeout = timeout; }

private:
    void Send(const char* method, std::string payload, std::string url, HttpSuccessCallback onSuccess,
              HttpErrorCallback onError, const Headers& header);
    engine::Routine Await(Ptr<engine::WebRequest> request, HttpSuccessCallback onSuccess, HttpErrorCallback onError);

    ICoroutineService& _routines;
    int _timeout = 0;
};

}  // namespace Diza
