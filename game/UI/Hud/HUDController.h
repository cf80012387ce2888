#pragma once

#include <string>
#include <vector>

#include "engine/Drawing/Sorting.h"
#include "game/Core/Singleton.h"
#include "game/UI/Components/ChangeWatch.h"

namespace Tovra {

// The root of the HUD. It lifts those of its groups over the top screen that the screen asks for, and holds
// back what the tutorial has not come to.
class HUDController final : public Singleton<HUDController> {
 public:
  void RestoreAllHUD();
  void ShowCashOverPopup() { Place(CashHUD, true); }
  void ShowIdleOverPopup() { Place(IdleIncomeHUD, true); }
  void ShowBudsOverPopup() { Place(BudsHUD, true); }
  void ShowGemsOverPopup() { Place(GemsHUD, true); }
  void ShowLocationOverPopup() { Place(LocationHUD, true); }
  void RefreshTutorialElementVisibility();

  // Grandma's garage is left through its own door.
  static bool OpensRenovationHere();
  void LocationInfoClicked();

  void Started() override;
  void LateStep() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::Canvas> CashHUD;
  Engine::Ref<Engine::Canvas> IdleIncomeHUD;
  Engine::Ref<Engine::Canvas> BudsHUD;
  Engine::Ref<Engine::Canvas> GemsHUD;
  Engine::Ref<Engine::Canvas> LocationHUD;
  std::vector<Engine::Ref<Engine::SceneObject>> StoreElements;
  std::vector<Engine::Ref<Engine::SceneObject>> StrainCollectionElements;
  std::vector<Engine::Ref<Engine::SceneObject>> ManagerCollectionElements;

 private:
  void OnPopupStateChanged();
  void Place(const Engine::Ref<Engine::Canvas>& group, bool isLifted);

  std::string _defaultSortingLayer = "UI [HUD]";
  int _defaultSortOrder = 0;
  std::string _showInPopupSortingLayer = "UI [Popups]";
  int _showInPopupSortOrder = 0;
  ChangeWatch _elementChanges;
};

}  // namespace Tovra
