#pragma once
#include "engine/json/Json.h"

namespace Diza {

/// Reads JSON into records the way both the server's answers and the game's own texts want it: a value must be of its
/// field's kind and fit it, and null is only for what can be absent.
class RecordReader : public engine::JsonReader {
public:
    /// Enumerations always come as numbers; some texts also write their names.
    explicit RecordReader(bool takesEnumNames) : _takesEnumNames(takesEnumNames) {}

    void Read(engine::JsonNode node, const Kind& kind, void* to) override;

    /// False as long as the grammar of a text has not been found in order.
    bool HasBegun() const { return _hasBegun; }

protected:
    /// An object for a Ptr to a record.
    virtual void ReadShared(engine::JsonNode node, const Kind& kind, void* to) {
        Read(node, kind.element(), kind.add(to, nullptr));
    }

private:
    void ReadOther(engine::JsonNode node, const Kind& kind, void* to);
    [[noreturn]] void Refuse(engine::JsonNode node, const Kind& kind) const;

    bool _takesEnumNames;
    bool _hasBegun = false;
};

/// What reading a T gives: a record may be none.
template <class T>
using JsonResult = std::conditional_t<HasFields<T>, Ptr<T>, T>;

/// "01/31/2019 23:59:59", as the object mapper writes moments.
std::string MomentText(DateTime moment);
std::optional<DateTime> ParseMoment(std::string_view text);

/// Writes a kind's type as people read it.
std::string KindText(const Kind& kind);

}  // namespace Diza
