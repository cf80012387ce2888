#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/LootDropData.h"

namespace Tovra {

void LootDropData::Award() {
  if (!LootEntry()) return Quelmar::Dev::LogError("No loot table has the entry " + LootTableEntryId);
  // The player has had an avatar since the drop was bound.
  if (_entry->IsAvatar()) return;
  const auto reward = RewardUtils::CreateRewardModelFromLootboxDrop(*this, LocationIdContext);
  if (!reward) return Quelmar::Dev::LogError("No item has the key " + _entry->ItemValue);
  NoteWhatIsNew();
  // Gears drop only in events, whatever the table was drawn for.
  const bool isForEventHere =
      reward->RewardType == ERewardType::Gears && !EventQueries::IsEventId(LocationIdContext);
  const bool isKeptAsItem = RewardKind::Of(reward->RewardType).IsKeptAsItem;
  RewardManager::Book(*reward, isForEventHere ? gameState()->CurrentLocationId : LocationIdContext,
                      isKeptAsItem ? _entry->EntryId : LootSource);
}

}  // namespace Tovra
