/*
 * Decides which place a reward belongs to and answers the questions that follow from that place. A
 * Keeper holds nothing but a location id, so whether the player is there or the event goes on is
 * worked out anew at each call. Of makes the decision, by the type of the reward first and by its
 * id last.
 */
#include "game/State/Rewards/Keeper.h"

#include "game/Setting/Event/EventKind.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Lookups/StoreLookups.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

bool Has(const auto& source, std::string_view id) {
  return source.Boosts.Find(id) || source.StoreChests.Find(id) || source.Strains.Find(id) ||
         source.Managers.Find(id) || source.Items.Find(id);
}

}  // namespace

Keeper Keeper::Home() { return Keeper(FirstLocationId); }

Keeper Keeper::Here() { return Keeper(Sources::Player().CurrentLocationId()); }

Keeper Keeper::Of(ERewardType type, std::string_view id, std::string_view locationId) {
  if (type == ERewardType::Gems) return Here();
  if (type == ERewardType::Avatar) return Home();
  const Keeper giver(Sources::OrCurrentLocation(locationId));
  if (!giver.Takes(type)) {
    if (type != ERewardType::Gears) return Home();
    const auto& taker = EventQueries::EventForGears();
    // With no event for gears the giver keeps them although it has no use for them, so IsThereFor
    // then returns false.
    return taker ? Keeper(taker->Key) : giver;
  }
  const auto& event = Sources::EventAt(giver.LocationId());
  const EventBalanceIndex* balance = IsCard(type) ? Sources::CardBalanceOf(event) : Sources::BalanceOf(event);
  // Events without cards of their own deal out the main game's.
  if (IsCurrency(type) || (IsCard(type) && !balance)) return giver;
  // Home gets the reward only if the main game knows the id and the event's balance does not. An
  // id known to both, or to neither, stays with the giver.
  return Has(Sources::Main(), id) && !(balance && Has(*balance, id)) ? Home() : giver;
}

Keeper Keeper::OfDealsHere() { return StoreLookups::DealsOfEventHere() ? Here() : Home(); }

bool Keeper::IsHome() const { return !EventQueries::IsEventId(_locationId); }

bool Keeper::IsHere() const {
  const std::string_view here = Sources::Player().CurrentLocationId();
  // All main game locations count as one home, so there it is enough that the player is in no
  // event. For an event the ids must be equal.
  return IsHome() ? !EventQueries::IsEventId(here) : _locationId == here;
}

bool Keeper::GoesOn() const {
  const auto& event = Sources::EventAt(_locationId);
  // An event whose setting can't be found counts as over.
  return IsHome() || (event && !event->HasEventEnded());
}

bool Keeper::Takes(ERewardType type) const {
  const EventKind& kind = EventQueries::KindAt(_locationId);
  if (type == ERewardType::Gears) return kind.MakesConcentrates;
  return type != ERewardType::SkillPoints || IsHome() || kind.HasOwnSkillTree;
}

std::string Keeper::WhereItWaits() const {
  if (IsHere()) return {};
  if (IsHome()) return Language::Lookup("waits-at-home", "Waits for you at home");
  const auto& event = Sources::EventAt(_locationId);
  return Strings::Format(Language::Lookup("waits-at-event", "Waits for you at: {0}"),
                         {event ? event->Name : std::string()});
}

}  // namespace Tovra
