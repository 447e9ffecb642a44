#pragma once
#include "base/OrderedMap.h"
#include <optional>

namespace Diza {

using StompHeaderMap = OrderedMap<std::string, std::string>;

class IStompMessage {
public:
    virtual ~IStompMessage() = default;

    virtual const std::string& Command() const = 0;
    virtual const std::string& Body() const = 0;
    virtual bool HasHeader(std::string_view headerName) const = 0;
    virtual void SetHeader(std::string_view key, std::string value) = 0;
    virtual bool TryGetHeader(std::string_view key, std::string& value) const = 0;
    /// Returns nothing when the frame has no such header.
    virtual std::optional<std::string> operator[](std::string_view key) const = 0;
    /// Returns the frame as it is sent.
    virtual std::string ToString() const = 0;
};

/// One frame of the push channel, in UTF-8. Headers are not escaped in either direction.
class StompMessage : public IStompMessage {
public:
    explicit StompMessage(std::string command = {}, StompHeaderMap headers = {})
        : _command(std::move(command)), _headers(std::move(headers)) {}
    StompMessage(std::string command, std::string body, StompHeaderMap headers)
        : _command(std::move(command)), _headers(std::move(headers)), _body(std::move(body)) {}

    /// Never fails: a text that isn't a frame gives a message with an unknown command.
    static StompMessage FromMessage(std::string_view text);

    const std::string& Command() const override { return _command; }
    const std::string& Body() const override { return _body; }
    const StompHeaderMap& Headers() const { return _headers; }
    bool HasHeader(std::string_view headerName) const override { return _headers.Has(headerName); }
    void SetHeader(std::string_view key, std::string value) override { _headers.Set(key, std::move(value)); }
    bool TryGetHeader(std::string_view key, std::string& value) const override;
    std::optional<std::string> operator[](std::string_view key) const override;
    std::string ToString() const override;

protected:
    void SetBody(std::string body) { _body = std::move(body); }

private:
    std::string _command;
    StompHeaderMap _headers;
    std::string _body;
};

}  // namespace Diza
