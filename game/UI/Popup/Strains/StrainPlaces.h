#pragma once

#include <string>

#include "game/UI/Widgets/UIListController.h"

// The lists in which a strain's details say where it grows.
namespace Tovra {

// A location with its tables of the strain, and what they earn.
class PopupStrainDetailsLocationWithSeed final : public BaseComponent {
 public:
  const std::string& LocationId() const { return _locationId; }

  void Show(const StrainState& strain, const std::string& locationId);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _seedCountLabel, _locationNameLabel, _locationPps;
  Engine::Ref<Engine::Image> _locationIcon, _locationCashIcon;
  std::string _locationId;
};

// The locations of the main game that grow the strain, those with the most tables first.
class PopupStrainDetailsLocationsWithSeedsList final
    : public UIListController<PopupStrainDetailsLocationWithSeed, std::string> {
 public:
  void ShowFor(Engine::Ptr<StrainState> strain);

 private:
  std::vector<std::string> GetDataItems() override;
  void RefreshDisplayItem(PopupStrainDetailsLocationWithSeed& item, const std::string& locationId) override {
    item.Show(*_strain, locationId);
  }

  Engine::Ptr<StrainState> _strain;
};

// What the strain earns in a country, now and at its next level.
class PopupStrainDetailsCountryProductionRow final : public BaseComponent {
 public:
  void Show(const StrainState& strain, const std::string& countryId);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _currentProductionLabel, _nextProductionLabel;
  Engine::Ref<Engine::SceneObject> _showIf0Planted;
  Engine::Ref<Engine::Image> _currencyIcon;
};

// The event in which the player stands, which is a country of its own.
class PopupStrainDetailsCountryList final
    : public UIListController<PopupStrainDetailsCountryProductionRow, std::string> {
 public:
  void ShowFor(Engine::Ptr<StrainState> strain);

 private:
  std::vector<std::string> GetDataItems() override;
  void RefreshDisplayItem(PopupStrainDetailsCountryProductionRow& row,
                          const std::string& countryId) override {
    row.Show(*_strain, countryId);
  }

  Engine::Ptr<StrainState> _strain;
};

}  // namespace Tovra
