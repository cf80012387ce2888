/*
 * Supplies the numbers that the balance labels of the HUD follow. The labels lag behind the real
 * balance on purpose: what is still flying across the screen or waiting to be revealed is taken
 * off, so the number rises when the reward arrives. Each Follow gives the value of the moment, or
 * no value when the thing it belongs to does not exist. The income label is the exception, as it
 * shows a rate and holds nothing back.
 */
#include "game/UI/Hud/BalanceLabels.h"

#include "engine/Scene/Registrations.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"
#include "game/UI/Popup/Screens.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<CashBalanceLabel, GemBalanceLabel, TokinBalanceLabel, GearBalanceLabel,
                             EventSkillBalanceLabel, SkillPointBalanceLabel, IdleIncomeHUD>
    RegisteredCashBalanceLabel;

// With a balance of 100 and 30 in flight this gives 70. With 20 and 50 in flight it gives 0 and
// not -30, which can happen when the player spends while rewards are still flying. Without a
// controller nothing is in flight.
double Arrived(double balance, DooberKind kind) {
  const auto flights = DooberController::Instance();
  return std::max(balance - (flights ? flights->AmountInFlight(kind) : 0), 0.0);
}

// Takes off the rewards that are cached as well as those in flight: 100 with 20 cached and 30
// flying gives 50. The lower limit of 0 is applied after both.
double Revealed(double balance, DooberKind kind, ERewardType type) {
  return Arrived(balance - RewardManager::GetCachedAmount(type), kind);
}

}  // namespace

// Cash holds back the income earned while away, instead of a cached reward as the others do. No
// country means no value, which is different from a balance of 0.
std::optional<double> CashBalanceLabel::Follow() const {
  const Ptr<CountryState>& country = gameState()->CurrentCountryState();
  if (!country) return std::nullopt;
  return Arrived(country->Cash() - PopupIdleIncome::TimeAwayIncome(), DooberKind::Cash);
}

std::optional<double> GemBalanceLabel::Follow() const {
  return Revealed(gameState()->Gems(), DooberKind::Gems, ERewardType::Gems);
}

std::optional<double> TokinBalanceLabel::Follow() const {
  return Revealed(gameState()->Tokins(), DooberKind::Tokins, ERewardType::Tokins);
}

// Two things may be absent: the event itself, or the player's state in it when he has not taken
// part. Either gives no value.
std::optional<double> GearBalanceLabel::Follow() const {
  const Ptr<EventSetting>& event = EventManager::LiveOrActiveEventSetting();
  if (!event) return std::nullopt;
  const Ptr<EventState>& state = gameState()->Challenges->FindEventState(event->Key);
  return state ? std::optional(Revealed(state->Gears(), DooberKind::Gears, ERewardType::Gears))
               : std::nullopt;
}

// Looks only at the event where the player is, while the gear label also follows one that is
// merely live.
std::optional<double> EventSkillBalanceLabel::Follow() const {
  const Ptr<EventState>& state = EventManager::CurrentLocationEventState();
  return state
             ? std::optional(Revealed(state->SkillPoints, DooberKind::SkillPoints, ERewardType::SkillPoints))
             : std::nullopt;
}

// Uses the same kind of flight and reward as the event label, so skill points on their way are
// taken off both.
std::optional<double> SkillPointBalanceLabel::Follow() const {
  return Revealed(CurrentSkillTree::Points(), DooberKind::SkillPoints, ERewardType::SkillPoints);
}

void IdleIncomeHUD::ShowIdleIncome() { Screens::Show("PopupIdleDetails", {.Source = "hud"}); }

// The fields of the base class are listed first. Without that call the label would lose whatever
// the base binds.
void IdleIncomeHUD::Fields(FieldList& f) {
  SpinValueLabel::Fields(f);
  f("ShowIdleIncome", &IdleIncomeHUD::ShowIdleIncome);
}

std::optional<double> IdleIncomeHUD::Follow() const {
  return GameStateQuery::Instance() ? std::optional(GameStateQuery::Instance()->ProfitPerSecond())
                                    : std::nullopt;
}

}  // namespace Tovra
