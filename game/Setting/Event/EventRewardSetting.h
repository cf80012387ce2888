#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Event/EEventRewardAutoOpenBehaviour.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

struct EventRewardDrop;

// One step of an event's reward track.
struct EventRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  // The free drops, then the premium ones.
  std::vector<Engine::Ptr<EventRewardDrop>> Rewards() const;
  // That of the first drop.
  int Value() const;
  EEventRewardAutoOpenBehaviour AutoOpenBehaviour() const;
  std::string_view GoalType() const { return "Cash"; }
  std::string Title() const { return TitleFor(GoalTarget); }
  // For cash that is still to be earned.
  static std::string TitleFor(double cash);
  bool AwardsTrophy() const { return !TrophyName.empty(); }
  // Only the first drop counts for these two.
  bool AwardsStrain() const;
  bool AwardsStrain2() const;
  const Engine::Sprite* TrophySpriteBig() const;
  const Engine::Sprite* TrophySpriteSmall() const;
  // Null without a drop of that strain.
  const Engine::Sprite* Strain1Sprite() const;
  const Engine::Sprite* Strain2Sprite() const;

  // Both over the premium drops alone, or else over all.
  int GetTotal(std::string_view rewardType, bool premium) const;
  int TotalCardsForRarity(RarityLevels rarity, bool premium) const;
  int TotalPremiumGemCount() const;
  int TotalPremiumTokinCount() const;
  int TotalPremiumSkillCount() const;
  int TotalStrain1Count() const;
  int TotalStrain2Count() const;

  std::string Key;
  int Order = 0;
  std::string TrophyName;
  double GoalTarget = 0;
  // The row is for players whose highest location has at most this order.
  int LocationMax = 0;
  std::string AutoOpen;
  std::string RewardTier;
  std::vector<Engine::Ptr<EventRewardDrop>> FreeTierRewards;
  std::vector<Engine::Ptr<EventRewardDrop>> PremiumTierRewards;

 private:
  const EventRewardDrop* FirstDrop() const;
};

}  // namespace Tovra
