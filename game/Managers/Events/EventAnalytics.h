#pragma once

#include "game/Core/AnalyticsParameters.h"
#include "game/Forward.h"

namespace Tovra::EventAnalytics {

// What every report about a joined event tells: the player's cards, business and goals there.
AnalyticsParameters StandingIn(EventState& event);

}  // namespace Tovra::EventAnalytics
