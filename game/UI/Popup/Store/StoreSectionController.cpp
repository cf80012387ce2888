/*
 * Ties a stretch of the store page to its tab button. Open stores the button and names it after
 * the section's tab value; sale state and pip later act through it, so Open must come first.
 */
#include "game/UI/Popup/Store/StoreSectionController.h"

#include "engine/Records/EnumNames.h"
#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Scene/SceneTypes.h"

namespace Tovra {

std::string_view StoreSectionController::Id() const { return Engine::EnumName(_tab); }

Engine::SceneObject& StoreSectionController::CenterObject() const {
  return _centerObject ? *_centerObject : Object();
}

void StoreSectionController::Open(const Engine::Ref<ScrollTabButton>& tab) {
  _tabButton = tab;
  _tabButton->Initialize(Id());
  // Ends what an earlier opening kept before OnBeforeShow registers it again.
  _freshness.End();
  OnBeforeShow();
}

void StoreSectionController::Fields(Engine::FieldList& f) {
  f("tab", _tab);
  f("CenterObject", _centerObject, Engine::FieldOption::MayBeAbsent);
}

void StoreSectionController::SetOnSale(bool isOnSale) {
  Object().SetActive(isOnSale);
  _tabButton->Object().SetActive(isOnSale);
}

void StoreSectionController::SetPip(bool isShown) { isShown ? _tabButton->ShowPip() : _tabButton->HidePip(); }

}  // namespace Tovra
