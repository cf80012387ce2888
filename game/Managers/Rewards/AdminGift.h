#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"
#include "game/Managers/Rewards/RewardsSource.h"

namespace Tovra {

// What a gift calls the things that it holds. Other names are those of crates and the keys of boosts.
struct AdminRewardTypes {
  static constexpr std::string_view Gems = "Gems";
  static constexpr std::string_view Tokins = "Tokins";
  static constexpr std::string_view Cash = "Cash";
  static constexpr std::string_view SkillPoints = "SkillPoints";
  static constexpr std::string_view Cards = "Card";
  // Unlocks a strain without giving cards of it.
  static constexpr std::string_view Strain = "Card2";
  static constexpr std::string_view ManagerCards = "ManagerCard";
  static constexpr std::string_view GoldenChicken = "GoldenChicken";
};

// A gift from those who run the server, which is the player's as soon as it is made.
class AdminGift {
 public:
  // One row of it, and what the player has got for it.
  struct RewardsHolder {
    std::string RewardType;
    double Quantity = 0;
    const Engine::Sprite* Icon = nullptr;
    // The kind of reward that it looks like.
    ERewardType Look = ERewardType::Boost;
  };

  // More than that of one thing is a slip, and would spoil the game.
  static constexpr int MostOfOne = 1'000'000;

  // Gives all that can be given and reports the rest. Missing where that is nothing. The caller saves.
  static std::optional<AdminGift> Give(std::string_view rows);

  const std::vector<RewardsHolder>& Rows() const { return _rows; }
  // Its cards are revealed, and all else flies to its place.
  void Reveal() const;

 private:
  // Read as text, whether it is written as such or as a number.
  using Row = Engine::OrderedMap<std::string, Engine::JsonValue>;

  // Throws a std::invalid_argument for one that cannot be given.
  void Add(const Row& row);
  void AddCash(double quantity);
  void AddCards(const std::string& type, const std::string& cards);

  std::vector<RewardsHolder> _rows;
  RewardsSource _rewards{ERewardSourceType::UNKNOWN, "AdminReward", ERewardDisplayType::NONE};
};

}  // namespace Tovra
