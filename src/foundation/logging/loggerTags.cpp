#include "foundation/logging/loggerTags.h"

#include <algorithm>

namespace Diza {

namespace {

template <class E>
LoggerTagType TypeOf() {
    return {LoggerTagFullName(E{}), &NamesOf<E>()};
}

const LoggerTagType types[] = {
    TypeOf<LoggerDavorudad>(),   TypeOf<TessanRedirectCategory>(),
    TypeOf<CoreLoggerTags>(),    TypeOf<CoreChatLoggerEnum>(),
    TypeOf<ShopLoggerEnum>(),    TypeOf<LoggerSSO>(),
    TypeOf<LoggerPayment>(),     TypeOf<CoreLoggerdavorudadassetdependencycachetessanEnum>(),
    TypeOf<NetworkLoggerEnum>(), TypeOf<FsmLogEnum>(),
};

}  // namespace

const LoggerTagType* LoggerTagType::Find(std::string_view fullName) {
    const auto found =
        std::find_if(std::begin(types), std::end(types), [&](const auto& type) { return type.fullName == fullName; });
    return found == std::end(types) ? nullptr : found;
}

std::optional<LoggerTag> LoggerTag::Find(const LoggerTagType& type, std::string_view name) {
    for (const EnumRow& row : type.names->rows)
        if (row.name == name) return LoggerTag(type, row.name);
    return std::nullopt;
}

}  // namespace Diza
