#include "game/State/Rewards/LootDropData.h"

#include <cmath>

#include "engine/Core/Random.h"
#include "engine/Records/FieldList.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Rewards/InventoryManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Player/AvatarState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

LootDropData::LootDropData(std::string_view lootSource, std::string_view locationId)
    : LocationIdContext(locationId.empty() && gameState() ? gameState()->CurrentLocationId : locationId),
      LootSource(lootSource) {}

const Engine::Ptr<LootTableEntrySetting>& LootDropData::LootEntry() const {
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
  return LootEntry() ? LootEntry()->CardRarity() : RarityLevels::Common;
}

int LootDropData::DroppedValueCeil() const {
  return SafeConvert::ToInt(std::ceil(static_cast<float>(DroppedValue)));
}

int LootDropData::DroppedValueFloor() const {
  return SafeConvert::ToInt(std::floor(static_cast<float>(DroppedValue)));
}

std::string_view LootDropData::LootDropItemId() const {
  const auto& entry = LootEntry();
  if (!entry || !(entry->IsStrainCard() || entry->IsManagerCard())) return {};
  const auto& item = GameSettingsManager::FindItem(entry->ItemValue, LocationIdContext);
  return item ? item->Source : std::string_view();
}

void LootDropData::Assign(Engine::Ptr<LootTableEntrySetting> entry, std::string_view locationId,
                          bool rollValue) {
  GameState& game = *gameState();
  SetLootEntry(std::move(entry));
  LocationIdContext = locationId.empty() ? game.CurrentLocationId : locationId;
  if (rollValue || !(DroppedValue > 0)) {
    DroppedValue = 0;
    AssignDroppedValue();
  }

  DidUnlockStrain = DidUnlockManager = DidUnlockAvatar = false;
  if (_entry->IsStrainCard()) {
    const auto& card = game.FindOrCreateStrainState(LootDropItemId(), LocationIdContext);
    DidUnlockStrain = card && !card->IsUnlocked();
  } else if (_entry->IsManagerCard()) {
    const auto& card = game.FindOrCreateManagerState(LootDropItemId(), LocationIdContext);
    DidUnlockManager = card && !card->IsUnlocked();
  } else if (_entry->IsAvatar()) {
    game.CreateAvatarState(_entry->ItemValue);
    const auto& avatar = game.FindAvatarState(_entry->ItemValue);
    DidUnlockAvatar = avatar && !avatar->HasSeen;
  }
}

void LootDropData::AssignFromLootTable(std::string_view tableId, std::string_view locationId,
                                       bool rollValue) {
  if (auto entry = LootDropController::RandomDropFromLootTable(tableId, locationId))
    Assign(std::move(entry), locationId, rollValue);
}

void LootDropData::AssignDroppedValue() {
  const LootTableEntrySetting& entry = *LootEntry();
  if (entry.IsAvatar()) {
    DroppedValue = 1;
    return;
  }
  const double least = entry.QuantityMinInt();
  DroppedValue += std::nearbyint(least + (entry.QuantityMaxInt() - least) * Engine::Random::Value());
}

void LootDropData::Award() {
  if (!LootEntry()) return Quelmar::Dev::LogError("No loot table has the entry " + LootTableEntryId);
  const LootTableEntrySetting& entry = *_entry;
  const int amount = DroppedValueCeil();
  switch (entry.DropType) {
    case LootDropTypes::Gems:
      return gameState()->AddGems(amount, false, LootSource);
    case LootDropTypes::Buds:
    case LootDropTypes::EventToMainTokins:
      return gameState()->AddTokinsAtLocation(amount, LocationIdContext, LootSource);
    case LootDropTypes::SkillPoints:
      return gameState()->AddSkillPointsAtLocation(amount, LocationIdContext, LootSource);
    case LootDropTypes::Gears: {
      const auto& here = EventManager::CurrentLocationEventState();
      const auto& event = here ? here : EventManager::FindEventState(LocationIdContext);
      if (!event) return Quelmar::Dev::LogError("No event can take the gears of " + entry.EntryId);
      return event->AddGears(amount, LootSource);
    }
    case LootDropTypes::StrainCard:
    case LootDropTypes::ManagerCard:
      return AwardCards(amount);
    case LootDropTypes::Cash:
      return InventoryManager::AddItem(entry.EntryId, amount, entry.EntryId);
    case LootDropTypes::ConsumableBoost:
      return InventoryManager::AddItem(entry.ItemValue, amount, entry.EntryId);
    case LootDropTypes::Crate:
      return InventoryManager::AddItem("chest-" + entry.ItemValue, amount, entry.EntryId);
    case LootDropTypes::Avatar:
      // The player has had it since the drop was bound.
      return;
  }
}

void LootDropData::Fields(Engine::FieldList& f) {
  f("dv", DroppedValue);
  f("leid", LootTableEntryId);
  f("lic", LocationIdContext);
}

void LootDropData::AwardCards(int amount) {
  const auto& item = GameSettingsManager::FindItem(_entry->ItemValue, LocationIdContext);
  if (!item) return Quelmar::Dev::LogError("No item has the key " + _entry->ItemValue);

  if (_entry->IsStrainCard() && item->ItemType == "StrainCard") {
    const Engine::Ptr<StrainState> card =
        gameState()->FindOrCreateStrainState(item->Source, LocationIdContext);
    if (!card) return;
    DidUnlockStrain = !card->IsUnlocked();
    card->AwardCards(amount, LootSource, LocationIdContext);
  } else if (_entry->IsManagerCard() && item->ItemType == "ManagerCard") {
    const Engine::Ptr<ManagerState> card =
        gameState()->FindOrCreateManagerState(item->Source, LocationIdContext);
    if (!card) return;
    DidUnlockManager = !card->IsUnlocked();
    card->AwardCards(amount, LootSource, LocationIdContext);
    if (const auto& manager = card->managerSetting(); manager && DidUnlockManager) {
      AnalyticsManager::Send(
          "unlock_manager",
          {{"manager", manager->Key}, {"manager_name", manager->Name}, {"source", LootSource}});
    }
  } else {
    InventoryManager::AddItem(_entry->ItemValue, amount, _entry->EntryId);
  }
}

}  // namespace Tovra
