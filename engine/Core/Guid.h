#pragma once

#include <string>

namespace Engine {

// An id such as "3f2b8c1e-9a47-4d60-b1c5-07e2d94a6f38" that no seed can bring back. For any thread.
std::string NewGuid();

}  // namespace Engine
