#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseComponent.h"

// Icons and labels that follow the country or the event in which the player stands.
namespace Tovra {

// Refreshes when it starts and when the location changes.
class LocationFollower : public BaseComponent {
 public:
  virtual void Refresh() = 0;

  void Started() override;
  void Fields(Engine::FieldList& f);

  bool RefreshOnLocationChange = true;

 protected:
  // On the image and the sprite renderer of its object. None changes nothing.
  void ShowSprite(const Engine::Sprite* sprite);
};

// The cash icon of a country or an event.
class CurrencySprite final : public LocationFollower {
 public:
  // An empty id is the current one. Null for one that is not configured.
  static const Engine::Sprite* OfCountry(std::string_view countryId);

  void Refresh() override { ShowSprite(OfCountry(CountryId)); }
  void Fields(Engine::FieldList& f);

  std::string CountryId;
};

class SkillPointIconSprite final : public LocationFollower {
 public:
  void Refresh() override;
};

class TokinSprite final : public LocationFollower {
 public:
  void Refresh() override;
};

}  // namespace Tovra
