#pragma once
#include "base/enums.h"
#include "base/fields.h"
#include <string>

namespace Diza {

enum class AssetReferenceType { Str, Guid };
ENUM_NAMES(AssetReferenceType, Str, Guid)

/// Identifies an asset without loading it. References are values. Pass them as `const IAssetReference&`, but store,
/// return and hand them to routines as an AssetReference. Lookups without a result return a reference for which IsNone
/// is true.
class IAssetReference {
public:
    virtual ~IAssetReference() = default;

    /// Returns the path or the GUID.
    virtual const std::string& GetData() const = 0;
    virtual AssetReferenceType GetReferenceType() const = 0;
    virtual bool IsNone() const = 0;
    virtual std::string ToString() const = 0;

    explicit operator bool() const { return !IsNone(); }
};

class AssetReferenceBase : public IAssetReference {
public:
    bool IsNone() const override { return GetData().empty(); }
};

/// Identifies an asset by its path. Any string can be converted to one.
class StringAssetReference final : public AssetReferenceBase {
public:
    StringAssetReference(std::string path) : _path(std::move(path)) {}
    StringAssetReference(const char* path) : _path(path) {}

    const std::string& GetData() const override { return _path; }
    AssetReferenceType GetReferenceType() const override { return AssetReferenceType::Str; }
    std::string ToString() const override { return _path; }

private:
    std::string _path;
};

/// Identifies an asset by its GUID, in the format of the content files: "ui/Label".
class AssetReference : public AssetReferenceBase {
public:
    AssetReference() = default;
    explicit AssetReference(bool isDependency) : IsDependency(isDependency) {}
    explicit AssetReference(std::string guid) : GUID(std::move(guid)) {}
    explicit AssetReference(const char* guid) : GUID(guid) {}

    static AssetReference Empty() { return AssetReference(false); }
    static AssetReference Copy(const AssetReference& reference) { return reference; }
    static bool IsNotSet(const IAssetReference& reference) { return reference.IsNone(); }

    const std::string& GetData() const override { return GUID; }
    AssetReferenceType GetReferenceType() const override { return AssetReferenceType::Guid; }
    std::string ToString() const override { return "GUID: " + GUID; }
    /// Sets a field from a string. Ignores unknown names.
    void SetProperty(std::string_view name, std::string_view value);

    friend bool operator==(const AssetReference& a, const AssetReference& b) { return a.GUID == b.GUID; }

    std::string GUID;
    bool IsDependency = true;

    FIELDS(GUID, IsDependency)
};

/// A reference whose class documents which kind of asset a field needs. All kinds behave in the same way.
template <class Kind>
class TypedAssetReference final : public AssetReference {
public:
    using AssetReference::AssetReference;
};

using AnimationClipAssetReference = TypedAssetReference<struct AnimationClipAssetKind>;
using AnimatorControllerAssetReference = TypedAssetReference<struct AnimatorControllerAssetKind>;
using AudioClipAssetReference = TypedAssetReference<struct AudioClipAssetKind>;
using MaterialAssetReference = TypedAssetReference<struct MaterialAssetKind>;
using MeshAssetReference = TypedAssetReference<struct MeshAssetKind>;
using ModelAssetReference = TypedAssetReference<struct ModelAssetKind>;
using MovieAssetReference = TypedAssetReference<struct MovieAssetKind>;
using ObjectAssetReference = TypedAssetReference<struct ObjectAssetKind>;
using PrefabAssetReference = TypedAssetReference<struct PrefabAssetKind>;
using SceneAssetReference = TypedAssetReference<struct SceneAssetKind>;
using DataAssetReference = TypedAssetReference<struct DataAssetKind>;
using ShaderAssetReference = TypedAssetReference<struct ShaderAssetKind>;
using SpriteAssetReference = TypedAssetReference<struct SpriteAssetKind>;
using SpriteAtlasAssetReference = TypedAssetReference<struct SpriteAtlasAssetKind>;
using TextAssetReference = TypedAssetReference<struct TextAssetKind>;
using TextureAssetReference = TypedAssetReference<struct TextureAssetKind>;

}  // namespace Diza
