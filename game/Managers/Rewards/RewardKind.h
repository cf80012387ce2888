#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Core/DooberKind.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/ERewardType.h"

namespace Tovra {

struct CardState;

// What is given, to whom, and in whose name.
struct RewardBooking {
  // Of what comes in many sorts: a chest, boost, strain, manager or item.
  std::string_view Id;
  int Amount = 0;
  // Whose balances, cards and inventory receive it.
  std::string_view LocationId;
  // For analytics.
  std::string_view Source;
  bool IsPaid = false;
};

// All that the game knows of one kind of reward. A new kind is a name in ERewardType and a row in the table.
struct RewardKind {
  static const RewardKind& Of(ERewardType type);
  // By any name that the configuration or a saved game has for it, exactly as written; null for all others.
  static const RewardKind* Find(std::string_view name);

  bool IsCurrency() const { return Tovra::IsCurrency(Type); }
  bool IsCard() const { return Tovra::IsCard(Type); }
  bool IsStrainCard() const { return Tovra::IsStrainCard(Type); }
  // The record of a strain or manager. Missing for all else, and for one that is not configured.
  Engine::Ptr<CardState> Card(std::string_view id, std::string_view locationId) const;
  // For a picture that stands alone: a heap where the currency has one.
  const Engine::Sprite* LargeIcon(std::string_view id = {}, int amount = 0,
                                  std::string_view locationId = {}) const;
  // How many of it the player has there.
  double CountOwned(std::string_view id, std::string_view locationId) const;

  ERewardType Type;
  // In drops, loot tables, milestones, offers and deals.
  std::array<std::string_view, 6> Names;
  // False when the player has nowhere to keep it.
  bool (*Book)(const RewardBooking& booking);
  // Null for an id that does not exist. Cards may also be named by their table: "3:Strains_E".
  const Engine::Sprite* (*Icon)(std::string_view id, std::string_view locationId);
  std::string (*Name)(std::string_view id, int count, std::string_view locationId);
  DooberKind Place;
  // That many fly for any amount.
  int Icons;
  // In the inventory until it is used.
  bool IsKeptAsItem;
  // The reveal leaves it to them to show where the reward went.
  bool FliesAfterPopup;
};

// "Epic strain cards"
std::string NameOfCards(ERewardType type, RarityLevels rarity, int count);

}  // namespace Tovra
