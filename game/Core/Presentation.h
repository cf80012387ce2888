#pragma once

#include "game/Forward.h"

namespace Tovra {

// All that the rules ask of the floor and the screens. As it stands it is a game that nobody watches: nothing
// shows, and nothing has to be waited for.
class Presentation {
 public:
  virtual ~Presentation() = default;

  static Presentation& Current();

  // The screen that asks for a connection is there and is not showing.
  virtual bool CanShowMustBeOnline() const { return true; }
  virtual void ShowMustBeOnline() {}

  // While it shows, the floor sells nothing.
  virtual bool IsCountryMapShowing() const { return false; }
  // Back to where a location is first seen.
  virtual void ResetCamera() {}
  // A table of the current location was rebuilt from its milestones.
  virtual void RefreshPlot(int /*index*/, bool /*workersChanged*/) {}

  // Answers in its place while it is set.
  static inline Presentation* Replacement = nullptr;
};

}  // namespace Tovra
