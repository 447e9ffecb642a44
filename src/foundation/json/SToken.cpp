#include "foundation/json/SToken.h"

#include "engine/json/Json.h"
#include "foundation/argumentErrors.h"
#include "foundation/json/JsonException.h"
#include "foundation/json/JsonWriter.h"
#include "foundation/json/SObject.h"
#include "foundation/json/SValue.h"
#include "foundation/json/TokenReader.h"

namespace Diza {

namespace {

/// "SArray" of "Peltrin.Foundation.Json.Bridge.SArray".
std::string ShortName(const SToken& token) {
    const std::string_view name = token.FullName();
    return std::string(name.substr(name.rfind('.') + 1));
}

/// Whether putting `token` in the place of `current` would change nothing.
bool IsTokenUnchanged(const SToken* current, const SToken* token) {
    const auto* value = dynamic_cast<const SValue*>(current);
    if (!value) return false;
    if (!token) return value->Type() == STokenType::Null;
    const auto* other = dynamic_cast<const SValue*>(token);
    return other && value->Equals(*other);
}

template <class MakeToken>
auto LoadContainer(TokenReader& reader, ReaderToken start, const std::string& name, const std::string& kind,
                   MakeToken make) {
    const std::string fault = "Error reading " + name + " from JsonReader.";
    if (reader.TokenType() == ReaderToken::None && !reader.Read()) reader.Fail(fault);
    while (reader.TokenType() == ReaderToken::Comment && reader.Read()) {
    }
    if (reader.TokenType() != start)
        reader.Fail(fault + " Current JsonReader item is not " + kind + ": " + std::string(NameOf(reader.TokenType())));
    const auto token = make();
    token->SetLineInfo(reader);
    token->ReadTokenFrom(reader);
    return token;
}

std::string TextOf(const TokenReader& reader) {
    if (const auto* text = std::get_if<std::string>(&reader.Value())) return *text;
    throw InvalidCastException("the reader's value is no text");
}

/// The token for a single value; null when the reader is on something else.
Ptr<SToken> ValueFrom(const TokenReader& reader) {
    Ptr<SValue> value;
    switch (reader.TokenType()) {
    case ReaderToken::Comment:
        value = SValue::CreateComment(TextOf(reader));
        break;
    case ReaderToken::Integer:
    case ReaderToken::Float:
    case ReaderToken::String:
    case ReaderToken::Boolean:
    case ReaderToken::Date:
    case ReaderToken::Bytes:
        value = Make<SValue>(reader.Value());
        break;
    case ReaderToken::Null:
        value = SValue::CreateNull();
        break;
    case ReaderToken::Undefined:
        value = SValue::CreateUndefined();
        break;
    default:
        return nullptr;
    }
    value->SetLineInfo(reader);
    return value;
}

}  // namespace

// SToken

SToken& SToken::Root() {
    SToken* root = this;
    while (root->_parent) root = root->_parent;
    return *root;
}

Ptr<SToken> SToken::First() const {
    throw InvalidOperationException("Cannot access child value on " + std::string(FullName()) + ".");
}
Ptr<SToken> SToken::Last() const { return SToken::First(); }

const SToken::Tokens& SToken::Children() const {
    static const Tokens none;
    return none;
}

void SToken::Remove() {
    if (!_parent) throw InvalidOperationException("The parent is missing.");
    _parent->RemoveItem(this);
}

void SToken::Replace(const Ptr<SToken>& value) {
    if (!_parent) throw InvalidOperationException("The parent is missing.");
    _parent->ReplaceItem(this, value);
}

void SToken::AddAnnotation(std::any annotation) {
    if (!annotation.has_value()) throw ArgumentNullException("annotation");
    _annotations.push_back(std::move(annotation));
}

void SToken::SetLineInfo(int lineNumber, int linePosition) {
    AddAnnotation(LineInfoAnnotation{lineNumber, linePosition});
}

void SToken::SetLineInfo(const TokenReader& reader) {
    if (const auto place = reader.LineInfo()) SetLineInfo(place->first, place->second);
}

int SToken::LineNumber() const {
    const auto* place = Annotation<LineInfoAnnotation>();
    return place ? place->LineNumber : 0;
}

int SToken::LinePosition() const {
    const auto* place = Annotation<LineInfoAnnotation>();
    return place ? place->LinePosition : 0;
}

std::string SToken::ToString(Formatting formatting, SConverters converters) const {
    JsonWriter writer;
    writer.pretty_print = formatting == Formatting::Indented;
    writer.indent_value = 2;
    writer.validate = false;
    WriteTo(writer, converters);
    return writer.Take();
}

Ptr<SToken> SToken::ReadFrom(TokenReader& reader) {
    const std::string fault = "Error reading SToken from JsonReader.";
    if (reader.TokenType() == ReaderToken::None && !reader.Read()) reader.Fail(fault);
    switch (reader.TokenType()) {
    case ReaderToken::StartObject:
        return SObject::Load(reader);
    case ReaderToken::StartArray:
        return SArray::Load(reader);
    case ReaderToken::StartConstructor:
        return SConstructor::Load(reader);
    case ReaderToken::PropertyName:
        return SProperty::Load(reader);
    default:
        if (const Ptr<SToken> value = ValueFrom(reader)) return value;
        reader.Fail(fault + " Unexpected token: " + std::string(NameOf(reader.TokenType())));
    }
}

Ptr<SToken> SToken::From(engine::JsonNode node) {
    using Type = engine::JsonNode::Type;
    switch (node.GetType()) {
    case Type::None:
        return SValue::CreateNull();
    case Type::Bool:
        return Make<SValue>(node.Bool());
    case Type::Int:
        return node.FindInt() ? Make<SValue>(*node.FindInt()) : Make<SValue>(static_cast<uint64_t>(node.Int(false)));
    case Type::Float:
        return Make<SValue>(node.Float());
    case Type::Text:
        return Make<SValue>(std::string(node.Text()));
    case Type::List: {
        const auto array = Make<SArray>();
        for (const engine::JsonNode element : node.Elements()) array->Add(From(element));
        return array;
    }
    case Type::Object: {
        const auto object = Make<SObject>();
        for (const auto& [name, value] : node.Members()) object->Set(name, From(value));
        return object;
    }
    }
    return nullptr;
}

Ptr<SToken> SContent::CreateFromContent() const { return _token ? _token : Make<SValue>(_value); }

// SContainer

SContainer::~SContainer() {
    for (const Ptr<SToken>& child : _children) Leave(*child);  // somebody may still hold it
}

void SContainer::AddInternal(int index, const SContent& content, bool skipParentCheck) {
    if (!content.IsMultiContent()) return InsertItem(index, content.CreateFromContent(), skipParentCheck);
    for (const SContent& element : content.Elements()) AddInternal(index++, element, skipParentCheck);
}

int SContainer::IndexOfItem(const SToken* item) const {
    const auto found = std::ranges::find_if(_children, [&](const Ptr<SToken>& child) { return child.Get() == item; });
    return found == _children.end() ? -1 : static_cast<int>(found - _children.begin());
}

void SContainer::CheckIndex(int index) const {
    if (index < 0) throw ArgumentOutOfRangeException("index", "Index is less than 0.");
    if (index >= Count()) throw ArgumentOutOfRangeException("index", "Index is equal to or greater than Count.");
}

Ptr<SToken> SContainer::GetItem(int index) const {
    CheckIndex(index);
    return _children[static_cast<size_t>(index)];
}

void SContainer::SetItem(int index, Ptr<SToken> item) {
    CheckIndex(index);
    const auto place = static_cast<size_t>(index);
    const Ptr<SToken> current = _children[place];
    if (IsTokenUnchanged(current.Get(), item.Get())) return;
    item = EnsureParentToken(std::move(item), false);
    ValidateToken(*item, current.Get());
    OnChild(*current, false);
    Leave(*current);
    _children[place] = item;
    Join(place);
    OnChild(*item, true);
}

void SContainer::InsertItem(int index, Ptr<SToken> item, bool skipParentCheck) {
    if (index < 0 || index > Count())
        throw ArgumentOutOfRangeException("index", "Index must be within the bounds of the List.");
    item = EnsureParentToken(std::move(item), skipParentCheck);
    ValidateToken(*item, nullptr);
    _children.insert(_children.begin() + index, item);
    Join(static_cast<size_t>(index));
    OnChild(*item, true);
}

void SContainer::RemoveItemAt(int index) {
    CheckIndex(index);
    const Ptr<SToken> item = _children[static_cast<size_t>(index)];
    OnChild(*item, false);
    if (item->_previous) item->_previous->_next = item->_next;
    if (item->_next) item->_next->_previous = item->_previous;
    Leave(*item);
    _children.erase(_children.begin() + index);
}

bool SContainer::RemoveItem(const SToken* item) {
    const int index = IndexOfItem(item);
    if (index != -1) RemoveItemAt(index);
    return index != -1;
}

void SContainer::ClearItems() {
    for (const Ptr<SToken>& child : _children) {
        OnChild(*child, false);
        Leave(*child);
    }
    _children.clear();
}

void SContainer::ReplaceItem(const SToken* existing, const Ptr<SToken>& replacement) {
    if (const int index = IndexOfItem(existing); index != -1) SetItem(index, replacement);
}

void SContainer::CopyItemsTo(Tokens& array, int arrayIndex) const {
    const int size = static_cast<int>(array.size());
    if (arrayIndex < 0) throw ArgumentOutOfRangeException("arrayIndex", "arrayIndex is less than 0.");
    if (arrayIndex != 0 && arrayIndex >= size)
        throw ArgumentException("arrayIndex is equal to or greater than the length of array.");
    if (Count() > size - arrayIndex)
        throw ArgumentException("The number of elements in the source SObject is greater than the available space from "
                                "arrayIndex to the end of the destination array.");
    std::ranges::copy(_children, array.begin() + arrayIndex);
}

void SContainer::ValidateToken(const SToken& token, const SToken*) const {
    if (token.Type() == STokenType::Property)
        throw ArgumentException("Can not add " + std::string(token.FullName()) + " to " + std::string(FullName()) +
                                ".");
}

void SContainer::CopyChildren(const SContainer& other) {
    for (const Ptr<SToken>& child : other._children) Add(child);
}

void SContainer::WriteChildren(JsonWriter& writer, SConverters converters) const {
    for (const Ptr<SToken>& child : _children) child->WriteTo(writer, converters);
}

Ptr<SToken> SContainer::EnsureParentToken(Ptr<SToken> item, bool skipParentCheck) {
    if (!item) return SValue::CreateNull();
    if (skipParentCheck) return item;
    const bool holdsThis = item.Get() == this || (item->HasValues() && &Root() == item.Get());
    return item->_parent || holdsThis ? item->CloneToken() : item;
}

void SContainer::Join(size_t index) {
    SToken& child = *_children[index];
    child._parent = this;
    child._previous = index ? _children[index - 1].Get() : nullptr;
    child._next = index + 1 < _children.size() ? _children[index + 1].Get() : nullptr;
    if (child._previous) child._previous->_next = &child;
    if (child._next) child._next->_previous = &child;
}

void SContainer::Leave(SToken& child) {
    child._parent = nullptr;
    child._previous = child._next = nullptr;
}

void SContainer::ReadTokenFrom(TokenReader& reader) {
    const int depth = reader.Depth();
    if (!reader.Read()) reader.Fail("Error reading " + ShortName(*this) + " from JsonReader.");
    ReadContentFrom(reader);
    if (reader.Depth() > depth) reader.Fail("Unexpected end of content while loading " + ShortName(*this) + ".");
}

void SContainer::ReadContentFrom(TokenReader& reader) {
    SContainer* parent = this;
    const auto open = [&](const Ptr<SContainer>& container) {
        container->SetLineInfo(reader);
        parent->Add(container);
        parent = container.Get();
    };
    do {
        if (parent->Type() == STokenType::Property && parent->HasValues()) {
            if (parent == this) return;
            parent = parent->Parent().Get();
        }
        switch (reader.TokenType()) {
        case ReaderToken::None:
            break;
        case ReaderToken::StartObject:
            open(Make<SObject>());
            break;
        case ReaderToken::StartArray:
            open(Make<SArray>());
            break;
        case ReaderToken::StartConstructor:
            open(Make<SConstructor>(TextOf(reader)));
            break;
        case ReaderToken::PropertyName: {
            auto* object = dynamic_cast<SObject*>(parent);
            if (!object) throw InvalidCastException("a property stands outside of an object");
            const auto property = Make<SProperty>(TextOf(reader));
            property->SetLineInfo(reader);
            if (const auto existing = object->Property(property->Name()))
                existing->Replace(property);  // the last one counts, where the first one stood
            else
                object->Add(property);
            parent = property.Get();
            break;
        }
        case ReaderToken::EndObject:
        case ReaderToken::EndArray:
        case ReaderToken::EndConstructor:
            if (parent != this && parent->Type() == STokenType::Property)
                parent = parent->Parent().Get();  // it has no value
            if (parent == this) return;
            parent = parent->Parent().Get();
            break;
        default: {
            const Ptr<SToken> value = ValueFrom(reader);
            if (!value)
                throw InvalidOperationException("The JsonReader should not be on a token of type " +
                                                std::string(NameOf(reader.TokenType())) + ".");
            parent->Add(value);
        }
        }
    } while (reader.Read());
}

// SArray, SConstructor

Ptr<SToken> SArray::CloneToken() const {
    const auto clone = Make<SArray>();
    clone->CopyChildren(*this);
    return clone;
}

void SArray::WriteTo(JsonWriter& writer, SConverters converters) const {
    writer.WriteArrayStart();
    WriteChildren(writer, converters);
    writer.WriteArrayEnd();
}

Ptr<SArray> SArray::Load(TokenReader& reader) {
    return LoadContainer(reader, ReaderToken::StartArray, "SArray", "an array", [] { return Make<SArray>(); });
}

SConstructor::SConstructor(std::string name) : _name(std::move(name)) {
    if (_name.empty()) throw ArgumentNullException("name");
}

Ptr<SToken> SConstructor::CloneToken() const {
    const auto clone = Make<SConstructor>(_name);
    clone->CopyChildren(*this);
    return clone;
}

void SConstructor::WriteTo(JsonWriter& writer, SConverters converters) const {
    writer.WriteConstructorStart(_name);
    WriteChildren(writer, converters);
    writer.WriteConstructorEnd();
}

Ptr<SConstructor> SConstructor::Load(TokenReader& reader) {
    return LoadContainer(reader, ReaderToken::StartConstructor, "SConstructor", "a constructor",
                         [&] { return Make<SConstructor>(TextOf(reader)); });
}

// SObject, SProperty

Ptr<SProperty> SProperty::Load(TokenReader& reader) {
    return LoadContainer(reader, ReaderToken::PropertyName, "SProperty", "a property",
                         [&] { return Make<SProperty>(TextOf(reader)); });
}

Ptr<SObject> SObject::Load(TokenReader& reader) {
    return LoadContainer(reader, ReaderToken::StartObject, "SObject", "an object", [] { return Make<SObject>(); });
}

bool SProperty::IsUnchangedBy(const SToken* value) const { return IsTokenUnchanged(First().Get(), value); }

}  // namespace Diza
