#pragma once
#include "foundation/json/JSONNode.h"

namespace Diza {

/// Writes any described value or graph of records as JSON. Nodes of a document, alone or in a field, are written as
/// their own JSON.
class JSON {
public:
    template <class T>
    static std::string Serialize(const T& o, bool indent = false, int indentationAmount = 1,
                                 char indentationChar = ' ') {
        if constexpr (std::is_convertible_v<T, Ptr<JSONNode>> && !std::is_same_v<T, Ptr<JSONNode>>)
            return Serialize(Ptr<JSONNode>(o), indent, indentationAmount, indentationChar);
        else
            return Serialize(KindOf<T>(), &o, indent, indentationAmount, indentationChar);
    }
    static std::string Serialize(const Kind& kind, const void* value, bool indent, int indentationAmount,
                                 char indentationChar);
};

}  // namespace Diza
