/*
 * Fills the small manager widgets from a ManagerSetting. They nest: ManagerAmountWidget hands its
 * manager to a ManagerSettingWidget, which hands it on to a ManagerRarityWidget. Show stores the
 * data, switches the object on or off by whether there is a manager, and then refreshes; Refresh
 * alone redraws what is stored.
 */
#include "game/UI/Components/Records/ManagerWidgets.h"

#include "engine/Scene/Registrations.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/ManagerVisualSO.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/Util/EngineExtensions.h"

using namespace Engine;
using namespace Tovra::OptionalParts;

namespace Tovra {

const ComponentRegistrations<ManagerIcon, ManagerRarityWidget, ManagerSettingWidget, ManagerAmountWidget>
    RegisteredManagerIcon;

// The rarity's number is the index and is not checked, so the texts must stay in the order of the
// enum, and a new rarity needs an entry here.
std::string ManagerRarityText(RarityLevels rarity) {
  using Language::Text;
  constexpr Text Texts[] = {Text{"manager-common", "Common"}, Text{"manager-rare", "Rare"},
                            Text{"manager-epic", "Epic"}, Text{"manager-legendary", "Legendary"}};
  return Language::Lookup(Texts[static_cast<int>(rarity)]);
}

// An unknown key, or a manager without a head sprite, leaves the earlier picture in place.
void ManagerIcon::Refresh() {
  const Ptr<ManagerSetting>& manager = GameSettingsManager::FindManager(ManagerKey);
  if (const Sprite* head = manager ? manager->HeadSprite() : nullptr) SetSprite(HeadImage, head);
}

void ManagerIcon::Fields(FieldList& f) {
  f("managerKey", ManagerKey);
  f("headImage", HeadImage, FieldOption::MayBeAbsent);
}

// The name is written before the visual is looked up, so a rarity without a visual still gets its
// text.
void ManagerRarityWidget::Refresh() {
  if (!_managerSetting) return;
  SetText(_rarityText, ManagerRarityText(_managerSetting->Rarity));
  const auto* visual = ManagerVisualSO::GetVisualForRarity(_managerSetting->Rarity);
  if (!visual) return;
  SetSprite(_rarityBackground, visual->dailyDealRarityLabelBackground);
  SetColor(_circleIcon, visual->dailyDealCircleColor);
}

void ManagerRarityWidget::Fields(FieldList& f) {
  using enum FieldOption;
  f("rarityText", _rarityText, MayBeAbsent);
  f("rarityBackground", _rarityBackground, MayBeAbsent);
  f("circleIcon", _circleIcon, MayBeAbsent);
}

// The rarity widget must get the manager before Refresh, which redraws it. Null is passed down
// too, so that the nested widget does not hold on to the previous manager.
void ManagerSettingWidget::Show(Ptr<ManagerSetting> manager) {
  _managerSetting = std::move(manager);
  if (_managerRarityWidget) _managerRarityWidget->SetData(_managerSetting);
  Object().SetActive(static_cast<bool>(_managerSetting));
  Refresh();
}

void ManagerSettingWidget::Refresh() {
  if (!_managerSetting) return;
  SetText(_nameLabel, _managerSetting->Name);
  SetSprite(_headIcon, _managerSetting->HeadSprite());
  if (_managerRarityWidget) _managerRarityWidget->Refresh();
  const auto* room = ManagerVisualSO::GetVisualForRoom(_managerSetting->Role);
  // Without a visual for the role, the room's icon, name and pattern stay as they were.
  if (!room) return;
  SetSprite(_roomIcon, room->roomIcon);
  SetText(_roomLabel, Language::Lookup(room->roomName));
  SetSprite(_roomPattern, room->backgroundPattern);
}

void ManagerSettingWidget::Fields(FieldList& f) {
  using enum FieldOption;
  f("nameLabel", _nameLabel, MayBeAbsent);
  f("roomLabel", _roomLabel, MayBeAbsent);
  f("headIcon", _headIcon, MayBeAbsent);
  f("roomIcon", _roomIcon, MayBeAbsent);
  f("roomPattern", _roomPattern, MayBeAbsent);
  f("managerRarityWidget", _managerRarityWidget, MayBeAbsent);
}

void ManagerAmountWidget::Show(Ptr<ManagerSetting> manager, double amount) {
  _amount = amount;
  // Has to come before the next line, which moves the manager away.
  Object().SetActive(static_cast<bool>(manager));
  if (_managerWidget) _managerWidget->Show(std::move(manager));
  Refresh();
}

void ManagerAmountWidget::Refresh() {
  SetText(_amountLabel, "x" + EngineExtensions::Readable(_amount));
  if (_managerWidget) _managerWidget->Refresh();
}

void ManagerAmountWidget::Fields(FieldList& f) {
  using enum FieldOption;
  f("managerWidget", _managerWidget, MayBeAbsent);
  f("amountLabel", _amountLabel, MayBeAbsent);
}

}  // namespace Tovra
