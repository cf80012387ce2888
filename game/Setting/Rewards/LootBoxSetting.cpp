#include "game/Setting/Rewards/LootBoxSetting.h"

#include <algorithm>

#include "game/Managers/Rewards/LootDropController.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"

namespace Tovra {
namespace {

// Cards that the player cannot win yet, and what makes up for them once he can.
bool IsHeldBack(const LootBoxEntrySetting& line) {
  const auto canWin = [&](std::string_view table) {
    return LootDropController::CanWinFrom(table, line.TargetLocationId);
  };
  if (!line.StandsInFor.empty()) return canWin(line.StandsInFor);
  return !line.CrateRarity.empty() && !line.TableId.empty() && !canWin(line.TableId);
}

}  // namespace

Engine::Ptr<LootBoxSetting> LootBoxSetting::ForMilestoneDrops(std::string_view ownerKey,
                                                              const std::vector<std::string>& lootTableIds) {
  const auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = std::string(ownerKey) + "_milestones";
  for (const std::string& tableId : lootTableIds) {
    const auto& line =
        box->BoxEntries.emplace_back(LootBoxEntrySetting::Create(box->Id, tableId, 1, CrateSkinType::Crate1));
    line->UniqueLimit = 1;
    line->DropChance = 100;
  }
  return box;
}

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

std::vector<Engine::Ptr<LootBoxEntrySetting>> LootBoxSetting::WinnableEntries() const {
  for (const auto& line : BoxEntries) line->TargetLocationId = TargetLocationId;
  auto lines = BoxEntries;
  std::erase_if(lines, [](const auto& line) { return IsHeldBack(*line); });
  return lines;
}

LootBoxCardSummary LootBoxSetting::CardDropSummary() const {
  LootBoxCardSummary summary;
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
      addTo(summary.TokinsDroppedMin, summary.TokinsDroppedMax);
    }
  }
  return summary;
}

}  // namespace Tovra
