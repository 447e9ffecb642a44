#pragma once
#include "engine/json/Json.h"

namespace Diza {

/// The strict reading that JsonParser and JsonMapper share: a value must have its field's type and fit into it, and
/// null is allowed only for a field that can be absent.
class RecordReader : public engine::JsonReader {
public:
    /// Enumerations are always accepted as numbers, and with `takesEnumNames` also by name.
    explicit RecordReader(bool takesEnumNames) : _takesEnumNames(takesEnumNames) {}

    void Read(engine::JsonNode node, const Kind& kind, void* to) override;

    /// Whether reading values has begun. Until then, an error means that the text is no valid JSON.
    bool HasBegun() const { return _hasBegun; }

protected:
    /// Reads a JSON object into a Ptr to a record.
    virtual void ReadShared(engine::JsonNode node, const Kind& kind, void* to) {
        Read(node, kind.element(), kind.add(to, nullptr));
    }

private:
    void ReadOther(engine::JsonNode node, const Kind& kind, void* to);
    [[noreturn]] void Refuse(engine::JsonNode node, const Kind& kind) const;

    bool _takesEnumNames;
    bool _hasBegun = false;
};

/// The result of reading a T: a Ptr for a record, which may be absent, and else the T itself.
template <class T>
using JsonResult = std::conditional_t<HasFields<T>, Ptr<T>, T>;

/// "01/31/2019 23:59:59", as the object mapper writes moments.
std::string MomentText(DateTime moment);
std::optional<DateTime> ParseMoment(std::string_view text);

/// Writes a kind's type as people read it.
std::string KindText(const Kind& kind);

}  // namespace Diza
