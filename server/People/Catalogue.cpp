/*
 * Makes the profile that others see out of a saved game, by holding it against the places, strains
 * and managers of the configuration. ProfileOf takes the parsed configuration from Current, which
 * reads the document again only when its modification time has changed. The mutex guards just that
 * step: callers get a shared pointer to a constant World, so one that is still counting keeps his
 * while another thread puts a newer one in its place.
 */
#include "server/People/Catalogue.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Core/LetterNumbers.h"
#include "engine/Records/Json.h"

namespace Server {
namespace {

constexpr std::string_view MainDocument = "Config/LocalGameConfig.json";

// Only the beginning counts, and in small letters: "event3" is one, "Event3" is not.
bool IsEvent(std::string_view location) { return location.starts_with("event"); }

}  // namespace

struct Catalogue::World {
  struct Place {
    void Fields(Engine::FieldList& f) {
      f("id", Id);
      f("o", Order);
    }

    std::string Id;
    int Order = 0;
  };
  struct Strain {
    void Fields(Engine::FieldList& f) {
      f("key", Key);
      f("l", Location);
      f("ra", Rarity);
    }
    bool IsOfEvent() const { return IsEvent(Location); }

    std::string Key, Location, Rarity;
  };
  struct Manager {
    void Fields(Engine::FieldList& f) {
      f("id", Key);
      f("cty", Country);
      f("r", Rarity);
    }
    // Managers have no location to tell by; here an empty country marks those of events.
    bool IsOfEvent() const { return Country.empty(); }

    std::string Key, Country, Rarity;
  };

  void Fields(Engine::FieldList& f) {
    f("locationSettings", Places);
    f("strains", Strains);
    f("managers", Managers);
  }

  std::vector<Place> Places;
  std::vector<Strain> Strains;
  std::vector<Manager> Managers;
};

namespace {

// The document keeps everything under "Settings". This is a template because World is private to
// Catalogue and cannot be named out here; Current, a member, fills it in.
template <class World>
struct Whole {
  void Fields(Engine::FieldList& f) { f("Settings", Settings); }

  World Settings;
};

using Owned = Engine::OrderedMap<std::string, SavedProgress::Card>;

// A card may be listed in the saved game at level 0, which does not count as owned.
bool Has(const Owned& owned, const std::string& key) {
  const auto* card = owned.Find(key);
  return card && card->Level > 0;
}

// Goes by the configuration's cards, so an owned card that the configuration does not know is not
// counted. Cards of events and those of any other rarity are left out as well.
template <class Card>
Profile::Cards CountCards(const std::vector<Card>& cards, const Owned& owned) {
  Profile::Cards counts;
  const std::pair<std::string_view, int*> rarities[] = {{"Common", &counts.Common},
                                                        {"Rare", &counts.Rare},
                                                        {"Epic", &counts.Epic},
                                                        {"Legendary", &counts.Legendary}};
  for (const Card& card : cards) {
    for (const auto& [rarity, count] : rarities)
      if (!card.IsOfEvent() && card.Rarity == rarity && Has(owned, card.Key)) ++*count;
  }
  return counts;
}

// A country without earnings gives "0", whether it is missing or stands at 0. Country "1" goes
// through LetterSuffix even then.
std::string Earnings(const SavedProgress& game, std::string_view country) {
  const auto* found = game.Countries.Find(country);
  const double earned = found ? found->Earned : 0;
  // That of the first country is always shown.
  return earned > 0 || country == "1" ? Engine::LetterNumbers::LetterSuffix(earned) : "0";
}

}  // namespace

Profile Catalogue::ProfileOf(const SavedProgress& game) {
  const auto world = Current();
  Profile profile;
  int highest = 0;
  for (const auto& place : world->Places) {
    const auto* location = game.Locations.Find(place.Id);
    const bool isTown = !IsEvent(place.Id) && place.Id != "Tutorial";
    if (!location || !location->IsOpen || !isTown) continue;
    // The first open town is taken whatever its order, even 0 or less, and a later one only if its
    // order is higher. With orders 3, 5 and 5 the first of the two fives stays.
    if (!profile.HighestLocation.empty() && place.Order <= highest) continue;
    profile.HighestLocation = place.Id;
    highest = place.Order;
  }
  // Counted from the saved game alone, without the configuration: every table with a strain on it,
  // outside events. The tutorial's tables count here, though it can never be the highest location.
  std::ptrdiff_t tables = 0;
  for (const auto& [id, location] : game.Locations) {
    if (!IsEvent(id))
      tables +=
          std::ranges::count_if(location.Tables, [](const auto& table) { return !table.Strain.empty(); });
  }
  profile.TableCount = std::to_string(tables);
  // In this order it makes a number of what is none, too.
  profile.SkillPoints =
      static_cast<int>(std::min(1e9, std::max(0.0, game.SkillPoints + game.SkillPointsSpent)));

  profile.EventStrains = std::to_string(std::ranges::count_if(world->Strains, [&](const auto& strain) {
    return strain.IsOfEvent() && Has(game.Strains, strain.Key);
  }));
  profile.Strains = CountCards(world->Strains, game.Strains);
  profile.Managers = CountCards(world->Managers, game.Managers);

  const auto trophies = [&](std::string_view kind) {
    return static_cast<int>(std::ranges::count(game.Trophies, kind, &SavedProgress::Trophy::Kind));
  };
  profile.TrophyCounts = {trophies("Trophy1"), trophies("Trophy2"), trophies("Trophy3"), trophies("Trophy4")};
  profile.Earned = {Earnings(game, "1"), Earnings(game, "2"), Earnings(game, "3"), Earnings(game, "4"),
                    Earnings(game, "5"), Earnings(game, "6"), Earnings(game, "7")};
  return profile;
}

std::shared_ptr<const Catalogue::World> Catalogue::Current() {
  const std::lock_guard lock(_mutex);
  Engine::Guarded("the server's places and cards", [&] {
    if (!_content.Has(MainDocument)) return;
    // Taken before the reading, so that a file that changes in between has a newer time than the
    // one kept, and is read again at the next call.
    const auto modified = _content.ModifiedTime(MainDocument);
    if (_world && modified == _modified) return;
    // Both members are set only after the parsing, so a document that cannot be read leaves the
    // former World and its time, and the next call tries again.
    auto read = Engine::Json::Parse<Whole<World>>(_content.Read(MainDocument));
    _world = std::make_shared<const World>(std::move(read.Settings));
    _modified = modified;
  });
  // An empty World until a document has been read, so that callers never get null. The time kept
  // is left alone, so that a document that turns up later is still read.
  if (!_world) _world = std::make_shared<const World>();
  return _world;
}

}  // namespace Server
