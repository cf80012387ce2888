#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A strain or a manager as something to collect: its first card unlocks it, and further cards and tokins buy
// its levels. An empty location id means where the player stands.
struct CardState : BaseNonComponent, std::enable_shared_from_this<CardState> {
  struct LevelCost {
    int Cards = 0;
    double Tokins = 0;
  };

  CardState() = default;
  explicit CardState(std::string_view key) : Key(key) {}
  virtual ~CardState() = default;

  bool IsUnlocked() const { return Level > 0; }
  // None for a card that is not configured.
  virtual std::optional<RarityLevels> Rarity() const = 0;
  // Of its cards in the inventory.
  virtual std::string ItemKey() const = 0;
  // None at the top level.
  virtual std::optional<LevelCost> NextLevelCost(std::string_view locationId = {}) const = 0;
  // Further cards bring it no further.
  bool IsAtTop(std::string_view locationId) const { return IsUnlocked() && !NextLevelCost(locationId); }

  int CardCount(std::string_view locationId = {}) const;
  // These four answer 0 or false while it is locked, and at the top level.
  int CardsRequiredForNextLevel(std::string_view locationId = {}) const;
  bool HasCardsForLevelUp(std::string_view locationId = {}) const;
  float CardProgressTowardsUpgrade() const { return CardProgressTowardsUpgradeSubstracting(0); }
  // At most 1, but it may be negative.
  float CardProgressTowardsUpgradeSubstracting(int cardsToSubstract, std::string_view locationId = {}) const;
  // A level that asks for no cards or no tokins is not for sale.
  virtual bool CanAffordLevelUp() const;
  bool CanAffordLevelUpAt(std::string_view locationId) const;

  // A negative count changes nothing.
  void AwardCards(int cardCount, std::string_view source, std::string_view locationId = {});
  // As a gift: it takes no cards and no tokins, and tells nobody.
  void RaiseLevel();

  void Fields(Engine::FieldList& f);

  std::string Key;
  // 0 until the first card.
  int Level = 0;

 protected:
  // Cards, tokins and level have all changed before any listener hears of one of them.
  bool BuyNextLevel(std::string_view spentOn);
  template <class Card>
  Engine::Ptr<Card> SharedAs() {
    return Engine::Ptr<Card>(std::static_pointer_cast<Card>(shared_from_this()));
  }
  // The totals stand in the order of the rarities.
  void AddToTotalOfRarity(int cardCount, const std::array<int*, 4>& totals) const;
  std::string RarityName() const;
  // The event is null in the main game.
  virtual void RecordAward(int cardCount, std::string_view source, bool didUnlock,
                           EventState* event) const = 0;
};

}  // namespace Tovra
