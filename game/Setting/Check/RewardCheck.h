#pragma once

#include "game/Setting/Check/Document.h"

namespace Tovra {
struct EventBalanceSetting;
struct EventRewardDrop;
struct IAPInfoSetting;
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
// The same for a type that goes by the name that the code has for it.
void CheckRewardRow(const RewardNames& names, const Place& type, std::string_view typeText, const Place& id,
                    std::string_view idText);
// What whoever pays by a link gets on top.
void CheckAdditionalReward(const RewardNames& names, const Place& product, const IAPInfoSetting& setting);
void CheckDrops(const RewardNames& names, const Rows<EventRewardDrop>& drops);

}  // namespace Tovra::Check
