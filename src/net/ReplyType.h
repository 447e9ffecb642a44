#pragma once
#include "foundation/json/JsonParser.h"
#include <functional>

namespace Diza {

class IBackendResponse;

/// A record of any class that was read from JSON; null when there is none.
using AnyReply = std::shared_ptr<void>;
using AnyReplyCallback = std::function<void(const AnyReply&)>;

template <class T>
using ReplyCallback = std::function<void(const Ptr<T>&)>;
using RequestErrorCallback = std::function<void(const Ptr<GameError>&)>;

/// The class that a reply is read into. It lets the senders work on replies of every class without being templates.
struct ReplyType {
    const std::type_info* type = nullptr;
    AnyReply (*read)(std::string_view json, std::string_view name) = nullptr;
    /// Null for a class that can't carry a state diff.
    IBackendResponse* (*asResponse)(void* reply) = nullptr;

    std::string Name() const { return ReadableName(type->name()); }

    template <class T>
    static ReplyType Of() {
        return {&typeid(T), [](std::string_view json, std::string_view name) -> AnyReply {
                    auto read = JsonParser::Deserialize<T>(json, name);
                    if constexpr (std::is_same_v<decltype(read), T>)  // a list or a map
                        return std::make_shared<T>(std::move(read));
                    else
                        return std::move(read).Shared();
                }};
    }
    /// For a class derived from IBackendResponse.
    template <class T>
    static ReplyType OfResponse() {
        ReplyType made = Of<T>();
        made.asResponse = [](void* reply) -> IBackendResponse* { return static_cast<T*>(reply); };
        return made;
    }

    /// An empty callback stays empty.
    template <class T>
    static AnyReplyCallback Untyped(ReplyCallback<T> callback) {
        if (!callback) return {};
        return [callback = std::move(callback)](const AnyReply& reply) {
            callback(Ptr<T>(std::static_pointer_cast<T>(reply)));
        };
    }
};

}  // namespace Diza
