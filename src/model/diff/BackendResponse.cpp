#include "model/diff/BackendResponse.h"

namespace Diza {

Ptr<ParsedUserStateDiff> DiffOf(const ReplyType& type, const AnyReply& reply) {
    if (*type.type == typeid(ParsedUserStateDiff))
        return Ptr<ParsedUserStateDiff>(std::static_pointer_cast<ParsedUserStateDiff>(reply));
    const IBackendResponse* response = type.asResponse ? type.asResponse(reply.get()) : nullptr;
    return response && response->ContainsUserStateDiff() ? response->UserStateDiff() : nullptr;
}

}  // namespace Diza
