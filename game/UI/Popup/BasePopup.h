#pragma once

#include <optional>
#include <string>

#include "engine/Scene/ComponentClass.h"
#include "game/Core/BaseComponent.h"
#include "game/UI/Components/Freshness.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/Screens.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

// How every screen opens and closes. Its own object stays active; all that is seen lies below that object's
// first child, which the layout Kit/Screen provides.
class Popup : public BaseComponent, public IPopup {
 public:
  bool IsVisible() const override;
  Engine::SceneObject& PopupGameObject() const override { return Object(); }
  Engine::Ref<Engine::Canvas> RootCanvas() const override;
  Engine::Ref<Engine::SceneObject> ContentRoot() const;
  Engine::Ref<Engine::SceneObject> Frame() const;
  Engine::Ref<Engine::ClipPlayer> ShowAnimation() const;

  bool GetShowCashHUD() const override { return ShowCashHUD; }
  bool GetShowIdleCashHUD() const override { return ShowIdleCashHUD; }
  bool GetShowBudsHUD() const override { return ShowBudsHUD; }
  bool GetShowGemsHUD() const override { return ShowGemsHUD; }
  bool GetShowLocationHUD() const override { return ShowLocationHUD; }
  bool GetDisableAutoSort() const override { return DisableAutoSort; }

  // What Screens::Show calls. A screen that needs arguments takes them from the request, and then shows.
  virtual void Open(const ScreenRequest&) { Show(); }
  // Both run in full whether it is visible or not, so the hooks must bear being called twice.
  void Show() override;
  void Hide() override;

  virtual void OnBeforeShow() {}
  void OnShow() override {}
  void OnHide() override {}
  // For what goes on in every frame. It stands in place of Step, which would cost a hidden screen a call.
  virtual void StepWhileVisible() {}
  // For the PopupController.
  void StepShowing();
  // Its memory lasts for the frame, and with it would last what belongs to the showing.
  void Destroyed() override { _showing.reset(); }

  // Declares the handler "Hide" too.
  void Fields(Engine::FieldList& f);

  std::string ShowSoundName = "Pop-In";
  std::string HideSoundName = "Pop-Out";
  bool ShowCashHUD = false;
  bool ShowIdleCashHUD = false;
  bool ShowBudsHUD = false;
  bool ShowGemsHUD = false;
  bool ShowLocationHUD = false;
  bool DisableAutoSort = false;
  bool UseShowAnimation = true;
  bool HideTooltipsOnShow = true;

 protected:
  // An owner for subscriptions, timers and requests that lasts from OnBeforeShow to the next Show or Hide.
  const Engine::Mortal& Showing() const { return _showing ? static_cast<const Mortal&>(*_showing) : *this; }
  // To be called in OnBeforeShow or OnShow. It draws at once, and again whenever a change has come about:
  // once a frame at most, until the screen hides.
  void KeepFresh(std::function<void()> draw, std::initializer_list<Change> changes) {
    _freshness.Keep(std::move(draw), changes);
  }
  // For a change that neither an event nor a value tells of.
  void Invalidate() { _freshness.Invalidate(); }
  void JoinController();

 private:
  std::optional<Engine::Lifetime> _showing;
  Freshness _freshness;
};

// A screen that is reached from anywhere as the one of its class T. What several have in common is their
// base.
template <class T, class Base = Popup>
class BasePopup : public Base {
 public:
  static Service<T> Instance() {
    if (!Service<T>()) Screens::Prepare(Engine::ClassOf<T>().Name);
    return {};
  }

 private:
  void BeforeCreated() final {
    Service<T>::Register(static_cast<T&>(*this));
    this->JoinController();
  }
};

}  // namespace Tovra
