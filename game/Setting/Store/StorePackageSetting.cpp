/*
 * Reads a store package and offers its contents in two forms: the numbered rewards as a list, or a
 * loot box made of chest, currencies and boost. Neither form checks UsesSpecifiedRewards, so the
 * choice lies with the caller. The strain and the manager are looked up separately and are not
 * added to the box.
 */
#include "game/Setting/Store/StorePackageSetting.h"

#include "engine/Core/IgnoringCase.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/LootTableIds.h"

namespace Tovra {

void StorePackageSetting::Fields(Engine::FieldList& f) {
  BasePackageSetting::Fields(f);
  f("gr", Gears);
  f("d", Duration);
  f("ml", MinLocation);
  f("mxl", MaxLocation);
  f("mk", ManagerKey);
  f("sk", StrainKey);
  f("po", PayingPlayersOnlyString);
  f("so", SortOrder);
  f("fis", AssignFromFeaturedDealRotation);
  f("sci", StoreCardIcon);
  f("usr", UsesSpecifiedRewards);
  f("rt1", Reward1Type);
  // The reward names are built alike: "rt" for type, "rq" for quantity and "rv" for value,
  // followed by the slot's number.
  f("rq1", Reward1Quantity);
  f("rv1", Reward1Value);
  f("rt2", Reward2Type);
  f("rq2", Reward2Quantity);
  f("rv2", Reward2Value);
  f("rt3", Reward3Type);
  f("rq3", Reward3Quantity);
  f("rv3", Reward3Value);
  f("rt4", Reward4Type);
  f("rq4", Reward4Quantity);
  f("rv4", Reward4Value);
  f("rt5", Reward5Type);
  f("rq5", Reward5Quantity);
  f("rv5", Reward5Value);
  f("rt6", Reward6Type);
  f("rq6", Reward6Quantity);
  f("rv6", Reward6Value);
}

bool StorePackageSetting::PayingPlayersOnly() const {
  // "true" and "TRUE" count, while empty text, "1" and "yes" all mean false.
  return Engine::EqualIgnoringCase(PayingPlayersOnlyString, "true");
}

std::vector<SpecifiedReward> StorePackageSetting::SpecifiedRewards() const {
  std::vector<SpecifiedReward> rewards;
  const auto add = [&](const std::string& type, std::optional<int> quantity, const std::string& value) {
    // An empty type skips the slot and closes the gap: with only types 1 and 3 set, the third
    // reward lands at index 1. A missing quantity becomes 0.
    if (!type.empty()) rewards.push_back({type, quantity.value_or(0), value});
  };
  add(Reward1Type, Reward1Quantity, Reward1Value);
  add(Reward2Type, Reward2Quantity, Reward2Value);
  add(Reward3Type, Reward3Quantity, Reward3Value);
  add(Reward4Type, Reward4Quantity, Reward4Value);
  add(Reward5Type, Reward5Quantity, Reward5Value);
  add(Reward6Type, Reward6Quantity, Reward6Value);
  return rewards;
}

Engine::Ptr<StrainSetting> StorePackageSetting::strainSetting() const {
  // An empty key means that the package has no strain, so the lookup is left out.
  return StrainKey.empty() ? nullptr : GameSettingsManager::FindStrain(StrainKey);
}

Engine::Ptr<ManagerSetting> StorePackageSetting::managerSetting() const {
  return ManagerKey.empty() ? nullptr : GameSettingsManager::FindManager(ManagerKey);
}

Engine::Ptr<LootBoxSetting> StorePackageSetting::GetLootBox(bool includePackageRewards) const {
  const auto box = NewLootBox();
  // Without the package rewards the box holds the chest's lines alone, or nothing if there is no
  // chest.
  if (!includePackageRewards) return box;
  AddCurrency(*box, LootTableIds::Gems, Gems);
  AddCurrency(*box, LootTableIds::Tokins, Tokins);
  AddCurrency(*box, LootTableIds::Gears, Gears);
  AddCurrency(*box, LootTableIds::SkillPoints, SkillPoints);
  AddBoost(*box, BoostKey);
  return box;
}

}  // namespace Tovra
