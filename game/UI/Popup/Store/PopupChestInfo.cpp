#include "game/UI/Popup/Store/PopupChestInfo.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Rewards/CrateSettingsQuery.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Locations/LocationIds.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupChestInfo, ChestContentList, ChestContentRow>
    RegisteredPopupChestInfo;

ERewardType TypeOf(const LootBoxEntrySetting& line) {
  using enum ERewardType;
  if (line.IsGemsEntry()) return Gems;
  if (line.IsTokinsEntry()) return Tokins;
  if (line.IsSkillPointEntry()) return SkillPoints;
  return line.IsManagerCardEntry() ? ManagerCard : StrainCard;
}

std::string Count(const LootBoxEntrySetting& line) {
  const std::string least = std::to_string(line.QuantityMin);
  return line.QuantityMin < line.QuantityMax ? least + "-" + std::to_string(line.QuantityMax) : least;
}

}  // namespace

void ChestContentRow::Show(const LootBoxEntrySetting& line) {
  const RewardKind& kind = RewardKind::Of(TypeOf(line));
  const std::string table = ":" + line.TableId;
  const bool isSure = line.CrateRarity != "legendary" || line.DropChance >= 100;
  _icon->SetSprite(kind.Icon(table, FirstLocationId));
  _nameLabel->SetText(kind.Name(table, line.QuantityMax, FirstLocationId));
  _countLabel->SetText(Count(line));
  _chanceLabel->SetText(isSure ? Language::Lookup("crate-always", "Always")
                               : Strings::Format(Language::Lookup("crate-chance", "In {0} of 100"),
                                                 {std::to_string(line.DropChance)}));
}

void ChestContentRow::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("NameLabel", _nameLabel);
  f("CountLabel", _countLabel);
  f("ChanceLabel", _chanceLabel);
}

void ChestContentList::Show(const LootBoxSetting& box) {
  _lines = box.WinnableEntries();
  Refresh();
}

void PopupChestInfo::Open(const ScreenRequest& request) {
  _crate = GameSettingsManager::FindStoreChest(request.Key, FirstLocationId);
  if (_crate) Show();
}

void PopupChestInfo::OnBeforeShow() {
  _titleLabel->SetText(_crate->ChestName());
  _picture->SetSprite(_crate->IconSprite());
  _priceLabel->SetText(std::to_string(_crate->GemCost));
  const std::string box = CrateSettingsQuery::LootBoxIdByType(_crate->CrateType, FirstLocationId);
  _lines->Show(*GameSettingsManager::FindLootBoxAtLocation(box, FirstLocationId));
}

void PopupChestInfo::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("PriceLabel", _priceLabel);
  f("Picture", _picture);
  f("Lines", _lines);
  f("Buy", &PopupChestInfo::Buy);
}

void PopupChestInfo::Buy() {
  if (!Shortfall::HasGems(_crate->GemCost)) return;
  Hide();
  GemPurchases::BuyCrate(*_crate);
}

}  // namespace Tovra
