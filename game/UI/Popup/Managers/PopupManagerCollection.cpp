/*
 * Redraws the album's sections and its sort button together. Both a change of order and the events
 * given to KeepFresh end in RefreshManagerList, so the two parts are not updated separately.
 */
#include "game/UI/Popup/Managers/PopupManagerCollection.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Popup/Managers/PopupManagerCollectionList.h"
#include "game/UI/Widgets/SortButton.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupManagerCollection> RegisteredPopupManagerCollection;

}  // namespace

void PopupManagerCollection::RefreshManagerList() {
  _sections->Refresh();
  _sortButton->Show(ManagerAlbum::IsHighToLow());
}

void PopupManagerCollection::ToggleSort() {
  SoundManager::Play("UI-Button");
  ManagerAlbum::ToggleOrder();
  // Waits for the layout, so that the scroll position is applied to the rearranged list and not to
  // the old one.
  Engine::AfterLayout(Showing(), [this] { _view->SetNormalizedPosition({0, 1}); });
  // Comes after ToggleOrder, because the button is drawn from the album's order as it is now.
  RefreshManagerList();
}

void PopupManagerCollection::OnBeforeShow() {
  KeepFresh([this] { RefreshManagerList(); },
            {Follow::Tokins, GameEvents::OnManagerUpgraded, GameEvents::OnInventoryChanged});
}

void PopupManagerCollection::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("View", _view);
  f("Sections", _sections);
  f("SortButton", _sortButton);
  f("ToggleSort", &PopupManagerCollection::ToggleSort);
}

}  // namespace Tovra
