#pragma once

#include "game/Managers/Strains/StrainAlbum.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class StrainInfoComponent;

// One strain of the album. A tap on an unlocked one leads to its details, which bring the album back.
class PopupStrainsListItem final : public BaseComponent {
 public:
  void Show(Engine::Ptr<StrainSetting> strain);

  void Clicked();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<StrainSetting> Strain;

 private:
  Engine::Ref<StrainInfoComponent> _card;
};

class PopupStrainsList final : public UIListController<PopupStrainsListItem, Engine::Ptr<StrainSetting>> {
 public:
  void Show(StrainAlbum::Strains strains);

 private:
  std::vector<Engine::Ptr<StrainSetting>> GetDataItems() override { return _strains; }
  void RefreshDisplayItem(PopupStrainsListItem& item, const Engine::Ptr<StrainSetting>& strain) override {
    item.Show(strain);
  }

  StrainAlbum::Strains _strains;
};

// What can still be discovered at one location.
class LocationStrainsUI final : public BaseComponent {
 public:
  void Show(const StrainAlbum::Section& section);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _titleLabel;
  Engine::Ref<PopupStrainsList> _strainsList;
};

class StrainsAllLocationsList final : public UIListController<LocationStrainsUI, StrainAlbum::Section> {
 private:
  std::vector<StrainAlbum::Section> GetDataItems() override { return StrainAlbum::Sections(); }
  void RefreshDisplayItem(LocationStrainsUI& item, const StrainAlbum::Section& section) override {
    item.Show(section);
  }
};

}  // namespace Tovra
