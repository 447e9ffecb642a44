#pragma once
#include "net/ReplyType.h"
#include <thread>

namespace Diza {

/// Reads one JSON text on a thread of its own, which starts at once. For a text that can't be read, the result is null,
/// and the error is reported in a later frame.
class AnyJsonLoader {
public:
    AnyJsonLoader(std::string json, ReplyType type, AnyReplyCallback onFinish);
    AnyJsonLoader(const AnyJsonLoader&) = delete;
    AnyJsonLoader& operator=(const AnyJsonLoader&) = delete;

    /// Blocks until the text is read, then runs the callback on this thread. A second call does nothing.
    void WaitUntilFinish();

private:
    void Parse();

    std::string _json;
    ReplyType _type;
    AnyReply _result;
    AnyReplyCallback _onFinish;
    bool _hasFinished = false;
    std::jthread _thread;  // last, so that it is joined before the other members are destroyed
};

/// A loader for records of class T.
template <class T>
class AsyncJsonLoader final : public AnyJsonLoader {
public:
    AsyncJsonLoader(std::string json, ReplyCallback<T> onFinish)
        : AnyJsonLoader(std::move(json), ReplyType::Of<T>(), ReplyType::Untyped<T>(std::move(onFinish))) {}
};

}  // namespace Diza
