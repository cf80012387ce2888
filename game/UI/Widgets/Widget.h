#pragma once

#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Sequence.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// A part of a screen that is set up, subscribed and taken down in steps which may all be repeated.
class WidgetLifeCycle : public BaseComponent {
 public:
  void Initialize();
  // Does not unsubscribe.
  void Dispose();
  void SubscribeToEvents();
  void UnsubscribeToEvents();
  void Tick(float deltaTime);

 protected:
  virtual bool HasModel() const { return true; }

  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  virtual void SubscribeToEventsInternal() {}
  virtual void UnsubscribeToEventsInternal() {}
  virtual void RefreshInternal() {}
  virtual void TickInternal(float /*deltaTime*/) {}

 private:
  bool _initialized = false;
  bool _subscribedToEvents = false;
};

// A part of a screen that shows something, at once or as a step among animations.
class Widget : public WidgetLifeCycle {
 public:
  virtual void RefreshInstantly();
  // Happens at the next tween step, or when a sequence that it is appended to gets there.
  virtual Engine::Sequence Refresh();
};

// Lets a widget or a page be switched on and off, at once or as a step among animations.
template <class Base>
class Switchable : public Base {
 public:
  virtual void ShowInstantly() { this->Object().SetActive(true); }
  virtual void HideInstantly() { this->Object().SetActive(false); }
  virtual Engine::Sequence Show() {
    return Engine::Sequence(*this).Call([this] { ShowInstantly(); });
  }
  virtual Engine::Sequence Hide() {
    return Engine::Sequence(*this).Call([this] { HideInstantly(); });
  }
};

}  // namespace Tovra
