#pragma once

#include <string>

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ViewCulling;
}

namespace Tovra {

// A control on the floor. However much happens in a frame it is drawn anew once, and only while in view.
class FloorControl : public BaseComponent {
 public:
  // "FREE", or the amount with one decimal.
  static std::string PriceText(double price);
  // The answer of a control whose screen does not exist.
  static void SayUnavailable();

  void Invalidate() { _isStale = true; }
  virtual void Refresh() = 0;

  void Enabled() override { Invalidate(); }
  void Started() override;
  void Step() override;

 protected:
  bool IsInView() const;
  // False for the end of a scroll, and once the control is hidden.
  bool IsClickMeant() const;
  // Texts are written only when their value has changed, unless this has been called since.
  virtual void ForgetTexts() {}

 private:
  Engine::Ref<Engine::ViewCulling> _culling;
  bool _isStale = true;
};

}  // namespace Tovra
