#pragma once
#include "base/Object.h"
#include "base/Ref.h"
#include <string>

namespace engine {

/// The base of everything that content can name and a field can refer to: scene objects, components and assets.
class Object : public base::Object {
public:
    virtual const std::string& Name() const = 0;
    /// The listed class name, for messages and for the ids of pooled objects.
    virtual std::string_view ClassName() const = 0;
};

/// Content that is loaded once and shared. Loaded assets are owned by Resources or a bundle, and those made at run time
/// by a Ptr of their maker.
class Asset : public Object {
public:
    const std::string& Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string_view ClassName() const override;
    /// The asset's name in content, such as "ui/Label". It is empty for an asset made at run time.
    const std::string& Guid() const { return _guid; }

private:
    friend class AssetLibrary;

    std::string _name;
    std::string _guid;
};

}  // namespace engine
