/*
 * Declares a popup that holds references to its parts and no managers or sort order: refreshing is
 * passed on to the sections and the button, and sorting changes the album's own order.
 */
#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PopupManagerCollectionSections;
class SortButton;

// The album of managers, country by country.
class PopupManagerCollection final : public BasePopup<PopupManagerCollection> {
 public:
  void RefreshManagerList();

  void ToggleSort();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::ScrollView> _view;
  Engine::Ref<PopupManagerCollectionSections> _sections;
  Engine::Ref<SortButton> _sortButton;
};

}  // namespace Tovra
