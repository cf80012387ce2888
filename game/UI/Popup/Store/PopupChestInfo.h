#pragma once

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

// What is inside a crate of the store, how likely it is, and what it costs. A request's key is the crate's.
class PopupChestInfo final : public BasePopup<PopupChestInfo> {
 public:
  void Open(const ScreenRequest& request) override;

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Buy();

  Engine::Ptr<StoreChestSetting> _crate;

  Engine::Ref<Engine::Label> _titleLabel, _priceLabel;
  Engine::Ref<Engine::Image> _picture;
  Engine::Ref<ChestContentList> _lines;
};

}  // namespace Tovra
