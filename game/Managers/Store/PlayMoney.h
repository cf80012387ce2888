#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseGameManager.h"
#include "game/Managers/Store/PurchaseOrder.h"

namespace Tovra {

// The player's purse of play money, and what he has paid for out of it. Its file is its own, as a bank keeps
// its own books: neither a restored nor an older game changes what was paid. Nothing counts before it is on
// the disk.
class PlayMoney final : public BaseGameManager<PlayMoney> {
 public:
  static constexpr int FirstDollars = 10;
  static constexpr const char* FileName = "PlayMoney.json";

  using Done = std::function<void(bool isOnDisk)>;

  // What the file holds.
  struct Books {
    void Fields(Engine::FieldList& f);

    // The calendar has gone back since.
    bool IsAhead() const;
    std::int64_t CountsFrom() const;
    std::int64_t DaysSince() const;
    int CentsNow() const;
    // Adds the dollars of the days since.
    void Settle();

    int Cents = FirstDollars * 100;
    // 0 until the purse is first looked into.
    std::int64_t CountedUntil = 0;
    // Before the calendar went back. Whoever jumps over this day again has had his dollars.
    std::int64_t PaidUntil = 0;
    std::vector<Engine::Ptr<PurchaseOrder>> Orders;
  };

  // It grows by a dollar a day, by the trusted clock.
  double Dollars() const;
  bool Covers(double dollars) const;
  // For which the purse is filled enough; 0 if it is.
  int DaysUntilCovering(double dollars) const;
  // Or may have one, while something is being written.
  bool HasOrderFor(std::string_view productId) const;
  // Without those that were closed, whether or not that is on the disk: until then the next start has them.
  std::vector<PurchaseOrder> OpenOrders() const;

  // False, with nothing paid, when the purse lacks it or the disk fails.
  void Pay(std::string_view productId, double dollars, Done done);
  void Close(std::string_view orderId, bool paysBack);

  void Created() override;
  void OnBootupCompleted() override;

 private:
  struct Change {
    // False when there is nothing to change.
    std::function<bool(Books& books)> Edit;
    Done done;
  };

  void Make(Change change);
  void WriteNext();

  // As on the disk.
  Books _books;
  // One after the other, the first of which is being written.
  std::deque<Change> _changes;
  // In this run.
  std::vector<std::string> _closed;
};

}  // namespace Tovra
