#pragma once
#include "base/Event.h"
#include "engine/web/WebCall.h"
#include <functional>

namespace engine {

/// Replaces the network during its lifetime. It answers from a table of addresses.
class WebStandIn final : public IWebLine {
public:
    struct Answer {
        int status = 200;
        std::string body;
        std::vector<WebHeader> headers;
        double delay = 0;          // in seconds of unscaled time
        std::string networkError;  // if set, the request fails with this error
    };
    struct Question {
        std::string url;
        std::string method;
        std::vector<WebHeader> headers;
        std::string body;
    };

    WebStandIn();
    ~WebStandIn() override;
    WebStandIn(const WebStandIn&) = delete;

    /// An address without a query also answers requests with any query. Requests to unknown addresses fail.
    void Set(std::string url, Answer answer);
    void SetHandler(std::string url, std::function<Answer(const Question&)> answer);

    /// All requests so far, in order.
    const std::vector<Question>& Asked() const { return _asked; }

    void Start(std::shared_ptr<WebCall> call) override;

private:
    OrderedMap<std::string, std::function<Answer(const Question&)>> _answers;
    std::vector<Question> _asked;
    struct Pending {
        std::shared_ptr<WebCall> call;
        Answer answer;
        double due;
    };
    void Deliver();
    std::vector<Pending> _pending;
    Subscription _frames;
};

}  // namespace engine
