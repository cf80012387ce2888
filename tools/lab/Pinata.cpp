/*
 * Plays the pinata event with two phones against one scripted server, and kills the game at chosen
 * frames to check that nothing is lost or counted twice. Each guest joins a team, then uses up his
 * bats and earns new ones, two times over. Later both grab candy and claim the team's rewards, and
 * five days on they finish. The checks compare what a guest had before a kill with what the
 * restarted game shows. Phones take turns, so one is turned off before the next goes on.
 */
#include <cstdio>

#include "bench/samples/Furnishing.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/Clock.h"
#include "engine/Records/Json.h"
#include "game/Core/Presentation.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Setting/Features/ESideGigType.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Features/SideGigSetting.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "tools/lab/Expect.h"
#include "tools/lab/Phone.h"
#include "tools/lab/PinataTogether.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Somebody in the team, who is killed again and again.
class Guest {
 public:
  // All that a kill could lose or double.
  struct Wealth {
    int Bats = 0;
    int Candy = 0;
    int Bursts = 0;
    float HitPoints = 0;
    // Gems, tokins, research points and whatever else is kept.
    std::string Goods;

    // Compares every field exactly, hit points included, so that any drift across a kill shows.
    bool operator==(const Wealth&) const = default;
  };

  Guest(std::string name, int seed, Server::ScriptedServer& server) : phone(std::move(name), seed, server) {}

  // Looked up on every call, because a restart replaces the game and its controllers. What the
  // guest keeps across kills is the id.
  const IPinataSideGigController& Gig() const { return *Pinatas().FindController(_gig); }

  void Arrive() {
    phone.TurnOn();
    ::Bench::BuildBusiness({.LocationId = "2"});
    ::Bench::BuildBusiness({});
    State().Account->SetPlayerName(phone.Name(), false);
    phone.RunUntil("a pinata hangs", [] { return bool(Pinatas().FindFirstLivePinataSideGig()); });
    _gig = Pinatas().FindFirstLivePinataSideGig()->Id();
    // Two attempts to join are cut short, one before another frame runs and one after three
    // frames. The attempt after them still has to end in a team.
    for (const int frames : {0, 3}) {
      Pinatas().TryEnterTeam(_gig, {});
      BeKilledAfter(frames);
    }
    Pinatas().TryEnterTeam(_gig, {});
    phone.RunUntil("a team takes him",
                   [this] { return Gig().HasJoinedTeam() && !Gig().IsWaitingForServer(); });
    std::printf("%s is in team %s, with %d bats\n", phone.Name().c_str(), Gig().TeamId().c_str(),
                Gig().GetCurrentBatCount());
  }

  // Every other hit is followed by a kill, before or after the server has heard of it.
  void HitAll() {
    // The hit's number is also the number of frames before the kill: with five bats, kills follow
    // hits 0, 2 and 4 after 0, 2 and 4 frames. Odd hits go straight on to the next, with no wait
    // for the server.
    for (int hit = 0; Gig().GetCurrentBatCount() > 0; hit++) {
      const auto after = Hit();
      if (hit % 2 == 1) continue;
      BeKilledAfter(hit);
      WaitForServer();
      phone.RunFor(0.5);
      Expect(Now() == after, "a kill " + std::to_string(hit) + " frames after a hit changes nothing");
    }
    std::printf("%s has burst %d pinatas, and brought %d of %d candies\n", phone.Name().c_str(),
                Gig().GetPlayerPinataBustCount(), Gig().GetPlayerCandiesContributed(), Gig().TeamCandies());
  }

  // Bats are won by levelling tables, so each table is set back to level 1 and raised in up to 300
  // steps, until the bats are full. Tables that come after that get no more levels.
  void EarnBats() {
    int levels = 0;
    GrowLocationState& town = *State().FindLocationState(FirstLocationId);
    for (const auto& table : town.GrowRoom->PlotStatesSortedByBasePPS()) {
      // As after a renovation.
      table->Level = 1;
      for (int step = 0; step < 300 && !Gig().HasFullStandardBats(); step++, levels++) {
        // Refilled before every step, so that the price of a level does not hold up the climb.
        town.countryState()->SetCash(1e300);
        GrowLocationManager::Instance()->UpgradePlot(table, 1, ETableLevelupSource::SingleUpgrade);
      }
      phone.RunFrames(1);
    }
    Expect(Gig().HasFullStandardBats(), "playing on brings bats");
    // The server has issued it, whatever becomes of its answer.
    BeKilledAfter(1);
    WaitForServer();
    Expect(Gig().GetCurrentBatCount() == Gig().Settings().MaxBatCapacity, "won bats survive a kill");
    std::printf("%s has %d bats again after %d levels of his tables\n", phone.Name().c_str(),
                Gig().GetCurrentBatCount(), levels);
  }

  void Grab() {
    // The bursts to grab from are in the activity log, which the server has to fill first.
    Pinatas().RefreshTeamRoster(_gig);
    phone.RunUntil("somebody has burst a pinata", [this] { return Gig().HasCollectableBustEntries(); });
    int grabs = 0;
    while (const PinataActivityLogEntry* entry = NextBurst()) {
      const int before = Gig().GetPlayerCandiesContributed();
      // Copied now, as the entry belongs to the game that is killed below.
      const int amount = entry->AmountPerCollect;
      // The second tap comes before any frame has run, so it meets a grab still under way.
      // Together they may bring the amount once.
      for (int tap = 0; tap < 2; tap++) Pinatas().CollectBustEntry(_gig, entry->EntryId);
      // Kills come after 2, 3, 4, then again 2 frames, to catch the grab at different points of
      // its way to the server.
      BeKilledAfter(2 + grabs++ % 3);
      WaitForServer();
      Expect(Gig().GetPlayerCandiesContributed() - before == amount, "a grab counts once");
    }
    std::printf("%s has grabbed candy from %d bursts\n", phone.Name().c_str(), grabs);
  }

  // Claims, is killed and claims again. The goods must then equal those after the first payment:
  // less would mean that the kill lost it, more that the second claim paid again.
  void Claim(int killedAfter) {
    Expect(Gig().HasRewardsToClaim(), "the team has reached something");
    const std::string before = Now().Goods;
    Pinatas().ClaimAllReward(_gig);
    const Wealth paid = Now();
    Expect(paid.Goods != before, "claiming pays");
    BeKilledAfter(killedAfter);
    WaitForServer();
    Pinatas().ClaimAllReward(_gig);
    Expect(Now().Goods == paid.Goods, "the team's rewards are paid once");
    std::printf("%s has claimed %d of the team's rewards\n", phone.Name().c_str(),
                Gig().GetTeamRewardsClaimedAmount());
  }

  void Finish() {
    phone.RunUntil("the bash is over", [this] { return Gig().HasEnded() && !Gig().IsWaitingForServer(); });
    // Read before the finish, as the gig may have no controller to ask afterwards.
    const int candies = Gig().TeamCandies();
    Pinatas().FinishSideGig(_gig);
    // Just the goods are filled in, because Now would need the controller of the gig that has been
    // finished.
    const Wealth paid{.Goods = GoodsText()};
    BeKilledAfter(0);
    // WaitForServer asks the controller as well, so a fixed time is run here instead, long enough
    // for a late payment to show.
    phone.RunFor(15);
    Expect(!Pinatas().HasOpenSideGig(), "the bash is forgotten");
    Expect(GoodsText() == paid.Goods, "the end pays once");
    std::printf("%s goes home: the team has filled the jar with %d candies\n", phone.Name().c_str(), candies);
  }

  Phone phone;

 private:
  static PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }
  static std::string GoodsText() {
    return std::to_string(State().Gems()) + " " + std::to_string(State().Tokins()) + " " +
           std::to_string(State().GetSkillPointsAtLocation(FirstLocationId)) + " " +
           Engine::Json::Write(State().Business->InventoryState);
  }
  Wealth Now() const {
    // Filled by position, so the order must stay that of the fields in Wealth. The first three are
    // all int, and a swap among them would still compile.
    return {Gig().GetCurrentBatCount(), Gig().GetPlayerCandiesContributed(), Gig().GetPlayerPinataBustCount(),
            Gig().GetCurrentPinataHpPercentage(), GoodsText()};
  }

  void WaitForServer() {
    phone.RunUntil("the server answers", [this] { return !Gig().IsWaitingForServer(); });
  }
  void BeKilledAfter(int frames) {
    phone.RunFrames(frames);
    phone.Kill();
    phone.TurnOn();
  }

  // Swings in the first frame in which the ring has reached the perfect range, and returns the
  // wealth right after it. No frame runs between the swing and the second reading, so this is what
  // the game shows before the server has answered.
  Wealth Hit() {
    // The start is tried again in every frame until the game accepts it, for instance while the
    // last hit is still being dealt with.
    phone.RunUntil("a ring closes", [this] { return Pinatas().StartWhackMinigame(_gig); });
    const PinataSideGigGameSettings& ring = Gig().Settings();
    phone.RunUntil("the rings meet", [&] { return Gig().WhackProgress() >= ring.PerfectStart; });
    const Wealth before = Now();
    const auto hit = Pinatas().SubmitPlayerWhack(_gig, 1, Engine::Clock::Current().RealTime());
    Expect(hit && hit->HitQuality == EPinataMinigameResult::PERFECT, "the hit is perfect");
    const Wealth after = Now();
    Expect(after.Bats == before.Bats - 1 && after.Candy > before.Candy, "the hit counts at once");
    return after;
  }

  const PinataActivityLogEntry* NextBurst() const {
    for (const PinataActivityLogEntry& entry : Gig().GetActivityLogEntries()) {
      if (entry.CanCollect()) return &entry;
    }
    return nullptr;
  }

  std::string _gig;
};

}  // namespace

void Pinata(Engine::Arguments& arguments) {
  arguments.ExpectEnd();
  Presentation::OpensUnasked = false;
  // Has to come before the phones, as its two games begin as copies of this process, in which no
  // game may run yet.
  PlayPinataTogether();
  // Declared before the server, so that it is removed after the server has gone.
  const Engine::TemporaryFolder folder;
  Server::ScriptedServer server(folder.Path());
  constexpr auto Thursday = std::chrono::sys_days(std::chrono::year(2026) / 1 / 15) + std::chrono::hours(9);
  Phone::SetDate(Thursday);
  Guest hanna("Hanna", 1, server);
  Guest gustav("Gustav", 2, server);

  for (Guest* guest : {&hanna, &gustav}) {
    guest->Arrive();
    for (int round = 0; round < 2; round++) {
      guest->HitAll();
      guest->EarnBats();
    }
    guest->phone.TurnOff();
  }
  for (Guest* guest : {&hanna, &gustav}) {
    guest->phone.TurnOn();
    guest->Grab();
    // One is killed before another frame runs, the other five frames after claiming.
    guest->Claim(guest == &hanna ? 0 : 5);
    guest->phone.TurnOff();
  }
  // Both phones are off here, as SetDate demands. The next to go on starts on January 20.
  Phone::SetDate(Thursday + std::chrono::days(5));
  for (Guest* guest : {&hanna, &gustav}) {
    guest->phone.TurnOn();
    guest->Finish();
    guest->phone.TurnOff();
  }
  Presentation::OpensUnasked = true;
}

}  // namespace Tools::Lab
