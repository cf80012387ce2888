/*
 * Holds one drop from its draw to its award. Assign binds it to a table entry, sets its location,
 * settles the amount and then creates the record of a card or avatar, noting whether that is new
 * to the player. Only the amount, the entry's id and the location go through Fields, so a loaded
 * drop finds its entry again by id on first use, and its unlock flags are back at false.
 */
#include "game/State/Rewards/LootDropData.h"

#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Rewards/LootQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

LootDropData::LootDropData(std::string_view lootSource, std::string_view locationId)
    : LocationIdContext(locationId.empty() && gameState() ? gameState()->CurrentLocationId : locationId),
      LootSource(lootSource) {}

const Engine::Ptr<LootTableEntrySetting>& LootDropData::LootEntry() const {
  // The entry is looked up once and then kept. A failed lookup is not remembered, so the next call
  // tries again.
  if (!_entry && !LootTableEntryId.empty())
    _entry = GameSettingsManager::FindLootEntry(LootTableEntryId, LocationIdContext);
  return _entry;
}

void LootDropData::SetLootEntry(Engine::Ptr<LootTableEntrySetting> entry) {
  LootTableEntryId = entry->EntryId;
  _entry = std::move(entry);
}

LootDropTypes LootDropData::LootDropType() const { return LootEntry()->DropType; }

RarityLevels LootDropData::Rarity() const {
  return LootEntry() ? LootEntry()->CardRarityForLocation(LocationIdContext) : RarityLevels::Common;
}

int LootDropData::DroppedValueCeil() const {
  // The cast to float drops tiny rounding errors of the double: 3.0000000001 becomes 3 and stays
  // 3, where the ceiling of the double would be 4. The floor below gains in the same way for
  // 2.9999999999.
  return SafeConvert::ToInt(std::ceil(static_cast<float>(DroppedValue)));
}

int LootDropData::DroppedValueFloor() const {
  return SafeConvert::ToInt(std::floor(static_cast<float>(DroppedValue)));
}

std::string_view LootDropData::LootDropItemId() const {
  const auto& entry = LootEntry();
  if (!entry || !(entry->IsStrainCard() || entry->IsManagerCard())) return {};
  // A card's entry names an item, and the item's Source names the strain or manager.
  const auto& item = GameSettingsManager::FindItem(entry->ItemValue, LocationIdContext);
  return item ? item->Source : std::string_view();
}

void LootDropData::Assign(Engine::Ptr<LootTableEntrySetting> entry, std::string_view locationId,
                          bool rollValue) {
  GameState& game = *gameState();
  SetLootEntry(std::move(entry));
  LocationIdContext = locationId.empty() ? game.CurrentLocationId : locationId;
  if (rollValue || !(DroppedValue > 0)) {
    // AssignDroppedValue adds to what is there, so an old value must go first or a new roll would
    // come on top of it.
    DroppedValue = 0;
    AssignDroppedValue();
  }

  // Needs the entry and the location set above, since both decide which card record is looked up.
  NoteWhatIsNew();
  if (!_entry->IsAvatar()) return;
  game.Account->CreateAvatarState(_entry->ItemValue);
  const auto& avatar = game.Account->FindAvatarState(_entry->ItemValue);
  // An avatar owned before but not yet seen counts as new too.
  DidUnlockAvatar = avatar && !avatar->HasSeen;
}

void LootDropData::AssignFromLootTable(std::string_view tableId, std::string_view locationId,
                                       bool rollValue) {
  if (auto entry = LootQueries::RandomDropFromLootTable(tableId, locationId))
    Assign(std::move(entry), locationId, rollValue);
}

void LootDropData::AssignDroppedValue(int times) {
  // An avatar is 1 however often it is rolled, while other drops add up: 5 held and 3 rolled make
  // 8. The call to LootEntry also loads _entry, which the rest of the line uses directly.
  DroppedValue = LootEntry()->IsAvatar() ? 1 : DroppedValue + _entry->RandomQuantities(times);
}

void LootDropData::Fields(Engine::FieldList& f) {
  f("dv", DroppedValue);
  f("leid", LootTableEntryId);
  f("lic", LocationIdContext);
}

void LootDropData::NoteWhatIsNew() {
  // A drop can be assigned again, so flags from the former entry must not remain.
  DidUnlockStrain = DidUnlockManager = false;
  if (_entry->IsStrainCard()) {
    const auto& card = gameState()->FindOrCreateStrainState(LootDropItemId(), LocationIdContext);
    DidUnlockStrain = card && !card->IsUnlocked();
  } else if (_entry->IsManagerCard()) {
    const auto& card = gameState()->FindOrCreateManagerState(LootDropItemId(), LocationIdContext);
    DidUnlockManager = card && !card->IsUnlocked();
  }
}

}  // namespace Tovra
