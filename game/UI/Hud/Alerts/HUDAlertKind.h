#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "game/Core/Feature.h"
#include "game/Setting/Language.h"

namespace Tovra {

struct HUDAlertSetting;

// One kind of alert. It shows only while the configuration has a row for it, which gives its icon, cooldown
// and priority.
struct HUDAlertKind {
  // Missing without a row.
  const HUDAlertSetting* Setting() const;
  bool ShouldAlert() const;
  const Engine::Sprite* IconSprite() const;
  float Cooldown() const;
  void Open() const;
  // Its lesson waits for a tap on it, and has the first claim on a place.
  bool IsForLesson() const;

  // In the saved game, which keeps when it was last shown.
  std::string_view Type;
  // In the configuration.
  std::string_view Id;
  Language::Text Name;
  // Its last showing counts wherever the player stands, and not only there.
  bool IsGlobal = false;
  // Its condition is asked more seldom.
  bool IsExpensive = false;
  // It asks for money or for a video, and so waits for OfferPace.
  bool IsOffer = false;
  // What it is about has to have opened.
  std::optional<Feature> Needs{};
  // Where a tap leads. There is no alert without it.
  std::string_view Screen{};
  // Begins with the first tap, and until then decides when the alert may show. Without a condition there is
  // no alert but for it.
  std::string_view Lesson{};
  bool (*Condition)() = nullptr;
  // Does more than to open the screen.
  void (*OnTapped)() = nullptr;
  // In place of the configuration's.
  const Engine::Sprite* (*OwnIcon)() = nullptr;
  float (*OwnCooldown)() = nullptr;
};

// A constant of this type makes kinds known.
struct HUDAlertRegistration {
  HUDAlertRegistration(std::initializer_list<HUDAlertKind> kinds);
};

// They keep their addresses.
std::span<const HUDAlertKind> HUDAlertKinds();

}  // namespace Tovra
