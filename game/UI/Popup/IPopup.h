#pragma once

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Engine {
class Canvas;
}

namespace Tovra {

// Any screen, as the controller and the rest of the game see it.
class IPopup {
 public:
  virtual bool IsVisible() const = 0;
  virtual Engine::SceneObject& PopupGameObject() const = 0;
  virtual Engine::Ref<Engine::Canvas> RootCanvas() const = 0;

  virtual void Show() = 0;
  virtual void OnShow() = 0;
  virtual void Hide() = 0;
  virtual void OnHide() = 0;

  // Which groups of the HUD are lifted over it while it is on top.
  virtual bool GetShowCashHUD() const = 0;
  virtual bool GetShowIdleCashHUD() const = 0;
  virtual bool GetShowBudsHUD() const = 0;
  virtual bool GetShowGemsHUD() const = 0;
  virtual bool GetShowLocationHUD() const = 0;
  virtual bool GetDisableAutoSort() const = 0;

 protected:
  ~IPopup() = default;
};

}  // namespace Tovra
