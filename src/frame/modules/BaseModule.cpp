#include "frame/modules/BaseModule.h"
#include "engine/content/Resources.h"
#include "frame/modules/ModularityException.h"

namespace Diza {

namespace {

std::string ReadVersion(const std::string& fileName) {
    if (fileName.empty()) throw ModularityException(ModularityException::ModuleVersionNullFileName);
    const auto file = engine::Resources::Load<engine::TextAsset>(fileName);
    if (!file) throw ModularityException(ModularityException::ModuleVersionFileNotFound, {fileName});
    return file->Text();
}

}  // namespace

BaseModule::BaseModule(const std::string& versionFileName) : _version(ReadVersion(versionFileName), versionFileName) {}

}  // namespace Diza
