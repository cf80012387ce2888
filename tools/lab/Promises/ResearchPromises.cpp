// What each level of research says that it does, against what it does here.
#include "engine/Core/ParseNumber.h"
#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/RateEngine.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferRewardTypes.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/Promises/Promise.h"
#include "tools/lab/SavedGame.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

GrowLocationState& Place() { return *State().CurrentLocationState(); }

const LocationRates& Rates() { return GameStateQuery::Instance()->Rates().RatesOf(Place().LocationId); }

double VideoFactor() { return GlobalAdBoostManager::Instance()->GetProfitMultiplier(Place().LocationId); }

// Ties a type of skill to the quantity that it should change. The function is a plain pointer, so
// the lambdas in the table capture nothing and look up the current place at each call.
struct Measure {
  std::string_view SkillType;
  double (*Take)();
};

// Of what is left out, the rates tell nothing.
constexpr Measure Measures[] = {
    {SkillTreeSkills::Profit, [] { return Rates().Multiplier; }},
    {SkillTreeSkills::ProfitEvent, [] { return Rates().Multiplier; }},
    {SkillTreeSkills::BottlerSpeed, [] { return Rates().ProcessingRoom; }},
    {SkillTreeSkills::CustomerRate, [] { return Rates().Dispensary; }},
    {SkillTreeSkills::GrowRoomCost,
     [] { return Place().AssignedPlots().front()->GetUpgradePriceForNextLevels(10); }},
    {SkillTreeSkills::BottlerCost, [] { return Place().ProcessingRoom->GetUpgradeCost(50); }},
    {SkillTreeSkills::DispensaryCost, [] { return Place().Dispensary->GetUpgradeCost(50); }},
    {SkillTreeSkills::RoomUnlockCost, [] { return RoomExpansion::Price(Place()); }},
    {SkillTreeSkills::RoomUnlockTime, [] { return RoomExpansion::BuildSeconds(Place()); }},
    {SkillTreeSkills::RoomUnlockPower, [] { return RoomExpansion::AdCutSeconds(Place()); }},
    {SkillTreeSkills::AdViewDuration2x,
     [] { return GlobalAdBoostManager::GetTimeToExtendPerAdView(Place().LocationId); }},
    {SkillTreeSkills::AdViewProfit, VideoFactor}};

// "+10% profit", "-6% table cost", "115% customer rate" and "1.5x boost time".
double FactorIn(const std::string& text) {
  // Used as a number too: true skips one character, false none. Thus "+10%" gives 1.1, "-6%" gives
  // 0.94, "115%" gives 1.15 and "1.5x" gives 1.5. A number that cannot be parsed counts as 0.
  const bool hasSign = text.starts_with('+') || text.starts_with('-');
  const std::size_t end = text.find_first_of("%x");
  const double number = Engine::ParseNumber<double>(text.substr(hasSign, end - hasSign)).value_or(0);
  if (text[end] == 'x') return number;
  if (!hasSign) return number / 100;
  return text.front() == '+' ? 1 + number / 100 : 1 - number / 100;
}

// Measures once before any level is set and again at each level, and compares the change with the
// level's own text. The record must already lie among those that the rates read, as only its level
// is changed here.
void CheckSkill(const SkillTreeSetting& skill, const Measure& measure, SkillState& record, Ledger& ledger) {
  // One decimal is all that the texts have room for.
  constexpr double Rounding = 0.05;
  // It serves as the divisor for the levels, so zero, NaN and the price of what is not for sale
  // end the check before the loop.
  const double without = measure.Take();
  // There is no next room, say.
  if (!(without > 0) || without >= Money::NotForSale) return;
  // The record's own level is the counter, so each pass alters the game's state. The rates must be
  // marked as changed before they are measured again.
  for (record.Level = 1; record.Level <= skill.MaxUpgradeLevel(); record.Level++) {
    RateMarks::EverythingChanged();
    const std::string text = record.CurrentLevelSettings()->GetEffectDescription();
    // The text about the profit of videos names the whole factor, so it is compared as measured.
    // The others name a change: a price that falls from 200 to 188 gives 0.94, as "-6%" says.
    const bool isWhole = measure.SkillType == SkillTreeSkills::AdViewProfit;
    ledger.Expect("research", skill.Key + " \"" + text + '"', FactorIn(text),
                  isWhole ? measure.Take() : measure.Take() / without, Rounding);
  }
}

void CheckTree(Ledger& ledger) {
  const auto& event = EventManager::CurrentLocationEventState();
  // A reference to the list in use, either the event's or the business's, so that what is set
  // below reaches the rates. The copy after it is what restores the player's research.
  auto& records = CurrentSkillTree::IsOfEvent() ? event->AllSkills : State().Business->AllSkills;
  const auto before = records;
  for (const auto& skill : CurrentSkillTree::Skills()) {
    const auto measure = std::ranges::find(Measures, skill->SkillType, &Measure::SkillType);
    const std::string& target = skill->SkillTarget;
    // A skill may be meant for another country. Its levels would change nothing here, and each
    // would look like a broken promise.
    const bool countsHere = target.empty() || target == "All" || target == Place().CountryId();
    if (measure == std::end(Measures) || !countsHere) continue;
    // A fresh record takes the place of the player's own, so the measuring does not start from
    // levels that he has already bought.
    const auto record = Engine::MakePtr<SkillState>(skill->Key);
    records.Set(skill->Key, record);
    RateMarks::EverythingChanged();
    CheckSkill(*skill, *measure, *record, ledger);
  }
  // Puts back the whole list at once, including skills for which the player had no record.
  records = before;
  RateMarks::EverythingChanged();
}

const Promise Research([](Session&, Ledger& ledger) {
  const auto& event = EventManager::CurrentLocationEventState();
  // During an event that does not use a research tree of its own there is nothing to compare here.
  if (event && !CurrentSkillTree::IsOfEvent()) return;
  CheckTree(ledger);
  if (!event) return;
  // Once more with stronger videos.
  const auto before = event->EventOffers;
  for (const auto& offer : event->eventSetting()->BalanceSettings()->EventOffers) {
    if (offer->Rewards.front()->Type != EventOfferRewardTypes::AdBoost) continue;
    const auto bought = Engine::MakePtr<EventOfferState>(offer->Key);
    bought->PurchasedTimestamp = 1;
    // Replaces the whole list, so offers do not add up: if several give such a boost, the last one
    // is in force when the tree is checked again.
    event->EventOffers.assign(1, bought);
  }
  CheckTree(ledger);
  // The feigned purchase must go before the rates are marked, so that later checks see the
  // player's real offers.
  event->EventOffers = before;
  RateMarks::EverythingChanged();
});

}  // namespace
}  // namespace Tools::Lab
