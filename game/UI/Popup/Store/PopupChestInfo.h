#pragma once

#include "game/Managers/AnalyticsManager.h"
#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// One line of what a crate holds.
class ChestContentRow final : public BaseComponent {
 public:
  void Show(const LootBoxEntrySetting& line);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _nameLabel, _countLabel, _chanceLabel;
};

class ChestContentList final : public UIListController<ChestContentRow, Engine::Ptr<LootBoxEntrySetting>> {
 public:
  void Show(const LootBoxSetting& box);

 private:
  std::vector<Engine::Ptr<LootBoxEntrySetting>> GetDataItems() override { return _lines; }
  void RefreshDisplayItem(ChestContentRow& row, const Engine::Ptr<LootBoxEntrySetting>& line) override {
    row.Show(*line);
  }

  std::vector<Engine::Ptr<LootBoxEntrySetting>> _lines;
};

// What is inside a crate, and how likely it is. A request's key is that of a crate of the store, which can be
// bought here, or of any loot box where the player stands.
class PopupChestInfo final : public BasePopup<PopupChestInfo> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  AnalyticsManager::Shown Shown() const { return {"chest_info_popup", "popup", _source}; }
  void Buy();

  // Missing for a box that is not for sale.
  Engine::Ptr<StoreChestSetting> _crate;
  Engine::Ptr<LootBoxSetting> _box;
  std::string _source;

  Engine::Ref<Engine::Label> _titleLabel, _priceLabel;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<Engine::SceneObject> _buyRoot;
  Engine::Ref<ChestContentList> _lines;
};

}  // namespace Tovra
