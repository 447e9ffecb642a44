#pragma once
#include "base/Event.h"
#include "foundation/json/SToken.h"
#include <unordered_map>

namespace Diza {

/// A name and its value.
class SProperty final : public SContainer {
public:
    /// Makes a property that has no value yet.
    explicit SProperty(std::string name) : _name(std::move(name)) {}
    SProperty(std::string name, const SContent& content);

    const std::string& Name() const { return _name; }
    Ptr<SToken> Value() const { return First(); }
    void SetValue(Ptr<SToken> value);

    STokenType Type() const override { return STokenType::Property; }
    std::string_view FullName() const override { return "Peltrin.Foundation.Json.Bridge.SProperty"; }
    Ptr<SToken> CloneToken() const override;
    void WriteTo(JsonWriter& writer, SConverters converters = {}) const override;
    static Ptr<SProperty> Load(TokenReader& reader);

    Ptr<SToken> GetItem(int index) const override;
    void SetItem(int index, Ptr<SToken> item) override;
    void InsertItem(int index, Ptr<SToken> item, bool skipParentCheck = false) override;
    void RemoveItemAt(int index) override;
    bool RemoveItem(const SToken* item) override;
    void ClearItems() override;

private:
    bool IsUnchangedBy(const SToken* value) const;

    std::string _name;
};

/// Properties in order, found by name. No name stands twice.
class SObject final : public SContainer, public JSONObject {
public:
    SObject() = default;

    /// Returns null when there is no such property.
    Link<SProperty> Property(std::string_view name) const;
    std::vector<SProperty*> Properties() const;
    Tokens PropertyValues() const;
    std::vector<std::string> Keys() const override;
    bool ContainsKey(std::string_view name) const { return static_cast<bool>(Property(name)); }

    /// Returns null when there is no such property.
    Ptr<SToken> Get(std::string_view propertyName) const;
    void Set(std::string_view propertyName, const Ptr<SToken>& value);
    using SContainer::Add;
    void Add(std::string name, const SContent& value);
    using SToken::Remove;
    bool Remove(std::string_view name) override;

    /// Raised when Set adds a property, and when a property's value is replaced by another one.
    Event<SObject&, const std::string&> PropertyChanged;
    void OnPropertyChanged(const std::string& propertyName) { PropertyChanged.Raise(*this, propertyName); }

    STokenType Type() const override { return STokenType::Object; }
    std::string_view FullName() const override { return "Peltrin.Foundation.Json.Bridge.SObject"; }
    Ptr<SToken> CloneToken() const override;
    void WriteTo(JsonWriter& writer, SConverters converters = {}) const override;
    static Ptr<SObject> Load(TokenReader& reader);

    void InsertItem(int index, Ptr<SToken> item, bool skipParentCheck = false) override;

    int Count() const override { return SContainer::Count(); }
    Ptr<JSONNode> GetNode(std::string_view propertyName) const override { return Get(propertyName); }
    void SetNode(std::string_view propertyName, const Ptr<JSONNode>& value) override {
        Set(propertyName, value.As<SToken>());
    }

protected:
    void ValidateToken(const SToken& token, const SToken* existing) const override;
    void OnChild(SToken& child, bool isThere) override;

private:
    std::unordered_map<std::string_view, SProperty*> _names;  // the keys point into the properties' names
};

}  // namespace Diza
