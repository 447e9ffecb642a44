#pragma once
#include "engine/web/WebCall.h"

namespace engine {
class WebRequest;
}

namespace Diza {

class ICookieStore {
public:
    virtual ~ICookieStore() = default;
    virtual void ReadCookies(const engine::WebRequest& reply) = 0;
    virtual void AddCookies(std::vector<engine::WebHeader>& headers) const = 0;
};

/// The cookies of the last answer that had any, without their attributes.
class CookieStore final : public ICookieStore {
public:
    void ReadCookies(const engine::WebRequest& reply) override;
    void AddCookies(std::vector<engine::WebHeader>& headers) const override;

private:
    std::string _cookies;  // "a=1; b=2"
};

}  // namespace Diza
