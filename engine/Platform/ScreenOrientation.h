#pragma once

namespace Engine {

// Named after the side on which the top of the phone lies. No platform reports Unknown: it is for those who
// have not asked yet.
enum class ScreenOrientation { Unknown, LandscapeLeft, LandscapeRight };

}  // namespace Engine
