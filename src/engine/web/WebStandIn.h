#pragma once
#include "base/Event.h"
#include "engine/web/WebCall.h"
#include <functional>

namespace engine {

/// Takes the place of the network as long as it lives: a table from address to answer.
class WebStandIn final : public IWebLine {
public:
    struct Answer {
        int status = 200;
        std::string body;
        std::vector<WebHeader> headers;
        double delay = 0;          // seconds of unscaled time
        std::string networkError;  // instead of an answer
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

    /// The address without its query stands for every query. An address that is not in the table can't be resolved.
    void Set(std::string url, Answer answer);
    void SetHandler(std::string url, std::function<Answer(const Question&)> answer);

    /// Everything so far, in order.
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
