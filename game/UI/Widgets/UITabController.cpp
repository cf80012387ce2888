/*
 * Selects one tab among the buttons below a controller and shows the page of the same name. A
 * click climbs from the button to its controller, whose SelectTab sets the state and look of each
 * button, then, for a new or forced id, stores it, switches the page and raises the event. A
 * button without a controller above it only plays its sound.
 */
#include "game/UI/Widgets/UITabController.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Widgets/UITabArt.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<UITabController> RegisteredUITabController;
const Engine::ComponentRegistration<UITabButton> RegisteredUITabButton;

}  // namespace

void UITabButton::Refresh() {
  if (_tabImage) _tabImage->SetSprite(UITabArt::TabImageForState(CurrentState));
  if (_label) _label->SetColor(UITabArt::LabelColorForState(CurrentState));
  for (const auto& object : _showWhenActive) object->SetActive(CurrentState == States::Active);
  for (const auto& object : _showWhenInactive) object->SetActive(CurrentState == States::Inactive);
}

void UITabButton::OnClick() {
  SoundManager::Play("UI-Button");
  if (const auto controller = Engine::FindAbove<UITabController>(Object())) controller->SelectTab(TabId);
}

void UITabButton::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("TabId", TabId);
  f("TabImage", _tabImage, MayBeAbsent);
  f("Label", _label, MayBeAbsent);
  f("ShowWhenActive", _showWhenActive);
  f("ShowWhenInactive", _showWhenInactive);
  f("OnClick", &UITabButton::OnClick);
}

void UITabController::SelectTab(std::string_view tabId, bool forceRefresh) {
  // A copy, because the caller's text may be _selectedTab itself, which a handler changes when it
  // selects another tab; the handlers after it still get this id.
  const std::string id(tabId);
  // Inactive ones too: a screen selects its tab just before it opens.
  for (const auto& tab : Engine::FindAllBelow<UITabButton>(Object(), Engine::Among::All)) {
    tab->CurrentState = tab->TabId == id ? UITabButton::States::Active : UITabButton::States::Inactive;
    tab->Refresh();
  }
  if (id == _selectedTab && !forceRefresh) return;
  // Stored before the event, so that handlers find the new id in SelectedTab.
  _selectedTab = id;
  if (_tabContentToggle) _tabContentToggle->Show(id);
  OnTabChanged.Raise(id);
}

void UITabController::Fields(Engine::FieldList& f) {
  f("TabContentToggle", _tabContentToggle, Engine::FieldOption::MayBeAbsent);
}

}  // namespace Tovra
