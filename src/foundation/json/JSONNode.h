#pragma once
#include "base/Ptr.h"
#include "base/fields.h"

namespace Diza {

/// The interface of any node of a JSON document; SToken implements it. A record may have a node as a field, which is
/// written as the node's own JSON.
class JSONNode {
public:
    virtual ~JSONNode() = default;

    FIELDS()

protected:
    JSONNode() = default;
    JSONNode(const JSONNode&) = default;
};

/// Holds other nodes.
class JSONContainer {
public:
    virtual ~JSONContainer() = default;
};

/// A single value.
class JSONValue {
public:
    virtual ~JSONValue() = default;
};

/// Named nodes in order.
class JSONObject : public JSONContainer {
public:
    virtual int Count() const = 0;
    /// Returns null when there is no such property.
    virtual Ptr<JSONNode> GetNode(std::string_view propertyName) const = 0;
    virtual void SetNode(std::string_view propertyName, const Ptr<JSONNode>& value) = 0;
    virtual std::vector<std::string> Keys() const = 0;
    virtual bool Remove(std::string_view propertyName) = 0;
};

class JSONArray : public JSONContainer {
public:
    virtual int Count() const = 0;
    virtual Ptr<JSONNode> GetNode(int index) const = 0;
    virtual void SetNode(int index, const Ptr<JSONNode>& value) = 0;
};

}  // namespace Diza
