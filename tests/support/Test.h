#pragma once

#include "game/Game.h"

#define GTEST_HAS_PTHREAD 1  // as its package for CMake has it
#include <gmock/gmock.h>
#include <gtest/gtest.h>

// Stands before each source of the tests: nobody includes it, nor what it includes.
