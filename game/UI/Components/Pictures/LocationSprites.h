#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseComponent.h"

// Icons and labels that follow the country or the event in which the player stands.
// Of the kit for layouts: docs/layouts.md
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

// Other art in some countries, and an event's variant of cash art.
class CountrySpecificSprite final : public LocationFollower {
 public:
  struct CountrySpriteSetting {
    void Fields(Engine::FieldList& f);

    std::string CountryId;
    std::string SpriteName;
  };

  void Refresh() override;
  void Fields(Engine::FieldList& f);

  std::string CountryId;
  std::vector<CountrySpriteSetting> Settings;

 private:
  const Engine::Sprite* _defaultSprite = nullptr;
  bool _knowsDefault = false;
};

class SkillPointIconSprite final : public LocationFollower {
 public:
  void Refresh() override;
};

class TokinSprite final : public LocationFollower {
 public:
  void Refresh() override;
};

// What tokins are called here.
class TokinLocationLabel final : public LocationFollower {
 public:
  void Refresh() override;
};

// Fills the names of tokins into whatever text with "{0}" its label is given.
class TokinLocationLabelInserter final : public LocationFollower {
 public:
  void Refresh() override;

  void LateStep() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  bool HasEventAndStandardTokinNamesInString = false;
  int IndexOfEventTokinName = 0;
  int IndexOfStandardTokinName = 1;

 private:
  Engine::Ref<UILabel> _tokinLabel;
};

}  // namespace Tovra
