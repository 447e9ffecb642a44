#pragma once
#include "base/fields.h"

namespace Diza {

/// JSON reads `{}` and `null` as no record. This fails with the place of the first such entry in a list or map of a
/// record, or of a record inside it; it doesn't look into the entries. The field named `exception` may have them.
void RefuseEmptyEntries(const Kind& kind, const void* record, const std::string& name, std::string_view exception = {});

}  // namespace Diza
