#pragma once

#include "game/Setting/Check/Document.h"

namespace Tovra {
struct EventBalanceSetting;
struct EventRewardDrop;
}  // namespace Tovra

namespace Tovra::Check {

// What rewards may name: that of the main game, or of an event that brings its own.
struct RewardNames {
  explicit RewardNames(const Document& document);
  // Those that hold while the event is played.
  RewardNames(const Document& document, const EventBalanceSetting& balance);

  Ids LootTables;
  Ids LootBoxes;
  Ids Boosts;
  Ids StoreChests;
};

// A reward that is given by its type and its value, both as text.
void CheckReward(const RewardNames& names, const Place& type, std::string_view typeText, const Place& value,
                 std::string_view valueText);
void CheckDrops(const RewardNames& names, const Rows<EventRewardDrop>& drops);

}  // namespace Tovra::Check
