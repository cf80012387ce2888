#pragma once

namespace Engine {

// Paused and Resumed take turns; Quitting comes once, in the last frame.
enum class AppEvent { Paused, Resumed, Quitting, LowMemory, BackPressed, OrientationChanged };

}  // namespace Engine
