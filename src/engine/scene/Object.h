#pragma once
#include "base/Object.h"
#include "base/Ref.h"
#include <string>

namespace engine {

/// Whatever content can name and a field can refer to: scene objects, components and assets.
class Object : public base::Object {
public:
    virtual const std::string& Name() const = 0;
    /// The listed class name, for messages and reuse ids.
    virtual std::string_view ClassName() const = 0;
};

/// Content that is loaded once and shared. Resources or a bundle own a loaded asset; one that is made at run time is
/// held by its maker in a Ptr.
class Asset : public Object {
public:
    const std::string& Name() const override { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string_view ClassName() const override;
    /// The asset's name in content, "ui/Label"; empty for one that was made at run time.
    const std::string& Guid() const { return _guid; }

private:
    friend class AssetLibrary;

    std::string _name;
    std::string _guid;
};

}  // namespace engine
