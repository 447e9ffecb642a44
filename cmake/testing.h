// Precompiled for tests.
#pragma once

#include "common.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "support/readable.h"
