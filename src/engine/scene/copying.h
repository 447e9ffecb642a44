#pragma once
#include "engine/scene/Class.h"

namespace engine {

/// Copies the described fields of components. Plain values are assigned, records behind a Ptr are copied too, and
/// references into the source tree are redirected to the copy.
class FieldCopier {
public:
    /// Registers an object and its copy. All pairs must be registered before the first Copy.
    void Pair(const base::Object& source, base::Object& copy) { _pairs.emplace_back(&source, &copy); }
    void Copy(const Class& which, void* to, const void* from);

private:
    void CopyValue(const Kind& kind, void* to, const void* from);
    void Mend(const Kind& kind, void* to, const void* from);
    base::Object* CopyOf(const base::Object* source);

    std::vector<std::pair<const base::Object*, base::Object*>> _pairs;
    bool _isSorted = false;
};

}  // namespace engine
