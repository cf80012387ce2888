#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"
#include "game/Gameplay/UnwatchedPace.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

// A control on the floor. However much happens in a frame it is drawn anew once, only while in view, and more
// seldom behind an open screen.
class FloorControl : public BaseComponent {
 public:
  // "FREE", or the amount with one decimal.
  static std::string PriceText(double price);
  // The answer of a control whose screen does not exist.
  static void SayUnavailable();

  void Invalidate() { _changes.Mark(); }
  virtual void Refresh() = 0;

  void Enabled() override { Invalidate(); }
  void Started() override;
  void Step() override;

 protected:
  // To be called in Started, for what it follows besides the cash.
  void RefreshOn(std::initializer_list<Change> changes) { _changes.Follow(changes); }
  bool IsInView() const;
  // False for the end of a scroll, and once the control is hidden.
  bool IsClickMeant() const;
  // Texts are written only when their value has changed, unless this has been called since.
  virtual void ForgetTexts() {}

 private:
  Engine::Ref<Engine::ViewCulling> _culling;
  ChangeWatch _changes;
  UnwatchedPace _pace;
};

}  // namespace Tovra
