#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;

// The picture, the flag and the name of the country or the event that has earned.
class IdleIncomeBanner final : public BaseComponent {
 public:
  // Empty for one that is not configured.
  static std::string NameOf(const CountryState& country);

  void ShowFor(const CountryState& country);

  void Fields(Engine::FieldList& f);

 private:
  void ShowCountry(const CountryState& country);
  void ShowEvent(const CountryState& country);

  Engine::Ref<TransformToggle> _bannerToggle;
  Engine::Ref<Engine::Image> _countryArt, _countryFlag, _eventIcon, _eventBanner;
  Engine::Ref<Engine::Label> _countryNameLabel, _eventNameLabel;
};

}  // namespace Tovra
