#pragma once
#include "base/fields.h"

namespace Diza {

/// Throws an error that names the first null entry in a list or map of the record, or of a record inside it. JSON's
/// `{}` and `null` are both read as null. The entries themselves aren't searched. The field named `exception` may have
/// null entries.
void RefuseEmptyEntries(const base::Kind& kind, const void* record, const std::string& name,
                        std::string_view exception = {});

}  // namespace Diza
