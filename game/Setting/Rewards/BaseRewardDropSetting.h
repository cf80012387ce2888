#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// A reward that is given by a type and a value, both as text.
struct BaseRewardDropSetting : BaseNonComponent {
  virtual ~BaseRewardDropSetting() = default;

  // One of RewardDropTypes, which also says what the value holds. Research points that this player needs no
  // more are tokins.
  std::string_view RewardType() const;
  // As it is configured: how much he gets is asked for as a number.
  std::string_view RewardValue() const { return mRewardValue; }
  virtual std::string_view RewardStrain() const { return {}; }
  // Home, wherever the player stands.
  virtual std::string_view GivenAt() const;

  // Both are 0 for a value that is no number.
  double RewardValueDouble() const;
  int RewardValueInt() const;
  // The whole value where that is an amount, else the number before its colon.
  int CountFromReward(int defaultCount) const;
  // Both are 0 for a reward of another type.
  int CardCount() const;
  int BoostCount() const;
  // Whoever can win no strain of a rarity yet gets as many Common cards.
  std::string_view CardLootTable() const;
  // That of the first entry of its table that the player can get.
  RarityLevels CardRarity() const;
  bool IsStrainReward() const;
  std::string_view StrainId() const { return IsStrainReward() ? RewardStrain() : std::string_view(); }

  // Each is null or empty for a reward without one, and for a card, crate or boost that does not exist.
  virtual const Engine::Sprite* IconSprite() const;
  virtual const Engine::Sprite* IconLarge() const;
  // With its count, where it has one.
  std::string Label() const;
  std::string LabelNoCount() const { return LabelOf(CountFromReward(1)); }
  // What so many of it are called.
  std::string LabelOf(int count) const;
  // White unless it gives cards, whose pictures wear their rarity here already.
  virtual Engine::Color IconColor() const;

  std::string mRewardType;
  std::string mRewardValue;

 private:
  std::string_view ConfiguredLootTable() const;
  // 0 unless tokins stand in for what is configured.
  int TokinsInstead() const;
};

}  // namespace Tovra
