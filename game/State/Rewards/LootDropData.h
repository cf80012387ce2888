#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/LootDropTypes.h"

namespace Tovra {

// One thing drawn from a loot table. An empty location is the current one.
struct LootDropData : BaseNonComponent {
  LootDropData() = default;
  LootDropData(std::string_view lootSource, std::string_view locationId);

  // Missing while the drop is unbound, and once no table has its entry any more.
  const Engine::Ptr<LootTableEntrySetting>& LootEntry() const;
  void SetLootEntry(Engine::Ptr<LootTableEntrySetting> entry);
  // Throws without an entry.
  LootDropTypes LootDropType() const;
  RarityLevels Rarity() const;
  int DroppedValueCeil() const;
  int DroppedValueFloor() const;
  // The strain or the manager of a card; empty for all else.
  std::string_view LootDropItemId() const;

  // Creates the record of the card or the avatar. Without a roll, a value above 0 is kept.
  void Assign(Engine::Ptr<LootTableEntrySetting> entry, std::string_view locationId, bool rollValue);
  // Leaves the drop as it is where the table has nothing for the player.
  void AssignFromLootTable(std::string_view tableId, std::string_view locationId, bool rollValue);
  // Adds so many more rolled quantities.
  void AssignDroppedValue(int times = 1);
  void Award();

  void Fields(Engine::FieldList& f);

  double DroppedValue = 0;
  std::string LootTableEntryId;
  // Where the drop is booked.
  std::string LocationIdContext;
  // Not saved.
  std::string LootSource;
  bool DidUnlockManager = false;
  bool DidUnlockStrain = false;
  bool DidUnlockAvatar = false;
  bool IsLeaderboardReward = false;
  std::string PackageLocation;

 private:
  void NoteWhatIsNew();

  mutable Engine::Ptr<LootTableEntrySetting> _entry;
};

}  // namespace Tovra
