#pragma once

#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "game/Core/AnalyticsParameters.h"

namespace Tovra {

// All that is asked of parts of the game that are not built yet. It does
// nothing. Each method goes when the class that its comment names arrives.
class PendingServices {
 public:
  virtual ~PendingServices() = default;

  static PendingServices& Current();

  // AnalyticsManager.
  virtual void SendAnalyticsEvent(std::string_view /*name*/, const AnalyticsParameters&) {}
  // AnalyticsManager.
  virtual void SetAnalyticsUserProperty(std::string_view /*name*/, std::string_view /*value*/) {}
  // AdjustController.
  virtual void TrackCustomEvent(std::string_view /*name*/) {}

  // Answers in its place while it is set.
  static inline PendingServices* Replacement = nullptr;
};

}  // namespace Tovra
