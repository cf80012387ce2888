#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "engine/Tweens/Sequence.h"
#include "game/Core/BaseComponent.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// A country in the strip below the map.
class MapCountryWidget final : public BaseComponent {
 public:
  void Show(const std::string& countryId, bool isSelected);
  // The lock shakes.
  Engine::Sequence PlayLockAnimation();

  void Fields(Engine::FieldList& f);

 private:
  void Clicked();

  std::string _countryId;
  Engine::Ref<Engine::Image> _flagIcon;
  Engine::Ref<Engine::Label> _countryNameLabel;
  Engine::Ref<Engine::ClipPlayer> _selection, _locked;
  Engine::Ref<Engine::SceneObject> _selected, _boostVisual;
  // Its map marks the town.
  Engine::Ref<Engine::SceneObject> _renovationDot;
};

// All countries but that of the tutorial and those of events.
class MapCountryWidgetListController final : public UIListController<MapCountryWidget, std::string> {
 public:
  void Select(const std::string& countryId);

  Engine::Event<const std::string&> OnTapped;

 private:
  std::vector<std::string> GetDataItems() override;
  void RefreshDisplayItem(MapCountryWidget& widget, const std::string& countryId) override;

  std::string _selectedId;
};

}  // namespace Tovra
