#include "foundation/json/SObject.h"

#include "foundation/argumentErrors.h"
#include "foundation/json/JsonException.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/json/SValue.h"

namespace Diza {

// SProperty

SProperty::SProperty(std::string name, const SContent& content) : _name(std::move(name)) {
    SetValue(content.IsMultiContent() ? Make<SArray>(content) : content.CreateFromContent());
}

void SProperty::SetValue(Ptr<SToken> value) {
    if (!value) value = SValue::CreateNull();
    if (HasValues())
        SetItem(0, std::move(value));
    else
        InsertItem(0, std::move(value));
}

Ptr<SToken> SProperty::CloneToken() const {
    const auto clone = Make<SProperty>(_name);
    clone->CopyChildren(*this);
    return clone;
}

void SProperty::WriteTo(JsonWriter& writer, SConverters converters) const {
    writer.WritePropertyName(_name);
    if (HasValues())
        WriteChildren(writer, converters);
    else
        writer.WriteNull();
}

Ptr<SToken> SProperty::GetItem(int index) const {
    if (index != 0) throw ArgumentOutOfRangeException("index", "A property has one value.");
    return First();
}

void SProperty::SetItem(int index, Ptr<SToken> item) {
    if (index != 0) throw ArgumentOutOfRangeException("index", "A property has one value.");
    if (IsUnchangedBy(item.Get())) return;
    SContainer::SetItem(0, std::move(item));
    if (const auto object = Parent().As<SObject>()) object->OnPropertyChanged(_name);
}

void SProperty::InsertItem(int, Ptr<SToken> item, bool) {
    if (item && item->Type() == STokenType::Comment) return;
    if (HasValues()) throw JsonException(std::string(FullName()) + " cannot have multiple values.");
    SContainer::InsertItem(0, std::move(item));
}

void SProperty::RemoveItemAt(int) { ClearItems(); }

bool SProperty::RemoveItem(const SToken*) {
    ClearItems();
    return false;
}

void SProperty::ClearItems() {
    throw JsonException("Cannot add or remove items from " + std::string(FullName()) + ".");
}

// SObject

Link<SProperty> SObject::Property(std::string_view name) const {
    const auto found = _names.find(name);
    return found == _names.end() ? Link<SProperty>() : found->second;
}

std::vector<SProperty*> SObject::Properties() const {
    std::vector<SProperty*> properties;
    for (const Ptr<SToken>& child : Children()) properties.push_back(static_cast<SProperty*>(child.Get()));
    return properties;
}

SToken::Tokens SObject::PropertyValues() const {
    Tokens values;
    for (const SProperty* property : Properties()) values.push_back(property->Value());
    return values;
}

std::vector<std::string> SObject::Keys() const {
    std::vector<std::string> names;
    for (const SProperty* property : Properties()) names.push_back(property->Name());
    return names;
}

Ptr<SToken> SObject::Get(std::string_view propertyName) const {
    const Link<SProperty> property = Property(propertyName);
    return property ? property->Value() : nullptr;
}

void SObject::Set(std::string_view propertyName, const Ptr<SToken>& value) {
    if (const auto property = Property(propertyName)) return property->SetValue(value);
    const std::string name(propertyName);
    Add(name, value);
    OnPropertyChanged(name);
}

void SObject::Add(std::string name, const SContent& value) { SContainer::Add(Make<SProperty>(std::move(name), value)); }

bool SObject::Remove(std::string_view name) { return ContainsKey(name) && RemoveItem(Property(name).Get()); }

Ptr<SToken> SObject::CloneToken() const {
    const auto clone = Make<SObject>();
    clone->CopyChildren(*this);
    return clone;
}

void SObject::WriteTo(JsonWriter& writer, SConverters converters) const {
    writer.WriteObjectStart();
    WriteChildren(writer, converters);
    writer.WriteObjectEnd();
}

void SObject::InsertItem(int index, Ptr<SToken> item, bool skipParentCheck) {
    if (item && item->Type() == STokenType::Comment) return;
    SContainer::InsertItem(index, std::move(item), skipParentCheck);
}

void SObject::ValidateToken(const SToken& token, const SToken* existing) const {
    const auto* property = dynamic_cast<const SProperty*>(&token);
    if (!property)
        throw ArgumentException("Can not add " + std::string(token.FullName()) + " to " + std::string(FullName()) +
                                ".");
    const Link<SProperty> same = Property(property->Name());
    if (same && same.Get() != existing)
        throw ArgumentException("Can not add property " + property->Name() + " to " + std::string(FullName()) +
                                ". Property with the same name already exists on object.");
}

void SObject::OnChild(SToken& child, bool isThere) {
    auto& property = static_cast<SProperty&>(child);
    _names.erase(property.Name());
    if (isThere) _names.emplace(property.Name(), &property);
}

}  // namespace Diza
