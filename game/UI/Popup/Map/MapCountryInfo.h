#pragma once

#include <string>
#include <vector>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The head of a country's map: what the country has, what it earns, and what waits to be collected there.
class MapCountryInfo final : public BaseComponent {
 public:
  void Show(const std::string& countryId);
  void RefreshCash();
  void RefreshIncome();

  void Fields(Engine::FieldList& f);

 private:
  void CollectClicked();
  void BoostClicked();

  std::string _countryId;
  Engine::Ref<Engine::Image> _countryFlag;
  std::vector<Engine::Ref<Engine::Image>> _cashIcons;
  Engine::Ref<Engine::Label> _countryNameLabel, _countryCashLabel, _profitPerSecondLabel;
  std::vector<Engine::Ref<Engine::Label>> _collectAmountLabels;
  Engine::Ref<Engine::SceneObject> _collectAvailable, _collectUnavailable, _boostActive, _boostOffer;
};

// The country that comes next, what it costs and how near its price is.
class NextCountryWidget final : public BaseComponent {
 public:
  // Shows only where the player stands before it: on the map of his last country.
  void RefreshFor(const std::string& shownCountryId);

  void Fields(Engine::FieldList& f);

 private:
  void Clicked();

  Engine::Ref<Engine::SceneObject> _root, _locked, _unlocked;
  Engine::Ref<Engine::Image> _countryFlag, _progress, _cashIcon;
  Engine::Ref<Engine::Label> _cashAmountLabel;
};

}  // namespace Tovra
