#include "net/tools/NetworkHttp.h"
#include "engine/web/WebRequest.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

void NetworkHttp::Send(const char* method, std::string payload, std::string url, HttpSuccessCallback onSuccess,
                       HttpErrorCallback onError, const Headers& header) {
    const auto request = Make<engine::WebRequest>(std::move(url), method);
    for (const auto& [name, value] : header) request->SetHeader(name, value);
    request->SetBody(std::move(payload));
    request->SetTimeout(_timeout);
    request->Send();
    _routines.StartCoroutine(Await(request, std::move(onSuccess), std::move(onError)));
}

engine::Routine NetworkHttp::Await(Ptr<engine::WebRequest> request, HttpSuccessCallback onSuccess,
                                   HttpErrorCallback onError) {
    co_yield request;
    const bool hasBytes = !request->Bytes().empty();
    const HttpResponse response{request->Status(), hasBytes ? std::optional(request->Text()) : std::nullopt,
                                request->Headers()};
    if (request->Failed() || request->Status() < 200 || request->Status() > 299) {
        if (onError) onError(request->ErrorText(), response);
    } else if (onSuccess) {
        onSuccess(hasBytes ? std::optional(request->Bytes()) : std::nullopt, response);
    }
}

}  // namespace Diza
