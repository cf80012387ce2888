#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Forward.h"
#include "tools/lab/Timeline/Journal.h"
#include "tools/lab/Timeline/Offers.h"
#include "tools/lab/Timeline/TimedGame.h"

namespace Tools::Lab {

// Plays a new game as an attentive person would who spends no gems and watches no videos.
class Player {
 public:
  Player(Bench::Sandbox& rules, Journal& journal);

  void Play(const Visit& visit, const std::function<void()>& afterEachStep = {});
  // What else he does as each visit begins, before all that he finds to do by himself.
  void SetWelcome(std::function<void()> welcome) { _welcome = std::move(welcome); }
  const Moment& Now() const { return _game.Now(); }
  // Begins a visit in that live event, where he then stays. He has come as far as one must to join.
  void Join(const Visit& visit, std::string_view eventId);
  // Collects what waits for him, and does nothing else.
  void LookIn(double time);

 private:
  using Location = Tovra::GrowLocationState;
  using Country = Tovra::CountrySetting;

  // Each of these does one thing, which takes its time, or answers false.
  bool Act();
  bool IsDue(const Country& country);
  bool PlayTutorial();
  bool OpenFirstCrate();
  bool TendCollection();
  bool TendLocation(Location& location);
  bool Replant(Location& location);
  bool FetchSeeds();
  bool Tinker(const Country& country);
  bool TendCountry(const Country& country);
  bool Collect(const Country& country);
  bool OpenNewPlace(const Country& country);
  bool BuyPower(const Country& country);
  bool Expand(Location& location, double mostCash);
  bool Renovate(Location& location);
  bool Invest(const Country& country, const Budget& budget);
  bool RunErrand(const Country& country);

  void NoteFeatures();
  void NoteCards();
  bool CanExpand(Location& location, double mostCash);
  bool ShouldRenovate(const Location& location) const;
  Budget BudgetOf(const Country& country) const;
  const Tovra::StrainState* BestSeed();
  bool Bought(double seconds);
  void Reach(Journal::Kind kind, const std::string& what) { _journal.Reach(_game.Now(), kind, what); }
  void ReachIn(std::string_view countryId, Journal::Kind kind, const std::string& what);

  TimedGame _game;
  Journal& _journal;
  std::function<void()> _welcome;
  double _lastPurchase = 0;
  // Kept until a seed is used or freed, or a card changes.
  std::optional<const Tovra::StrainState*> _bestSeed;
  std::map<std::string, double> _nextLooks;
  double _nextLookAtCards = 0;
  double _nextLookAtStaff = 0;
  double _nextSort = 0;
  double _nextFetching = 0;
};

}  // namespace Tools::Lab
