#pragma once
#include "engine/Class.h"

/// DESCRIBED_ONCE(UISprite) below a class in its header, and DESCRIBE(UISprite) in its .cpp: the compiler reads its
/// fields and actions there alone, and the header needs no complete type of what its fields refer to. Both stand in
/// namespace engine.
#define DESCRIBED_ONCE(Type) extern template Class Class::Describe<Type>();
#define DESCRIBE(Type) template Class Class::Describe<Type>();
