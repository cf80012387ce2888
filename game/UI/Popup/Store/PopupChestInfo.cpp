/*
 * Lists what a crate can hold, with amounts and chances, and sells it if it is a chest of the
 * store. Open resolves the key to a box, with a chest beside it only when there is one for sale,
 * and OnBeforeShow fills the popup from the two. The list leaves out lines without a known reward
 * type, merges sure lines of the same table and hands the rest to the rows. Buy relies on the
 * chest being there.
 */
#include "game/UI/Popup/Store/PopupChestInfo.h"

#include <algorithm>
#include <optional>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupChestInfo, ChestContentList, ChestContentRow>
    RegisteredPopupChestInfo;

// None for a new face, which stays a surprise.
std::optional<ERewardType> TypeOf(const LootBoxEntrySetting& line) {
  using enum ERewardType;
  // The first test that fits decides, and a line that fits none has no type, which keeps it out of
  // the list.
  if (line.IsGemsEntry()) return Gems;
  if (line.IsTokinsEntry()) return Tokins;
  if (line.IsSkillPointEntry()) return SkillPoints;
  if (line.IsGearsEntry()) return Gears;
  if (line.IsBoostEntry()) return Boost;
  if (line.IsManagerCardEntry()) return ManagerCard;
  return line.IsStrainCardEntry() ? std::optional(StrainCard) : std::nullopt;
}

// Only of legendary cards there may be none.
bool IsSure(const LootBoxEntrySetting& line) {
  // The chance counts in hundredths. A legendary line at 30 reads as 30 in 100 and one at 100 as
  // Always, while other rarities read as Always whatever their chance.
  return line.CrateRarity != "legendary" || line.DropChance >= 100;
}

std::string Count(const LootBoxEntrySetting& line) {
  const std::string least = std::to_string(line.QuantityMin);
  // A line from 2 to 5 reads 2-5, and one from 3 to 3 reads just 3.
  return line.QuantityMin < line.QuantityMax ? least + "-" + std::to_string(line.QuantityMax) : least;
}

}  // namespace

void ChestContentRow::Show(const LootBoxEntrySetting& line) {
  // The line must have a type, which ChestContentList::Show has made sure of before it gets here.
  const RewardKind& kind = RewardKind::Of(*TypeOf(line));
  // A boost is named and pictured after the first entry of its table, so that table must not be
  // empty. Other kinds go by the table's id behind a colon.
  const auto boost = kind.Type == ERewardType::Boost ? line.LootTable().front()->BoostSetting() : nullptr;
  const std::string id = boost ? boost->Key : ":" + line.TableId;
  _icon->SetSprite(kind.Icon(id, line.TargetLocationId));
  _nameLabel->SetText(boost ? boost->DescriptionAnywhere()
                            : kind.Name(id, line.QuantityMax, line.TargetLocationId));
  _countLabel->SetText(Count(line));
  _chanceLabel->SetText(IsSure(line) ? Language::Lookup("crate-always", "Always")
                                     : Strings::Format(Language::Lookup("crate-chance", "{0} in 100"),
                                                       {std::to_string(line.DropChance)}));
}

void ChestContentRow::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("NameLabel", _nameLabel);
  f("CountLabel", _countLabel);
  f("ChanceLabel", _chanceLabel);
}

void ChestContentList::Show(const LootBoxSetting& box) {
  _lines.clear();
  for (const auto& line : box.WinnableEntries()) {
    if (!TypeOf(*line)) continue;
    // What makes up for other cards may come from a table of which there are cards anyway.
    const auto known = std::ranges::find_if(_lines, [&](const auto& other) {
      // Only sure lines are merged, since amounts add up but chances do not. Sure lines of 2 to 4
      // and 1 to 1 from one table become a single line of 3 to 5.
      return other->TableId == line->TableId && IsSure(*other) && IsSure(*line);
    });
    if (known == _lines.end()) {
      // The list keeps its own copy, because merging adds to the amounts and must not change the
      // box's own entries.
      _lines.push_back(Engine::MakePtr<LootBoxEntrySetting>(*line));
    } else {
      (*known)->QuantityMin += line->QuantityMin;
      (*known)->QuantityMax += line->QuantityMax;
    }
  }
  Refresh();
}

void PopupChestInfo::Open(const ScreenRequest& request) {
  // The lookup runs on each opening, so a chest from an earlier request does not linger when the
  // new key is only a loot box.
  _crate = GameSettingsManager::FindStoreChest(request.Key);
  // The chests of the goals are the main game's, too, wherever the player stands.
  _box = _crate ? GemPurchases::BoxOf(*_crate) : GameSettingsManager::FindMainGameLootBox(request.Key);
  // An unknown key ends here, before anything is shown or reported.
  if (!_box) return;
  if (!_crate) _box->TargetLocationId = FirstLocationId;
  // Shown() reads _source, so it has to be set before the view is reported.
  _source = request.Source;
  if (_crate) AnalyticsManager::SendCrateView(Shown(), {_crate->Key, "gem", _crate->GemCost});
  Show();
}

void PopupChestInfo::OnBeforeShow() {
  const CrateSkinType type = _crate ? _crate->CrateType : _box->crateSkinType();
  _titleLabel->SetText(CrateSettingsQuery::GetName(type, _box->TargetLocationId));
  _picture->SetSprite(CrateSkinsPrefab::IconOf(type));
  // Buy uses the chest without a check, so the part for buying appears only when there is one.
  _buyRoot->SetActive(static_cast<bool>(_crate));
  if (_crate) _priceLabel->SetText(std::to_string(_crate->GemCost));
  _lines->Show(*_box);
}

void PopupChestInfo::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("PriceLabel", _priceLabel);
  f("BuyRoot", _buyRoot);
  f("Picture", _picture);
  f("Lines", _lines);
  f("Buy", &PopupChestInfo::Buy);
}

void PopupChestInfo::Buy() {
  AnalyticsManager::SendResourceOfferView(Shown(), {_crate->Key, "gem", _crate->GemCost});
  // Gems are checked before the purchase is tried, and a crate that is sold out gets its own
  // message. In both cases the popup stays open.
  if (!Shortfall::HasGems(_crate->GemCost)) return;
  if (!GemPurchases::BuyCrate(*_crate)) return Say("crate-sold-out", "None left for you today");
  Hide();
}

}  // namespace Tovra
