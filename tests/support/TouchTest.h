#pragma once

#include "engine/Input/ScriptedFinger.h"
#include "tests/support/StageTest.h"

// The stage with two fingers to touch it.
class TouchTest : public StageTest {
 protected:
  Engine::ScriptedFinger finger{platform, application};
  Engine::ScriptedFinger secondFinger{platform, application, 1};
};
