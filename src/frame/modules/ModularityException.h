#pragma once
#include "base/GameError.h"

namespace Diza {

/// A module is missing or broken. "${0}" in a message stands for a type or a file.
class ModularityException final : public GameError {
public:
    static constexpr const char* ModuleNotInstalled = "No module of this ${0} type installed.";
    static constexpr const char* NoModuleInstalled = "No module installed.";
    static constexpr const char* ModuleNotFound = "No Module of type ${0} was found.";
    static constexpr const char* ModuleIsSceneComponent =
        "The type ${0} is a component of a scene object: add it to one yourself and call Install<T>(T instance).";
    static constexpr const char* ModuleVersionNullFileName = "The module version file name is Null.";
    static constexpr const char* ModuleVersionFileNotFound = "The module version file (${0}) was not found";
    static constexpr const char* ModuleVersionCanNotBeParsed = "The module version can not be parse : In file ${0}.";
    static constexpr const char* ModuleVersionCanNotParseModularity =
        "The \"Modularity\" part of the module version can not be parse : In file ${0}.";
    static constexpr const char* ModuleVersionCanNotParseMajor =
        "The \"Major\" part of the module version can not be parse : In file ${0}.";
    static constexpr const char* ModuleVersionCanNotParseMinor =
        "The \"Minor\" part of the module version can not be parse : In file ${0}.";
    static constexpr const char* ModuleVersionCanNotParseFixes =
        "The \"Fixes\" part of the module version can not be parse : In file ${0}.";
    static constexpr const char* ModuleTypeIsNotAnIModule = "The type ${0} is not an IModule.";

    explicit ModularityException(std::string message) : GameError(std::move(message)) {}
    ModularityException(std::string_view message, const std::vector<std::string>& texts);
};

}  // namespace Diza
