#include "net/transport/CookieStore.h"
#include "base/text.h"
#include "engine/web/WebRequest.h"

namespace Diza {

void CookieStore::ReadCookies(const engine::WebRequest& reply) {
    const std::string lines = reply.IsDone() ? reply.Header("SET-COOKIE") : "";
    if (lines.empty()) return;
    std::vector<std::string> pairs;
    for (const std::string& line : Split(lines, '\n'))
        if (!line.empty()) pairs.push_back(line.substr(0, line.find("; ")));
    _cookies = Join(pairs, "; ");
}

void CookieStore::AddCookies(std::vector<engine::WebHeader>& headers) const {
    if (!_cookies.empty()) headers.push_back({"COOKIE", _cookies});
}

}  // namespace Diza
