#pragma once
#include "base/Link.h"
#include "foundation/json/JSONNode.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/json/SHeld.h"
#include <any>

namespace Diza {

class JsonWriter;
class SContainer;
class TokenReader;

enum class STokenType {
    None,
    Object,
    Array,
    Constructor,
    Property,
    Comment,
    Integer,
    Float,
    String,
    Boolean,
    Null,
    Undefined,
    Date,
    Raw,
    Bytes,
    Guid,
    Uri,
    TimeSpan,
};
ENUM_NAMES(STokenType, None, Object, Array, Constructor, Property, Comment, Integer, Float, String, Boolean, Null,
           Undefined, Date, Raw, Bytes, Guid, Uri, TimeSpan)

enum class Formatting { None, Indented };

/// Writes the values of some type in its own way.
class SConverter {
public:
    virtual ~SConverter() = default;
    virtual bool CanConvert(const SHeld& value) const = 0;
    virtual bool CanWrite() const { return true; }
    virtual void WriteJson(JsonWriter& writer, const SHeld& value) const = 0;
};
using SConverters = std::span<const SConverter* const>;

/// A node of a JSON document that can be built, walked, changed, copied and written. A token has at most one parent:
/// adding one that has a parent adds a copy. A document belongs to one thread at a time.
class SToken : public JSONNode {
public:
    using Tokens = std::vector<Ptr<SToken>>;

    /// A record can't have an SToken as a field: it uses Ptr<JSONNode> for any token.
    template <class Self_>
    static std::span<const Field> OwnFields_() = delete;

    virtual STokenType Type() const = 0;
    /// The class's name as error messages give it: "Peltrin.Foundation.Json.Bridge.SValue".
    virtual std::string_view FullName() const = 0;

    // Navigation. A missing parent, sibling or child is empty.

    Link<SContainer> Parent() const { return _parent; }
    SToken& Root();
    Link<SToken> Next() const { return _next; }
    Link<SToken> Previous() const { return _previous; }
    virtual bool HasValues() const { return false; }
    virtual Ptr<SToken> First() const;
    virtual Ptr<SToken> Last() const;
    /// The returned list is live: it shows later changes.
    virtual const Tokens& Children() const;

    void Remove();
    void Replace(const Ptr<SToken>& value);

    /// A deep copy without a parent.
    virtual Ptr<SToken> CloneToken() const = 0;
    Ptr<SToken> DeepClone() const { return CloneToken(); }

    // Annotations: objects that callers attach to a token

    void AddAnnotation(std::any annotation);
    /// The first of this type, or null.
    template <class T>
    const T* Annotation() const {
        for (const std::any& annotation : _annotations)
            if (const T* found = std::any_cast<T>(&annotation)) return found;
        return nullptr;
    }
    void SetLineInfo(int lineNumber, int linePosition);
    void SetLineInfo(const TokenReader& reader);
    bool HasLineInfo() const { return Annotation<LineInfoAnnotation>() != nullptr; }
    /// The token's line in the text that it was read from; 0 when that is unknown.
    int LineNumber() const;
    int LinePosition() const;

    // Text

    virtual void WriteTo(JsonWriter& writer, SConverters converters = {}) const = 0;
    virtual std::string ToString() const { return ToString(Formatting::Indented); }
    std::string ToString(Formatting formatting, SConverters converters = {}) const;

    /// Reads the value that the reader is on, or else the first one that follows.
    static Ptr<SToken> ReadFrom(TokenReader& reader);
    static Ptr<SToken> Load(TokenReader& reader) { return ReadFrom(reader); }
    static Ptr<SToken> From(engine::JsonNode node);

    // Values as native types. A property counts as its value. A wrong kind is an ArgumentException, a value that does
    // not fit an InvalidCastException.

    /// T is bool, an integer, float, double, char16_t, DateTime, DateTimeOffset, Guid, TimeSpan, a text or Uri. A JSON
    /// null gives an empty text or Uri.
    template <class T>
    T As() const;
    /// Like As, but returns nothing for a JSON null.
    template <class T>
    std::optional<T> AsOptional() const;
    /// Whether the token is null or undefined, or a property with such a value.
    bool IsNull() const;
    /// Like As, but also converts to enumerations, by name or number, and to any record.
    template <class T>
    auto ToObject() const;

protected:
    SToken() = default;
    /// A plain copy would share its children with the original: CloneToken makes copies.
    SToken(const SToken&) = delete;
    SToken& operator=(const SToken&) = delete;

private:
    friend class SContainer;

    struct LineInfoAnnotation {
        int LineNumber;
        int LinePosition;
    };

    SContainer* _parent = nullptr;
    SToken* _previous = nullptr;
    SToken* _next = nullptr;
    std::vector<std::any> _annotations;
};

/// Whatever can be put into a container: a token as it is, a list as its elements, anything else as a new value.
class SContent {
public:
    SContent() = default;
    template <class T>
        requires(!std::is_same_v<std::decay_t<T>, SContent>)
    SContent(T&& content) {
        using Plain = std::decay_t<T>;
        if constexpr (base::described::IsPtr<Plain>) {
            _token = std::forward<T>(content);
        } else if constexpr (base::described::IsVector<Plain>) {
            _isList = true;
            for (const auto& element : content) _list.emplace_back(element);
        } else {
            _value = Hold(std::forward<T>(content));
        }
    }

    bool IsMultiContent() const { return _isList; }
    const std::vector<SContent>& Elements() const { return _list; }
    /// The token, or a new value.
    Ptr<SToken> CreateFromContent() const;

private:
    Ptr<SToken> _token;
    SHeld _value;
    std::vector<SContent> _list;
    bool _isList = false;
};

/// Holds tokens in order.
class SContainer : public SToken {
public:
    ~SContainer() override;

    int Count() const { return static_cast<int>(_children.size()); }
    bool HasValues() const override { return !_children.empty(); }
    Ptr<SToken> First() const override { return _children.empty() ? nullptr : _children.front(); }
    Ptr<SToken> Last() const override { return _children.empty() ? nullptr : _children.back(); }
    const Tokens& Children() const override { return _children; }

    void Add(const SContent& content) { AddInternal(Count(), content, false); }
    void AddInternal(int index, const SContent& content, bool skipParentCheck);

    int IndexOfItem(const SToken* item) const;
    bool ContainsItem(const SToken* item) const { return IndexOfItem(item) != -1; }
    virtual Ptr<SToken> GetItem(int index) const;
    /// An equal value keeps the old token.
    virtual void SetItem(int index, Ptr<SToken> item);
    /// A token that has a place already, or holds this container, is copied.
    virtual void InsertItem(int index, Ptr<SToken> item, bool skipParentCheck = false);
    virtual void RemoveItemAt(int index);
    virtual bool RemoveItem(const SToken* item);
    virtual void ClearItems();
    void RemoveAll() { ClearItems(); }
    void ReplaceItem(const SToken* existing, const Ptr<SToken>& replacement);
    void CopyItemsTo(Tokens& array, int arrayIndex) const;

    /// Reads on from the container's first token to its end.
    void ReadTokenFrom(TokenReader& reader);
    void ReadContentFrom(TokenReader& reader);

protected:
    SContainer() = default;

    /// Throws when the token may not be added to this container; `existing` is the token that it would replace.
    virtual void ValidateToken(const SToken& token, const SToken* existing) const;
    /// Tells subclasses that a child was added or is being removed.
    virtual void OnChild([[maybe_unused]] SToken& child, [[maybe_unused]] bool isThere) {}
    void CopyChildren(const SContainer& other);
    void WriteChildren(JsonWriter& writer, SConverters converters) const;

private:
    Ptr<SToken> EnsureParentToken(Ptr<SToken> item, bool skipParentCheck);
    void CheckIndex(int index) const;
    void Join(size_t index);
    static void Leave(SToken& child);

    Tokens _children;
};

class SArray final : public SContainer, public JSONArray {
public:
    SArray() = default;
    explicit SArray(const SContent& content) { Add(content); }

    STokenType Type() const override { return STokenType::Array; }
    std::string_view FullName() const override { return "Peltrin.Foundation.Json.Bridge.SArray"; }
    Ptr<SToken> CloneToken() const override;
    void WriteTo(JsonWriter& writer, SConverters converters = {}) const override;
    static Ptr<SArray> Load(TokenReader& reader);

    int Count() const override { return SContainer::Count(); }
    Ptr<JSONNode> GetNode(int index) const override { return GetItem(index); }
    void SetNode(int index, const Ptr<JSONNode>& value) override { SetItem(index, value.As<SToken>()); }
};

/// A constructor call such as "new Date(1, 2)", an extension of JSON that some writers use.
class SConstructor final : public SContainer {
public:
    explicit SConstructor(std::string name);

    const std::string& Name() const { return _name; }
    STokenType Type() const override { return STokenType::Constructor; }
    std::string_view FullName() const override { return "Peltrin.Foundation.Json.Bridge.SConstructor"; }
    Ptr<SToken> CloneToken() const override;
    void WriteTo(JsonWriter& writer, SConverters converters = {}) const override;
    static Ptr<SConstructor> Load(TokenReader& reader);

private:
    std::string _name;
};

/// For SToken::ToObject: the enumeration's value whose name the token holds, ignoring case.
int64_t EnumValueOf(const SToken& token, const EnumTable& names);

template <class T>
auto SToken::ToObject() const {
    if constexpr (std::is_enum_v<T>)
        return static_cast<T>(Type() == STokenType::String ? EnumValueOf(*this, NamesOf<T>())
                                                           : As<std::underlying_type_t<T>>());
    else if constexpr (base::described::IsOptional<T>)
        return IsNull() ? T() : T(ToObject<typename T::value_type>());
    else if constexpr (HasFields<T> || base::described::IsVector<T> || base::described::IsMap<T>)
        return JsonMapper::ToObject<T>(ToString(Formatting::None));
    else
        return As<T>();
}

}  // namespace Diza
