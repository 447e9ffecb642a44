#pragma once
#include <string>

namespace engine {

/// Shows an address outside of the game: in the browser or in the store.
class UrlOpener {
public:
    virtual ~UrlOpener() = default;
    /// Returns false unless the scheme is http, https or market.
    virtual bool Open(const std::string& address) = 0;
};

}  // namespace engine
