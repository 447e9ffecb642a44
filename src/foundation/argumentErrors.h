#pragma once
#include "base/GameError.h"

namespace Diza {

// The errors that the JSON document model throws for a wrong call.

class ArgumentException : public GameError {
public:
    using GameError::GameError;
};

class ArgumentNullException final : public ArgumentException {
public:
    explicit ArgumentNullException(const std::string& parameter) : ArgumentException("missing argument: " + parameter) {
        AddData("parameter", parameter);
    }
};

class ArgumentOutOfRangeException final : public ArgumentException {
public:
    ArgumentOutOfRangeException(const std::string& parameter, const std::string& fault) : ArgumentException(fault) {
        AddData("parameter", parameter);
    }
};

class InvalidOperationException final : public GameError {
public:
    using GameError::GameError;
};

/// A value of another type, or one that does not fit the wanted type.
class InvalidCastException final : public GameError {
public:
    using GameError::GameError;
};

}  // namespace Diza
