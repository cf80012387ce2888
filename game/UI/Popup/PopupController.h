#pragma once

#include <cstdint>
#include <limits>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "engine/Math/Vector2.h"
#include "game/Core/Singleton.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/RecentTaps.h"

namespace Tovra {

class Popup;

// Stacks the screens below its object. It works only with those that are open, so hidden ones cost nothing.
class PopupController final : public Singleton<PopupController> {
 public:
  // The lowest open screen has this order, the next twice this, and so on.
  static constexpr int OrderStep = 50;
  static constexpr int HiddenOrder = -100;
  static constexpr double SecondsToSeeAScreen = 0.25;
  static constexpr double SecondsToReadAButton = 0.5;

  // From the bottom of the stack to its top.
  std::vector<Engine::Ref<IPopup>> AllPopups() const;
  Engine::Ref<Popup> Find(std::string_view className) const;
  bool IsPopupVisible() const;
  Engine::Ref<IPopup> TopMostPopup() const;
  // In real seconds.
  float TimeSincePopupHidden() const;
  // Whether it is part of a screen that the player has not had the time to see, so that a tap there was meant
  // for what stood below.
  bool HasJustOpened(const Engine::SceneObject& part, double secondsToSee = SecondsToSeeAScreen) const;
  // Whether a screen has closed a moment ago after a tap at that pixel. A second tap there was meant for the
  // screen too, and not for what it covered.
  bool HasJustClosed(Engine::Vector2 pixel, double secondsToSee = SecondsToSeeAScreen) const;
  const RecentTaps& Taps() const { return _taps; }

  // The registered screen of exactly that class. None, too, for an object that is no screen.
  Engine::Ref<Engine::SceneObject> FindLocalPopupMatchingType(const Engine::SceneObject& popup) const;
  // Makes room for another screen of its class: destroys it, as soon as it has hidden.
  void SwapInNewPopup(Engine::SceneObject& replaced);

  void RefreshPopupOrder();
  // Also those that open as others hide.
  void HideAll();
  // Hides those above it; all, when it is not among the screens.
  void HideUntilPopup(const IPopup& popup);

  void Step() override;

 private:
  friend class Popup;

  Engine::Routine<> DestroyOnceHidden(Engine::Ref<Popup> popup);
  Engine::Ref<Popup> Top() const;
  bool IsKeptShut(const Popup& popup) const;
  void Add(Popup& popup);
  void PutOnTop(Popup& popup);
  void TakeOff(Popup& popup);

  Engine::StringMap<Engine::Ref<Popup>> _byName;
  // The top one last.
  std::vector<Engine::Ref<Popup>> _stack;
  std::vector<Engine::Ref<Popup>> _stepping;
  // What HideAll has hidden until it ends: two screens that open each other would keep it busy for ever.
  std::vector<Engine::Ref<Popup>> _keptShut;
  Engine::Ref<Popup> _lastOpened;
  double _timeOpened = 0;
  std::int64_t _frameOpened = 0;
  double _timePopupHidden = -std::numeric_limits<float>::max();
  // When one that could be seen last did.
  double _timeUncovered = -std::numeric_limits<float>::max();
  RecentTaps _taps;
};

}  // namespace Tovra
