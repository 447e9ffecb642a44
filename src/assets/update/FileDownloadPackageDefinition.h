#pragma once
#include "assets/manifests/manifests.h"
#include <set>

/// A download package in the format of the tools that build content. The game reads packages from the name map instead.
namespace Diza {

class IFileDownloadPackageDefinition {
public:
    virtual ~IFileDownloadPackageDefinition() = default;

    virtual const std::string& GetName() const = 0;
    virtual const std::set<std::string>& GetFiles() const = 0;
    virtual bool GetIsEmbedded() const = 0;
};

struct FileDownloadPackageDefinition final : IFileDownloadPackageDefinition {
    const std::string& GetName() const override { return Name; }
    const std::set<std::string>& GetFiles() const override { return Files; }
    bool GetIsEmbedded() const override { return IsEmbedded; }

    std::string Name;
    std::set<std::string> Files;
    bool IsEmbedded = false;
};

class IFileDownloadPackageDefinitionProvider {
public:
    virtual ~IFileDownloadPackageDefinitionProvider() = default;
    virtual std::vector<Ptr<IFileDownloadPackageDefinition>> GetDefinitions(const std::vector<AssetItem>& assets,
                                                                            const FileItems& files) = 0;
};

}  // namespace Diza
