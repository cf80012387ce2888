#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Math/Color.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/EMegaRewardTriggerTypes.h"

namespace Tovra {

struct CrateSkin;

// What one card tells of its reward. All of it is made as the reveal opens, so that nothing is while it runs.
struct PopupRewardsCardWidgetModel {
  static constexpr int Loose = -1;

  PopupRewardsCardWidgetModel(const RewardsSource& source, Engine::Ptr<RewardModel> reward);

  // What stands behind the picture of that kind.
  static const Engine::Sprite* PlateOf(ERewardType type);

  bool IsLegendary() const { return Rarity == RarityLevels::Legendary; }
  double PreviouslyOwned() const { return Owned - Reward->Amount; }
  // With this reward he can raise the strain or manager.
  bool CanLevelUp() const { return CardsForNextLevel > 0 && Owned >= CardsForNextLevel; }
  // What a boost does, or how much the player has. Empty for cards, and for what there is but one of.
  std::string SummaryLine() const;

  Engine::Ptr<RewardModel> Reward;
  // The position of the crate out of which it comes.
  int Crate = Loose;
  // Of strains and managers.
  std::optional<RarityLevels> Rarity;
  // Without a picture there is nothing to show.
  const Engine::Sprite* Picture = nullptr;
  const Engine::Sprite* Pot = nullptr;
  const Engine::Sprite* Plate = nullptr;
  const Engine::Sprite* Background = nullptr;
  const Engine::Sprite* Back = nullptr;
  const Engine::Sprite* RarityBackground = nullptr;
  // Where a strain grows that is a bought product's own, and what a leaderboard has given.
  const Engine::Sprite* OriginIcon = nullptr;
  Engine::Color Glow{1, 1, 1, 0};
  std::string Title;
  // A word for what there is but one of.
  std::string Amount;
  bool IsCounted = false;
  std::string RarityName;
  // What a boost does, and where an avatar is of use.
  std::string Effect;
  std::string Duration;
  // Both of a boost.
  std::string BoostLine;
  // Empty unless it has brought a strain or a manager that is new to the player.
  std::string Banner;
  bool IsExtra = false;
  // With this reward, and without those of its kind that are revealed after it.
  double Owned = 0;
  // 0 for a card that has no next level, and for all that is no card.
  int CardsForNextLevel = 0;

 private:
  void ShowStrain(const RewardsSource& source, std::string_view key);
  void ShowManager();
  void ShowBoost();
  void ShowAvatar();
};

// One occasion's rewards as the player sees them: the loose cards, and then each crate with its own.
struct PopupRewardsModel {
  struct Crate {
    Engine::Ptr<LootBoxSetting> Box;
    // Null for a kind without one.
    const CrateSkin* Skin = nullptr;
    std::string Name;
    int CardCount = 0;
  };

  explicit PopupRewardsModel(const RewardsSource& source);
  // Whatever the source holds comes as so many gems, and not once more at the end.
  static PopupRewardsModel OfStoreGems(const RewardsSource& source);

  bool IsOfEvent() const;
  // None for a source that no partner's offer follows.
  std::optional<EMegaRewardTriggerTypes> MegaRewardTrigger() const;
  // Empty for most sources.
  std::string_view CardRevealSound() const;

  // The balances leave out what is not yet revealed.
  void PrepareToShow() const;
  void Release(const PopupRewardsCardWidgetModel& card) const;
  // What it has shown flies to where it is kept, and counts again.
  void Dispose() const;

  RewardsSource Source;
  std::vector<PopupRewardsCardWidgetModel> Cards;
  std::vector<Crate> Crates;
  bool HasSummary = true;

 private:
  void Add(const Engine::Ptr<RewardModel>& reward, int crate);
};

}  // namespace Tovra
