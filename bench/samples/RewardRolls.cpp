/*
 * Tries rewards out by booking them into a live game and comparing what is owned before and after.
 * FindEmptyRewards starts that game, then goes through the boxes, tournament places, daily rewards
 * and events of the document. A box is broken down into lines and a drop is turned into a line,
 * and what a line yields is booked by Rolls::Try. Faults gather as text in Rolls::Found. All steps
 * share the one live game and its current location, so the game must be started first and TryEvent
 * must put the location back.
 */
#include "bench/samples/RewardRolls.h"

#include <algorithm>

#include "bench/samples/JoinedEvent.h"
#include "bench/samples/WideOpenGame.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/Features/TournamentEventRewardSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Bench {
namespace {

using namespace Tovra;

class Rolls {
 public:
  // The lines of one box each by itself, as if its luck were good.
  void TryBox(std::string_view id, std::string_view location) {
    const auto box = GameSettingsManager::FindLootBoxAtLocation(id, location);
    box->TargetLocationId = location;
    for (const auto& line : box->WinnableEntries())
      TryLine(std::string(id) + ", " + line->TableId, *line, location);
  }

  // Puts a copy of the line alone into a box of its own, so that its chance can be changed while
  // the document's line stays as it is.
  void TryLine(const std::string& what, const LootBoxEntrySetting& line, std::string_view location) {
    const auto box = Engine::MakePtr<LootBoxSetting>();
    box->Id = what;
    const auto& only = box->BoxEntries.emplace_back(Engine::MakePtr<LootBoxEntrySetting>(line));
    only->DropChance = 100;
    // The lines it could stand in for are not in this box.
    only->StandsInFor.clear();
    RewardsSource source(ERewardSourceType::CRATE, "roll", ERewardDisplayType::NONE, location);
    // A line for an avatar may leave the list of rewards empty, so Try has to be told not to take
    // that for nothing.
    Try(what, source.OpenLootBox(box, false), only->IsAvatarEntry());
  }

  void TryDrops(const std::string& what, const std::vector<Engine::Ptr<EventRewardDrop>>& drops) {
    for (const auto& drop : drops) {
      const std::string name = what + ", " + std::string(drop->RewardType()) + " " + drop->mRewardValue;
      const auto line = EventState::CreateLootBoxEntry(*drop, "roll", CrateSkinType::Crate1, false);
      // A drop that makes no line is a fault in itself. The words are asked for in either case, so
      // one drop can be reported twice.
      line ? TryLine(name, *line, FirstLocationId) : Report(name, "is nothing");
      if (drop->Label().empty()) Report(name, "has no words");
    }
  }

  void Try(const std::string& what, const RewardsSource& source, bool isAvatar = false) {
    if (source.HoldsNothing() || (source.Rewards.empty() && !isAvatar)) Report(what, "is nothing");
    for (const auto& reward : source.Rewards) {
      const RewardKind& kind = RewardKind::Of(reward->RewardType);
      // What is owned is counted where the reward is kept, which need not be the location that it
      // is booked for.
      const std::string keeper = source.KeeperOf(*reward).LocationId();
      if (kind.Name(reward->Id, 2, keeper).empty()) Report(what, "has no name");
      if (_hasArt && !kind.Icon(reward->Id, keeper)) Report(what, "has no picture");
      // A face is the player's from the roll on.
      const double before = kind.Type == ERewardType::Avatar ? 0 : kind.CountOwned(reward->Id, keeper);
      const bool isBooked = RewardManager::Book(*reward, source.Location(), "roll");
      // The word of Book is not enough, the count has to grow as well.
      if (!isBooked || !(kind.CountOwned(reward->Id, keeper) > before)) Report(what, "never arrives");
    }
  }

  // Keeps each text once, in the order of discovery, since the same reward can come out of a line
  // more than once.
  void Report(const std::string& what, std::string_view fault) {
    std::string text = what + " " + std::string(fault);
    if (std::ranges::count(Found, text) == 0) Found.push_back(std::move(text));
  }

  std::vector<std::string> Found;

 private:
  // One icon stands for all art: where it can't be found, Try skips its check of pictures instead
  // of reporting every reward.
  const bool _hasArt = AssetManager::FindSprite("ui_icon_gem") != nullptr;
};

// The different box ids in the order of their first line: lines of A, B and A give A and B. TryBox
// goes through all lines of a box, so an id that came twice would be rolled twice.
template <class Lines>
std::vector<std::string> BoxesOf(const Lines& lines) {
  std::vector<std::string> ids;
  for (const auto& line : lines) {
    if (std::ranges::count(ids, line->BoxId) == 0) ids.push_back(line->BoxId);
  }
  return ids;
}

// Joins the event before its rewards are looked up and removes its state at the end. An event
// without balance is reported and never joined.
void TryEvent(Rolls& rolls, const EventSetting& event) {
  const auto balance = event.BalanceSettings();
  if (!balance) return rolls.Report(event.Key, "has no balance file");
  JoinEvent(event.Key);
  GameState& game = *GameStateManager::State();
  std::vector<std::string> tiers;
  for (const auto& reward : balance->EventRewardSettings) {
    if (std::ranges::count(tiers, reward->RewardTier) == 0) tiers.push_back(reward->RewardTier);
  }
  for (const std::string& tier : tiers) {
    for (const auto& reward : event.Rewards(tier))
      rolls.TryDrops(event.Key + ", " + reward->Key, reward->Rewards());
  }
  // Its own goods are handed out while he is there, and its prizes at home.
  game.SetCurrentLocationId(event.Key);
  for (const std::string& box : BoxesOf(balance->EventLootBoxes)) rolls.TryBox(box, event.Key);
  for (const auto& offer : balance->EventOffers) {
    const RewardsSource goods = PurchaseRewards::OfEventOffer(*offer, event.Key);
    // The others are multipliers.
    if (!goods.HoldsNothing()) rolls.Try(event.Key + ", " + offer->Key, goods);
    // Asked of every offer, also of the multipliers that were skipped above.
    if (!PurchaseRewards::CanDeliver(*offer, event.Key)) rolls.Report(offer->Key, "can't be delivered");
  }
  // Leaves the event's location before its state is removed, or the player would be in a place
  // that he has not joined.
  game.SetCurrentLocationId(FirstLocationId);
  EventManager::RemoveEventState(event.Key);
}

}  // namespace

std::vector<std::string> FindEmptyRewards() {
  constexpr double Now = 1.7e9;
  StartWideOpenGame()->Account->TrackedTs = Now;
  Rolls rolls;
  const GameSettings& world = GameSettingsManager::Settings();
  for (const std::string& box : BoxesOf(world.LootBoxes)) rolls.TryBox(box, FirstLocationId);
  for (const auto& place : world.TournamentRewards)
    rolls.TryDrops("tournament, " + place->Key, place->Rewards);
  // Daily rewards are not booked here, only their text is looked at.
  for (const auto& day : world.DailyRewards) {
    if (day->RewardText().empty()) rolls.Report("daily reward " + day->Key, "has no name");
  }
  for (const auto& event : world.Events) TryEvent(rolls, *event);
  return rolls.Found;
}

}  // namespace Bench
