#include "base/enums.h"

namespace base {

std::string_view EnumTable::NameOf(int64_t value) const {
    for (const EnumRow& row : rows)
        if (row.value == value) return row.name;
    return {};
}

std::optional<int64_t> EnumTable::ValueOf(std::string_view name) const {
    for (const EnumRow& row : rows)
        if (row.name == name) return row.value;
    return std::nullopt;
}

}  // namespace base
