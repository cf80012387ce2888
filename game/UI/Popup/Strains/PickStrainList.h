/*
 * Declares the rows and sections of the strain picker. A section keeps its own copy of the
 * choices, and the list base draws one row for each by way of the two overrides.
 */
#pragma once

#include "game/Managers/Strains/StrainChoices.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class StrainInfoComponent;

// One strain on offer.
class PickStrainListItem final : public BaseComponent {
 public:
  // Refers into _choice, so the next Show changes what it yields. Copy it to keep it for a later
  // callback.
  const Engine::Ptr<StrainSetting>& Strain() const { return _choice.Strain; }

  void Show(const StrainChoice& choice);

  void Clicked();
  void CardClicked();

  void Fields(Engine::FieldList& f);

 private:
  bool IsUnlocked() const;
  void ShowSeeds();

  Engine::Ref<Engine::SceneObject> _offer, _selectButton, _noSeedsButton, _fetchButton, _growsHere;
  Engine::Ref<StrainInfoComponent> _card;
  Engine::Ref<Engine::Label> _profitLabel, _placeLabel;
  Engine::Ref<Engine::Image> _budIcon;
  StrainChoice _choice;
};

// One section of the picker. It is hidden, with its banner, while it is empty.
class PickStrainList final : public UIListController<PickStrainListItem, StrainChoice> {
 public:
  void Show(std::vector<StrainChoice> choices);

  void Fields(Engine::FieldList& f);

 private:
  // Returns a copy, so the section still has its choices for the next Refresh.
  std::vector<StrainChoice> GetDataItems() override { return _choices; }
  void RefreshDisplayItem(PickStrainListItem& item, const StrainChoice& choice) override {
    item.Show(choice);
  }

  Engine::Ref<Engine::SceneObject> _banner;
  std::vector<StrainChoice> _choices;
};

}  // namespace Tovra
