#include "net/AsyncJsonLoader.h"
#include "foundation/Foundation.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/faults.h"

namespace Diza {

AnyJsonLoader::AnyJsonLoader(std::string json, ReplyType type, AnyReplyCallback onFinish)
    : _json(std::move(json)), _type(type), _onFinish(std::move(onFinish)), _thread([this] { Parse(); }) {}

void AnyJsonLoader::WaitUntilFinish() {
    if (std::exchange(_hasFinished, true)) return;
    _thread.join();
    // The callback may destroy this loader, so its members are moved out first.
    const AnyReply result = std::move(_result);
    if (const AnyReplyCallback onFinish = std::move(_onFinish)) onFinish(result);
}

void AnyJsonLoader::Parse() {
    const std::string name = _type.Name();
    try {
        _result = _type.read(_json, name);
    } catch (const std::exception& error) {
        Foundation::OnMainThread([name, fault = GameError(error.what())] {
            const std::string reason = StringUtils::SafeFormat(
                "Error while parsing json of type {0}, error message: {1}", name, fault.Message());
            RecordFault("[AsyncJsonLoader]", reason, &fault);
        });
    }
}

}  // namespace Diza
