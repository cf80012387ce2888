/*
 * Keeps the balances of gems, goal points, tokins and skill points, with running totals beside
 * them. Add and Deduct hold the arithmetic: adding ends no lower than 0, and a spend that is not
 * covered changes nothing. Tokins and skill points have purses of their own at events, and the
 * location given picks the purse: through CardEventAt for tokins, through Sources::EventAt for
 * skill points.
 */
#include <algorithm>

#include "game/Core/Analytics.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// A negative amount can lower a balance but not overdraw it: 5 and -8 give 0. At the upper end the
// sum saturates instead of wrapping round to a negative number.
void Add(int& balance, int amount) { balance = std::max(0, SafeConvert::SaturatingAdd(balance, amount)); }

bool Deduct(int& balance, int amount) {
  // A negative amount is refused because subtracting it would raise the balance. An amount equal
  // to the balance passes and leaves 0.
  if (amount < 0 || balance < amount) return false;
  balance -= amount;
  return true;
}

}  // namespace

int GameState::Gems() const { return SafeConvert::SaturatingAdd(Business->mFreeGems, Business->mPaidGems); }

void GameState::AddGems(int gems, bool arePaid, std::string_view source) {
  Add(arePaid ? Business->mPaidGems : Business->mFreeGems, gems);
  if (arePaid) Add(Totals->TotalGemsPurchased, gems);
  GameEvents::Trigger_GemsAdded(gems);
  Analytics::GemsEarned(gems, source);
}

bool GameState::DeductGems(int gems, std::string_view spentOn, std::string_view spendCategory) {
  if (gems < 0) {
    Analytics::Send("negative_gem_spend",
                    {{"spend_on", std::string(spentOn)}, {"spend_category", std::string(spendCategory)}});
    return false;
  }
  // Both purses are checked together before either is touched, so a refused spend leaves them as
  // they were.
  if (Gems() < gems) return false;
  // Free gems go first. If they do not cover the price, Deduct leaves them alone and the paid ones
  // give the rest: with 30 free, 50 paid and a price of 45, Add gets 30 - 45 = -15 and leaves 35
  // paid. The free gems may be set to 0 only after that, since the difference is taken from them.
  if (!Deduct(Business->mFreeGems, gems)) {
    Add(Business->mPaidGems, Business->mFreeGems - gems);
    Business->mFreeGems = 0;
  }
  Add(Totals->TotalGemsSpent, gems);
  // One spend can count twice over, for the event at the current location and for the running
  // tournament.
  if (const auto& event = Challenges->FindEventState(CurrentLocationId)) Add(event->GemsSpentInEvent, gems);
  if (const auto& tournament = Challenges->RunningTournament()) Add(tournament->GemsSpentInEvent, gems);
  Analytics::GemsSpent(gems, spentOn, spendCategory);
  return true;
}

void GameState::AddGoalPoints(int points, std::string_view source) {
  for (int* balance : {&Totals->TotalGoalPointsCollected, &Challenges->DailyGoalPointBalance,
                       &Challenges->WeeklyGoalPointBalance})
    Add(*balance, points);
  // Sent after the additions, so the balance reported already includes these points.
  Analytics::Send("goal_points_earned",
                  {{"goal_point_balance", std::int64_t{Challenges->DailyGoalPointBalance}},
                   {"goal_points_added", std::int64_t{points}},
                   {"source", std::string(source)}});
  GameEvents::Trigger_OnGoalPointsEarned(points, std::string(source));
}

int GameState::GetTokinsAtLocation(std::string_view locationId) const {
  const EventState* event = CardEventAt(locationId);
  return event ? event->EventTokins : Business->mTokins;
}

// Overwrites the balance without touching the totals of tokins earned or spent.
void GameState::SetTokinsAtLocation(int value, std::string_view locationId) {
  EventState* event = CardEventAt(locationId);
  (event ? event->EventTokins : Business->mTokins) = std::max(0, value);
}

void GameState::AddTokinsAtLocation(int amount, std::string_view locationId, std::string_view source) {
  EventState* event = CardEventAt(locationId);
  Add(event ? event->EventTokins : Business->mTokins, amount);
  Add(event ? event->TokinsEarned : Totals->TotalTokinsEarned, amount);
  Analytics::TokinsEarned(amount, source);
}

bool GameState::DeductTokinsAtLocation(int amount, std::string_view locationId, std::string_view spentOn) {
  EventState* event = CardEventAt(locationId);
  if (!Deduct(event ? event->EventTokins : Business->mTokins, amount)) return false;
  // The main game's tokins count as spent where the player stands.
  if (!event) event = CardEventAt({});
  Add(event ? event->TotalEventTokinsSpent : Totals->mTotalTokinsSpent, amount);
  Analytics::TokinsSpent(amount, spentOn);
  return true;
}

// Goes by the current location, as the counting in DeductTokinsAtLocation does for tokins of the
// main game.
int GameState::TotalTokinsSpent() const {
  const EventState* event = CardEventAt({});
  return event ? event->TotalEventTokinsSpent : Totals->mTotalTokinsSpent;
}

int GameState::GetSkillPointsAtLocation(std::string_view locationId) const {
  if (!Sources::EventAt(OrCurrent(locationId))) return Business->SkillPoints;
  const auto& event = Challenges->FindEventState(OrCurrent(locationId));
  // An event without a state has no skill points; the main game's are not shown in their place.
  return event ? event->SkillPoints : 0;
}

void GameState::AddSkillPointsAtLocation(int amount, std::string_view locationId, std::string_view source) {
  if (!Sources::EventAt(OrCurrent(locationId))) {
    Add(Business->SkillPoints, amount);
    Analytics::SkillPointsEarned(amount, source);
  } else if (const auto& event = Challenges->FindEventState(OrCurrent(locationId))) {
    event->AddSkillPoints(amount, source);
  }
}

bool GameState::DeductSkillPointsAtLocation(int amount, std::string_view locationId,
                                            std::string_view spentOn) {
  if (Sources::EventAt(OrCurrent(locationId))) {
    const auto& event = Challenges->FindEventState(OrCurrent(locationId));
    return event && event->DeductSkillPoints(amount, spentOn);
  }
  if (!Deduct(Business->SkillPoints, amount)) return false;
  Add(Totals->TotalSkillPointsSpent, amount);
  return true;
}

// Gives null wherever the main game's purse applies, which includes events that are not card
// events. An empty id stands for the current location. The pointer does not own the state, which
// stays with Challenges.
EventState* GameState::CardEventAt(std::string_view locationId) const {
  const auto& event = Challenges->FindEventState(OrCurrent(locationId));
  return event && event->IsCardEvent() ? event.Get() : nullptr;
}

}  // namespace Tovra
