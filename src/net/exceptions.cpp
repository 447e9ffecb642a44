#include "net/exceptions.h"
#include "base/format.h"
#include "base/text.h"
#include "engine/web/WebRequest.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

template <class T>
Ptr<GameError> MakeRefusal(const BackendException& plain) {
    return Make<T>(plain.Message(), plain.ErrorClassification);
}

constexpr std::pair<std::string_view, Ptr<GameError> (*)(const BackendException&)> RefusalsByType[] = {
    {"NoDeviceCredentialsException", &MakeRefusal<NoDeviceCredentialsException>},
    {"NoSessionException", &MakeRefusal<NoSessionException>},
    {"InvalidDeviceCredentialsException", &MakeRefusal<InvalidDeviceCredentialsException>},
    {"InvalidSessionException", &MakeRefusal<InvalidSessionException>},
    {"ExpiredSessionException", &MakeRefusal<ExpiredSessionException>},
    {"UserIdNotAuthorized", &MakeRefusal<UserIdNotAuthorized>},
    {"UpdatePlayerNameFailedException", &MakeRefusal<UpdatePlayerNameFailedException>},
    {"UpdateMandatoryException", &MakeRefusal<UpdateMandatoryException>},
    {"PaymentValidationException", &MakeRefusal<PaymentValidationException>},
};

Ptr<GameError> RefusalOf(const engine::WebRequest& request) {
    const auto plain = Make<BackendException>(request.ErrorText(), request);
    if (!plain->ErrorClassification) return plain;
    for (const auto& [type, make] : RefusalsByType)
        if (type == plain->ErrorClassification->type) return make(*plain);
    return plain;
}

}  // namespace

BackendException::BackendException(std::string message, const std::exception& inner) : GameError(std::move(message)) {
    AddData("inner", inner.what());
}

BackendException::BackendException(std::string message, const engine::WebRequest& request)
    : GameError(std::move(message)) {
    Classification(request);
}

void BackendException::Classification(const engine::WebRequest& request) {
    ResponseBody = request.Text();
    try {
        ErrorClassification = JsonMapper::ToObject<BackendErrorClassification>(ResponseBody);
    } catch (const GameError& error) {
        DebugLog::Error("Could not parse reponse body on 500 exception, regular backend error will be handled");
        DebugLog::Error(error.Message());
        DebugLog::Error(ResponseBody);
    }
    IsRetryableException = !ErrorClassification;
}

Ptr<GameError> WWWErrorException::Parse(const engine::WebRequest& request) {
    const int status = request.Status() > 0 ? request.Status() : -1;
    const std::string error = request.ErrorText();
    if (status == 500) {
        Ptr<GameError> refusal = RefusalOf(request);
        DebugLog::Info("500 exception is parsed to {0}", refusal->TypeName());
        return refusal;
    }
    if (status >= 502 && status <= 504)
        return Make<GatewayException>(Format("Gateway Replied with Status {0}: {1}", {status, error}), error, status);
    if (Contains(error, WWW_DNS_AUTO_BAN))
        return Make<WWWDnsAutoBan>(Format("WWW got error '{0}', will auto retry after delay", {error}));
    return Make<HttpException>(Format("WWW return error status {0}: {1}", {status, error}));
}

std::string FullText(const GameError& error) {
    return error.TypeName() + ": " + error.Message() + "\n" + error.CallStack();
}

}  // namespace Diza
