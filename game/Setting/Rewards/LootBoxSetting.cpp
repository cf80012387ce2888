/*
 * Puts loot box lines together and sums up what they hold. The checks for avatars and cards go
 * through all of BoxEntries, whereas the summary counts only the lines that WinnableEntries()
 * returns. The first line decides the skin of the whole box, so the order of the lines matters.
 */
#include "game/Setting/Rewards/LootBoxSetting.h"

#include <algorithm>

#include "game/Setting/Rewards/LootBoxEntrySetting.h"

namespace Tovra {

Engine::Ptr<LootBoxSetting> LootBoxSetting::ForMilestoneDrops(std::string_view ownerKey,
                                                              const std::vector<std::string>& lootTableIds) {
  const auto box = Engine::MakePtr<LootBoxSetting>();
  // An owner key of "abc" gives the Id "abc_milestones", which each line below also carries as its
  // BoxId.
  box->Id = std::string(ownerKey) + "_milestones";
  for (const std::string& tableId : lootTableIds) {
    const auto& line =
        box->BoxEntries.emplace_back(LootBoxEntrySetting::Create(box->Id, tableId, 1, CrateSkinType::Crate1));
    line->UniqueLimit = 1;
    // A legendary line heeds this chance, so at 0 its draw would not be assured.
    line->DropChance = 100;
  }
  return box;
}

// The check for an empty box has to come first, as front() on an empty vector is undefined.
CrateSkinType LootBoxSetting::crateSkinType() const {
  return BoxEntries.empty() ? CrateSkinType::Crate1 : BoxEntries.front()->crateSkinType;
}

bool LootBoxSetting::HasAvatar() const {
  return std::ranges::any_of(BoxEntries, [](const auto& line) { return line->IsAvatarEntry(); });
}

bool LootBoxSetting::HasManagerCards() const {
  return std::ranges::any_of(BoxEntries, [](const auto& line) { return line->IsManagerCardEntry(); });
}

bool LootBoxSetting::HasStrainCards() const {
  return std::ranges::any_of(BoxEntries, [](const auto& line) { return line->IsStrainCardEntry(); });
}

LootBoxCardSummary LootBoxSetting::CardDropSummary() const {
  LootBoxCardSummary summary;
  // Two common lines of 2 to 3 and 1 to 4 cards add up to 3 to 7.
  for (const auto& line : WinnableEntries()) {
    const auto addTo = [&](int& least, int& most) {
      least += line->QuantityMin;
      most += line->QuantityMax;
    };
    if (line->CrateRarity == "common") {
      addTo(summary.CommonMin, summary.CommonMax);
    } else if (line->CrateRarity == "rare") {
      addTo(summary.RareMin, summary.RareMax);
    } else if (line->CrateRarity == "epic") {
      addTo(summary.EpicMin, summary.EpicMax);
    } else if (line->CrateRarity == "legendary") {
      addTo(summary.LegendaryMin, summary.LegendaryMax);
      summary.LegendaryChance += line->DropChance;
    } else if (line->IsTokinsEntry() || line->IsGearsEntry()) {
      // Gears share the tokin bounds. Lines without a card rarity that draw from other tables are
      // left out of the summary.
      addTo(summary.TokinsDroppedMin, summary.TokinsDroppedMax);
    }
  }
  return summary;
}

}  // namespace Tovra
