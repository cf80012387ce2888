/*
 * Keeps a purse in whole cents that gains a dollar for each full day, together with the orders
 * paid out of it. The balance is worked out whenever it is read, and only a change writes it down.
 * Pay, Close and the start of the game queue a change in Make, and WriteNext applies the first in
 * the queue to a settled copy of the books. That copy replaces _books once a worker has written
 * it, so readers see what the disk holds and no two writes overlap.
 */
#include "game/Managers/Store/PlayMoney.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Core/Guarded.h"
#include "engine/Core/Guid.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Workers.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Files.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/Whereabouts.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PlayMoney> RegisteredPlayMoney;

constexpr int Dollar = 100;

// A server that he visits may have any date, and the purse goes home with him.
bool IsAway() { return Whereabouts::Exists() && Whereabouts::Current().IsAway(); }

// Away from home the earlier of the two clocks counts, so a server whose date is ten days ahead of
// the device adds no dollars.
std::int64_t Now() {
  if (!IsAway()) return TimeManager::Time();
  const double device = TimeManager::DateTimeToEpoch(Engine::Platform::Current().UtcNow());
  return std::min(TimeManager::Time(), static_cast<std::int64_t>(device));
}

// Rounds instead of cutting off, so a product a hair below 1999 still gives 1999 cents. The clamp
// makes a negative price 0 and keeps the result within an int.
int Cents(double dollars) { return static_cast<int>(std::lround(std::clamp(dollars, 0.0, 1e6) * Dollar)); }

}  // namespace

double PlayMoney::Dollars() const { return static_cast<double>(_books.CentsNow()) / Dollar; }

bool PlayMoney::Covers(double dollars) const { return Cents(dollars) <= _books.CentsNow(); }

int PlayMoney::DaysUntilCovering(double dollars) const {
  // Rounds up to whole days: with 1000 cents and a price of 1250 it is (250 + 99) / 100 = 3. Hours
  // of the current day that have already passed are not taken off.
  return std::max(0, (Cents(dollars) - _books.CentsNow() + Dollar - 1) / Dollar);
}

bool PlayMoney::HasOrderFor(std::string_view productId) const {
  return !_changes.empty() || std::ranges::any_of(_books.Orders, [productId](const auto& order) {
    return order->ProductId == productId;
  });
}

std::vector<PurchaseOrder> PlayMoney::OpenOrders() const {
  std::vector<PurchaseOrder> open;
  for (const auto& order : _books.Orders) {
    if (std::ranges::count(_closed, order->Id) == 0) open.push_back(*order);
  }
  return open;
}

void PlayMoney::Pay(std::string_view productId, double dollars, Done done) {
  const auto order = Engine::MakePtr<PurchaseOrder>();
  *order = {Engine::NewGuid(), std::string(productId), dollars, TimeManager::Time()};
  Make({[order](Books& books) {
          // Checked when its turn comes, on settled books: of two payments of 6 dollars queued on
          // a purse of 10, the second finds 4 and is refused.
          if (books.Cents < Cents(order->PriceUSD)) return false;
          books.Cents -= Cents(order->PriceUSD);
          books.Orders.push_back(order);
          return true;
        },
        std::move(done)});
}

void PlayMoney::Close(std::string_view orderId, bool paysBack) {
  const std::string id(orderId);
  _closed.push_back(id);
  Make({[id, paysBack](Books& books) {
          const auto order = std::ranges::find(books.Orders, id, [](const auto& each) { return each->Id; });
          // An order that is gone already changes nothing, so closing it twice pays back once.
          if (order == books.Orders.end()) return false;
          if (paysBack) books.Cents += Cents((*order)->PriceUSD);
          books.Orders.erase(order);
          return true;
        },
        {}});
}

void PlayMoney::Created() {
  const auto path = Whereabouts::Home() / FileName;
  if (!std::filesystem::exists(path)) return;
  const bool isSound = Engine::Guarded("the purse of play money", [&] {
    _books = Engine::Json::Parse<Books>(Engine::Files::Read(path));
    // The other methods dereference each order without asking.
    std::erase(_books.Orders, nullptr);
  });
  if (!isSound) Engine::Guarded("setting the purse aside", [&] { Engine::Files::SetAside(path); });
}

void PlayMoney::OnBootupCompleted() {
  // From the first day on it fills, whether or not the player ever buys, and from today on once a calendar
  // that was ahead is right. Days that were paid before count only if they are settled as they pass.
  if (_books.CountedUntil == 0 || _books.IsAhead() || Now() < _books.PaidUntil)
    Make({[](Books&) { return true; }, {}});
}

void PlayMoney::Make(Change change) {
  _changes.push_back(std::move(change));
  if (_changes.size() == 1) WriteNext();
}

void PlayMoney::WriteNext() {
  Books books = _books;
  books.Settle();
  const auto finish = [this](bool isOnDisk) {
    // It keeps its place meanwhile, because the answer may lead to the next change.
    if (const Done done = _changes.front().done)
      Engine::Guarded("a payment's answer", [&] { done(isOnDisk); });
    // A Pay made from within the answer finds two in the queue and only joins it; the next line
    // starts it.
    _changes.pop_front();
    if (!_changes.empty()) WriteNext();
  };
  if (!_changes.front().Edit(books)) return finish(false);
  Engine::Workers::Run(
      *this,
      [path = Whereabouts::Home() / FileName, text = Engine::Json::Write(books)] {
        return Engine::Guarded("writing the purse", [&] { Engine::Files::Write(path, text); });
      },
      [this, books, finish](bool isOnDisk) {
        // Taken over before the answer, which may read the balance. After a failed write the next
        // change starts from the old books.
        if (isOnDisk) _books = books;
        finish(isOnDisk);
      });
}

bool PlayMoney::Books::IsAhead() const { return !IsAway() && CountedUntil > Now(); }

// Say the purse was counted to day 30 and the calendar falls back to day 10: PaidUntil is 30 and
// counting restarts at 10. Settled on day 12 it gains two dollars, but a jump straight to day 35
// counts only from day 30.
std::int64_t PlayMoney::Books::CountsFrom() const {
  return Now() < PaidUntil ? CountedUntil : std::max(CountedUntil, PaidUntil);
}

std::int64_t PlayMoney::Books::DaysSince() const {
  return CountedUntil == 0 ? 0
                           : std::max<std::int64_t>(0, (Now() - CountsFrom()) / TrustedClock::SecondsOfDay);
}

int PlayMoney::Books::CentsNow() const {
  return SafeConvert::ToInt(Cents + static_cast<double>(DaysSince()) * Dollar);
}

void PlayMoney::Books::Settle() {
  if (IsAhead()) PaidUntil = std::max(PaidUntil, std::exchange(CountedUntil, Now()));
  const std::int64_t countedUntil =
      CountedUntil == 0 ? Now() : CountsFrom() + DaysSince() * TrustedClock::SecondsOfDay;
  Cents = CentsNow();
  // Set last, because CentsNow still needs the old value. It moves by whole days: after two and a
  // half, two are paid and the half goes on counting.
  CountedUntil = countedUntil;
}

void PlayMoney::Books::Fields(Engine::FieldList& f) {
  f("cents", Cents);
  f("counted", CountedUntil);
  f("paid", PaidUntil);
  f("orders", Orders);
}

}  // namespace Tovra
