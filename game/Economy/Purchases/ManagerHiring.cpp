/*
 * Puts managers to work at a Post, which is a room or a row of tables whose seat holds the
 * manager's id. Hire asks CanHire, pays for and unlocks one who is still for sale, and lets
 * StartShift send the previous worker into his cooldown, seat the new one and start his boost.
 * ProspectOfShift finds out what a shift would bring by means of a Trial, which changes the real
 * game state for a moment and puts it back. FindFreePost picks a place where somebody could begin.
 */
#include "game/Economy/Purchases/ManagerHiring.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "engine/Core/NumberText.h"
#include "game/Core/Analytics.h"
#include "game/Core/Money.h"
#include "game/Core/PlayedGame.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Economy/RateEngine.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra::ManagerHiring {
namespace {

// A shift is hardly worth it where another room is as good as equally slow.
constexpr double LeastAdvance = 0.05;

// Where the saved game keeps who works there. Null for a row that is not built.
int* SeatOf(const Post& post) {
  if (post.Role == ManagerRoles::StockRoom) return &post.Location->ProcessingRoom->ManagerId;
  if (post.Role == ManagerRoles::Dispensary) return &post.Location->Dispensary->ManagerId;
  if (post.Role != ManagerRoles::GrowRoom) return nullptr;
  const auto& row = post.Location->GrowRoom->FindPlotGroup(post.PlotGroupId);
  return row ? &row->ManagerId : nullptr;
}

// Lets somebody work for as long as it exists, without a word to anybody.
class Trial {
 public:
  // The seat is taken over in the initializers, which also keep the id that was there. The
  // location is marked last, once both seat and timer have changed, so that its rates are worked
  // out with the manager at work.
  Trial(int& seat, const ManagerLocationState& manager)
      : _seat(seat), _manager(manager), _managerBefore(std::exchange(seat, manager.ManagerId)) {
    // An absent timer is remembered as such, apart from one that stands at 0, because the two are
    // restored differently.
    if (const double* left = Timers().Find(manager.ActiveTimerId())) _timeBefore = *left;
    Timers().Set(manager.ActiveTimerId(), 1);
    Mark();
  }
  // Undoes both changes and marks the location again, or the rates of the trial would outlast it.
  // A timer that was not there before is erased, so that no trace stays in the saved game.
  ~Trial() {
    _seat = _managerBefore;
    if (_timeBefore) {
      Timers().Set(_manager.ActiveTimerId(), *_timeBefore);
    } else {
      Timers().Erase(_manager.ActiveTimerId());
    }
    Mark();
  }
  // A copy would restore the same seat and timer a second time.
  Trial(const Trial&) = delete;
  Trial& operator=(const Trial&) = delete;

 private:
  static Engine::OrderedMap<std::string, double>& Timers() {
    return PlayedGame::State()->Business->CountdownTimers;
  }
  void Mark() const { GameStateQuery::Instance()->Rates().MarkLocation(_manager.LocationId); }

  // Refers to the seat in the saved game itself, so the row or room must outlive the trial, as
  // must the manager.
  int& _seat;
  const ManagerLocationState& _manager;
  int _managerBefore;
  std::optional<double> _timeBefore;
};

void ReportHiring(std::string_view event, const ManagerLocationState& manager) {
  Analytics::Send(event, {{"manager", manager.ManagerKey}, {"location", manager.LocationId}});
}

// The count stops at the largest int instead of overflowing. For None the choice falls through to
// the dispensary, but nothing is added.
void CountShift(GrowLocationState& location, ManagerRoles role) {
  int& count = role == ManagerRoles::GrowRoom    ? location.GrowRoom->ManagerPurchaseCount
               : role == ManagerRoles::StockRoom ? location.ProcessingRoom->ManagerPurchaseCount
                                                 : location.Dispensary->ManagerPurchaseCount;
  if (role != ManagerRoles::None) count = SafeConvert::SaturatingAdd(count, 1);
}

// Going from 100 to 150 a second with a duration of 60 logs 1.5x and 3000 in all. With no income
// before, the factor is given as 0 to avoid a division by zero.
void LogGain(const ManagerLocationState& manager, double before, double after) {
  using NumberFormat::LetterSuffix;
  Quelmar::Dev::Log(Strings::Format("Activated {0}: {1} to {2} a second ({3}x), {4} in all",
                                    {manager.ManagerKey, LetterSuffix(before), LetterSuffix(after),
                                     Engine::FixedText(before > 0 ? after / before : 0, 1),
                                     LetterSuffix((after - before) * manager.Duration())}));
}

// Two things are unlocked: the manager at this location, after which he is no longer for sale
// here, and his card. A card that is unlocked already keeps its level, and then no rates need
// marking.
void Unlock(ManagerLocationState& manager) {
  manager.HasUnlocked = true;
  const auto& card = manager.managerState();
  if (card && !card->IsUnlocked()) {
    card->Level = 1;
    RateMarks::EverythingChanged();
  }
  ReportHiring("unlock_manager", manager);
}

void StartShift(const Post& post, ManagerLocationState& manager) {
  // Must come before Place, which overwrites the seat that Manager() is read from; the previous
  // worker could not be found afterwards.
  if (post.IsWorking()) post.Manager()->StartCooldown();
  // One who comes over from another row carries on with the same shift.
  if (manager.IsBoostActive()) return Place(post, manager);

  manager.managerReuseLogic().ForgetLapsedStep();
  if (manager.managerReuseLogic().HasReuseLogic()) manager.managerReuseLogic().UpdateReuseSteps();
  CountShift(*post.Location, post.Role);
  // Taken before the manager is seated, so that the log compares the income without him and with
  // him.
  const double before = GameStateQuery::Instance()->ProfitPerSecond();
  Place(post, manager);
  manager.ActivateBoost();
  LogGain(manager, before, GameStateQuery::Instance()->ProfitPerSecond());
  ReportHiring("activate_manager", manager);
}

// None stands for all rooms. The order matters to FindFreePost, which takes the first that suits:
// dispensary, stock room, then the rows.
std::vector<Post> PostsOf(const Engine::Ptr<GrowLocationState>& location, ManagerRoles role) {
  std::vector<Post> posts;
  for (const auto room : {ManagerRoles::Dispensary, ManagerRoles::StockRoom}) {
    if (role == room || role == ManagerRoles::None) posts.push_back({location, room, {}});
  }
  if (role != ManagerRoles::GrowRoom && role != ManagerRoles::None) return posts;
  for (const auto& [id, row] : location->GrowRoom->AllPlotGroups())
    posts.push_back({location, ManagerRoles::GrowRoom, id});
  return posts;
}

// One who has never worked there has no record, and a question makes none.
Engine::Ptr<ManagerLocationState> RecordOf(const GrowLocationState& location, const ManagerSetting& setting) {
  const auto& known =
      FirstRecord(location.Managers, [&](const auto& placed) { return placed.ManagerKey == setting.Key; });
  // The new record has the id 0 and is not added to the location, so the caller may ask it about
  // price and state but must not hire through it.
  return known ? known : Engine::MakePtr<ManagerLocationState>(location.LocationId, 0, setting.Key);
}

// Stricter than CanHire, because it asks for a new shift: somebody already at work could move here
// but not begin, and one for sale must be affordable.
bool CanBegin(const Post& post, const ManagerSetting& setting) {
  const auto& row = GameSettingsManager::FindPlotGroup(post.PlotGroupId);
  const auto& own = row ? GameSettingsManager::FindManager(row->RequiredItemId) : NoRecord<ManagerSetting>;
  // A row that names a manager as its required item takes no other.
  if (own && own->Key != setting.Key) return false;
  const GrowLocationState& location = *post.Location;
  const auto manager = RecordOf(location, setting);
  return CanHire(post, *manager) && !manager->IsBoostActive() && !IsReused(*manager) &&
         (!IsForSale(*manager) || location.countryState()->HasCash(CashPrice(*manager)));
}

// Without a rarity, any manager of the role in that country will do.
bool CanBeFilled(const Post& post, std::optional<RarityLevels> rarity) {
  const auto managers = GameSettingsManager::FindManagersForCountry(post.Role, post.Location->CountryId());
  return std::ranges::any_of(managers, [&](const auto& manager) {
    return (!rarity || manager->Rarity == *rarity) && CanBegin(post, *manager);
  });
}

}  // namespace

// 0 stands both for an empty seat and for a row that is not built.
int Post::ManagerId() const {
  const int* seat = SeatOf(*this);
  return seat ? *seat : 0;
}

Engine::Ptr<ManagerLocationState> Post::Manager() const { return Location->FindManager(ManagerId(), Role); }

bool Post::IsWorking() const {
  const auto manager = Manager();
  return manager && manager->IsBoostActive();
}

// A row is idle when none of its own tables is planted, a room when no table of the whole location
// is.
bool Post::IsIdle() const {
  const auto& row = GameSettingsManager::FindPlotGroup(PlotGroupId);
  return std::ranges::none_of(Location->Plots, [&](const auto& table) {
    return table->IsAssigned() && (Role != ManagerRoles::GrowRoom || (row && row->Holds(table->Index)));
  });
}

bool Post::PaysForShift() const {
  const LocationRates& rates = GameStateQuery::Instance()->Rates().RatesOf(Location->LocationId);
  return !IsIdle() && rates.WaitsFor(Role, LeastAdvance);
}

bool IsForSale(const ManagerLocationState& manager) {
  return !manager.HasUnlocked && manager.Setting()->RequiresCashPurchase();
}

double CashPrice(const ManagerLocationState& manager) {
  return manager.Setting()->CostAtLocation(manager.LocationId);
}

// Gives Money::NotForSale at an event, and also where nobody is left to be bought.
double FindCheapestManagerCostForLocation(const GrowLocationState& location, ManagerRoles role) {
  double cheapest = Money::NotForSale;
  if (location.IsEventLocation()) return cheapest;
  for (const auto& setting : GameSettingsManager::FindManagersForCountry(role, location.CountryId())) {
    const auto manager = RecordOf(location, *setting);
    if (IsForSale(*manager)) cheapest = std::min(cheapest, CashPrice(*manager));
  }
  return cheapest;
}

// Managers with reuse logic do not rest in this sense, even during a cooldown; IsReused covers
// them.
bool IsResting(const ManagerLocationState& manager) {
  return manager.IsCooldownActive() && !manager.managerReuseLogic().HasReuseLogic();
}

// One who is still for sale or at work is not held back here, whatever his reuse timer says.
bool IsReused(const ManagerLocationState& manager) {
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  return reuse.HasReuseLogic() && !IsForSale(manager) && !manager.IsBoostActive() && !reuse.CheckReuseTimer();
}

Prospect ProspectOfShift(const Post& post, const ManagerLocationState& manager) {
  int* seat = SeatOf(post);
  if (!seat || manager.IsBoostActive()) return {};
  RateEngine& rates = GameStateQuery::Instance()->Rates();
  // A copy, taken before the trial begins, so that the trial cannot change it. The result is
  // worked out before the trial ends, since locals are destroyed only after the return value is
  // made.
  const LocationRates now = rates.RatesOf(post.Location->LocationId);
  const Trial trial(*seat, manager);
  return Prospect::Between(now, rates.RatesOf(post.Location->LocationId), post.Role);
}

// The first place that pays for a shift wins at once. Otherwise it is the first that can be filled
// at all, and a Post with the role None when there is none.
Post FindFreePost(const Engine::Ptr<GrowLocationState>& location, ManagerRoles role,
                  std::optional<RarityLevels> rarity) {
  Post free;
  for (const Post& post : PostsOf(location, role)) {
    if (post.IsWorking() || post.IsIdle() || !CanBeFilled(post, rarity)) continue;
    if (post.PaysForShift()) return post;
    if (free.Role == ManagerRoles::None) free = post;
  }
  return free;
}

bool CanHire(const Post& post, const ManagerLocationState& manager) {
  if (!manager.Setting()) return false;
  // Somebody at work can still be moved, only not to the post that he already holds.
  if (manager.IsBoostActive()) return &manager != post.Manager().Get();
  return IsForSale(manager) || (manager.IsUnlocked() && !IsResting(manager));
}

bool Hire(const Post& post, ManagerLocationState& manager) {
  if (!CanHire(post, manager)) return false;
  if (IsForSale(manager)) {
    // Unlocking and the shift belong to the payment, so a refused one leaves the manager for sale.
    // The price is asked beforehand, while he still is.
    return post.Location->DeductCash(CashPrice(manager), [&] {
      Unlock(manager);
      StartShift(post, manager);
    });
  }
  StartShift(post, manager);
  return true;
}

void Place(const Post& post, const ManagerLocationState& manager) {
  const int id = manager.ManagerId;
  if (post.Role == ManagerRoles::StockRoom) post.Location->ProcessingRoom->SetManagerId(id);
  if (post.Role == ManagerRoles::Dispensary) post.Location->Dispensary->SetManagerId(id);
  if (post.Role != ManagerRoles::GrowRoom) return;
  // Clears his id from the rows first, so that he never sits in two of them. Doing it after
  // seating him would empty the new row as well.
  for (const auto& [rowId, row] : post.Location->GrowRoom->AllPlotGroups()) {
    if (row->ManagerId == id) row->SetManagerId(0);
  }
  if (const auto& row = post.Location->GrowRoom->FindPlotGroup(post.PlotGroupId)) row->SetManagerId(id);
}

}  // namespace Tovra::ManagerHiring
