#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

// A manager as deals and rewards show one.
// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// It stands alone. Before a noun, many languages write it another way.
std::string ManagerRarityText(RarityLevels rarity);

// The head alone.
class ManagerIcon final : public BaseComponent {
 public:
  void Refresh();

  void Fields(Engine::FieldList& f);

  std::string ManagerKey;
  Engine::Ref<Engine::Image> HeadImage;
};

class ManagerRarityWidget final : public BaseComponent {
 public:
  void SetData(Engine::Ptr<ManagerSetting> manager) { _managerSetting = std::move(manager); }
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<UILabel> _rarityText;
  Engine::Ref<Engine::Image> _rarityBackground, _circleIcon;
  Engine::Ptr<ManagerSetting> _managerSetting;
};

// Name, head, room and rarity.
class ManagerSettingWidget final : public BaseComponent {
 public:
  void Show(Engine::Ptr<ManagerSetting> manager);
  void Hide() { Show(nullptr); }
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<UILabel> _nameLabel, _roomLabel;
  Engine::Ref<Engine::Image> _headIcon, _roomIcon, _roomPattern;
  Engine::Ref<ManagerRarityWidget> _managerRarityWidget;
  Engine::Ptr<ManagerSetting> _managerSetting;
};

// The same with a number of cards.
class ManagerAmountWidget final : public BaseComponent {
 public:
  void Show(Engine::Ptr<ManagerSetting> manager, double amount);
  void Hide() { Show(nullptr, 0); }
  void Refresh();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<ManagerSettingWidget> _managerWidget;
  Engine::Ref<UILabel> _amountLabel;
  double _amount = 0;
};

}  // namespace Tovra
