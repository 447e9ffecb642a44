#include "engine/scene/copying.h"
#include <algorithm>
#include <unordered_map>

namespace engine {
namespace {

/// Whether plain assignment makes a complete copy. Recursive types don't count as plain.
bool IsPlain(const Kind& kind) {
    static std::unordered_map<const Kind*, bool> known;
    const auto [place, isNew] = known.try_emplace(&kind, false);
    if (!isNew) return place->second;
    bool isPlain = kind.assign != nullptr;
    if (kind.form == Form::Shared || kind.form == Form::Reference)
        isPlain = false;
    else if (kind.form == Form::Record)
        for (const Field& field : kind.fields()) isPlain = isPlain && IsPlain(field.kind());
    else if (kind.element)
        isPlain = isPlain && IsPlain(kind.element());
    return known[&kind] = isPlain;
}

struct PlannedField {
    size_t offset;
    const Kind* kind;
    bool isPlain;
};

const std::vector<PlannedField>& PlanOf(const Class& which) {
    static std::unordered_map<const Class*, std::vector<PlannedField>> plans;
    const auto [place, isNew] = plans.try_emplace(&which);
    if (isNew)
        for (const Field& field : which.Fields())
            place->second.push_back({field.offset, &field.kind(), IsPlain(field.kind())});
    return place->second;
}

}  // namespace

void FieldCopier::Copy(const Class& which, void* to, const void* from) {
    for (const PlannedField& field : PlanOf(which)) {
        void* target = static_cast<char*>(to) + field.offset;
        const void* source = static_cast<const char*>(from) + field.offset;
        if (field.isPlain)
            field.kind->assign(target, source);
        else
            CopyValue(*field.kind, target, source);
    }
}

void FieldCopier::CopyValue(const Kind& kind, void* to, const void* from) {
    if (kind.assign) {
        kind.assign(to, from);
        Mend(kind, to, from);
    } else if (kind.form == Form::Record) {
        for (const Field& field : kind.fields()) CopyValue(field.kind(), field.In(to), field.In(from));
    }
}

/// Called after `to` was assigned from `from`. Replaces everything that the copy must not share with the source.
void FieldCopier::Mend(const Kind& kind, void* to, const void* from) {
    switch (kind.form) {
    case Form::Reference:
        if (base::Object* copy = CopyOf(kind.get(from))) kind.set(to, copy);
        break;
    case Form::Shared:
        if (void* copy = kind.copy(to, from)) Mend(kind.element(), copy, kind.at(const_cast<void*>(from), 0));
        break;
    case Form::Record:
        for (const Field& field : kind.fields())
            if (!IsPlain(field.kind())) Mend(field.kind(), field.In(to), field.In(from));
        break;
    case Form::List:
    case Form::Map:
    case Form::Optional:
        if (!IsPlain(kind.element()))
            for (size_t i = 0, count = kind.count(from); i < count; ++i)
                Mend(kind.element(), kind.at(to, i), kind.at(const_cast<void*>(from), i));
        break;
    default:
        break;
    }
}

base::Object* FieldCopier::CopyOf(const base::Object* source) {
    if (!source) return nullptr;
    if (!_isSorted) std::ranges::sort(_pairs);
    _isSorted = true;
    const auto place = std::ranges::lower_bound(_pairs, source, {}, &decltype(_pairs)::value_type::first);
    return place != _pairs.end() && place->first == source ? place->second : nullptr;
}

}  // namespace engine
