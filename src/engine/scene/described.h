#pragma once
#include "engine/scene/Class.h"

/// DESCRIBED_ONCE(UISprite) below a class in its header, and DESCRIBE(UISprite) in its .cpp: the compiler reads its
/// fields and actions there alone, and the header needs no complete type of what its fields refer to. Both stand in
/// namespace engine, or outside of all namespaces: DESCRIBED_ONCE(Diza::ShopView).
#define DESCRIBED_ONCE(Type) extern template engine::Class engine::Class::Describe<Type>();
#define DESCRIBE(Type) template engine::Class engine::Class::Describe<Type>();
