#pragma once

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <deque>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// The events, the tournaments or the side gigs of a document. A row that names its `RepeatDays` comes round
// again for ever: the row itself is the first time, and "Key-1", "Key-2" and so on are its later rounds. Each
// is a record of its own, whose id and times follow from the row alone, and which is made when it is first
// asked for.
template <class T>
class Calendar {
 public:
  using List = std::vector<Engine::Ptr<T>>;

  explicit Calendar(const List& rows) : _rows(&rows) {
    for (const auto& row : rows) {
      if (row->Key.empty()) continue;
      _records.Add(row, row->Key);
      // A copy, since whoever tries things out may move the row itself.
      const std::int64_t start = row->ConfiguredStart();
      if (const std::int64_t period = row->RepeatSeconds(); period > 0 && start >= 0 && start <= LatestStart)
        _series.push_back({Engine::MakePtr<T>(*row), period});
    }
  }

  // Any round, however long ago it was: a player may come back for it.
  const Engine::Ptr<T>& Find(std::string_view key) const {
    const auto& row = _records.Find(key);
    if (row || _series.empty()) return row;
    const Engine::Ptr<T>* const* known = _roundsByKey.Find(key);
    return known ? **known : FindNewRound(key);
  }

  // All rows, and those rounds that matter at that time: of the last weeks, the present ones and the next
  // ones.
  const List& Around(std::int64_t now) const {
    if (_series.empty()) return *_rows;
    if (_lists.empty() || now < _from || now >= _until) MakeList(now);
    return _lists.back();
  }

 private:
  struct Series {
    // Negative before the row's own time.
    std::int64_t RoundAt(std::int64_t now) const {
      const std::int64_t past = now - First->ConfiguredStart();
      return past >= 0 ? past / Period : -1;
    }
    std::int64_t StartOf(std::int64_t round) const { return First->ConfiguredStart() + round * Period; }

    Engine::Ptr<T> First;
    std::int64_t Period;
  };

  static constexpr std::int64_t SecondsListed = 28 * 86400;
  static constexpr int MostRounds = 999'999;
  // A document may be damaged.
  static constexpr std::int64_t MostPastRounds = 8;
  static constexpr std::int64_t LatestStart = 1'000'000'000'000;

  const Engine::Ptr<T>& FindNewRound(std::string_view key) const {
    const std::size_t dash = key.rfind('-');
    if (dash == std::string_view::npos) return NoRecord<T>;
    const std::string_view digits = key.substr(dash + 1);
    int number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    // Each round has one name only.
    if (error != std::errc() || end != digits.data() + digits.size() || digits.starts_with('0') ||
        number < 1 || number > MostRounds)
      return NoRecord<T>;
    for (const Series& series : _series) {
      if (series.First->Key == key.substr(0, dash)) return MakeRound(series, number);
    }
    return NoRecord<T>;
  }

  const Engine::Ptr<T>& MakeRound(const Series& series, std::int64_t number) const {
    const auto& round = _rounds.emplace_back(Engine::MakePtr<T>(*series.First));
    round->Key += "-" + std::to_string(number);
    round->Postpone(number * series.Period);
    _roundsByKey.FindOrAdd(round->Key) = &round;
    return round;
  }

  void MakeList(std::int64_t now) const {
    List rounds;
    _from = std::numeric_limits<std::int64_t>::min();
    _until = std::numeric_limits<std::int64_t>::max();
    for (const Series& series : _series) {
      const std::int64_t current = series.RoundAt(now);
      if (current >= 0) _from = std::max(_from, series.StartOf(current));
      _until = std::min(_until, series.StartOf(current + 1));
      const std::int64_t past = std::min(SecondsListed / series.Period, MostPastRounds);
      const std::int64_t last = std::min<std::int64_t>(current + 1, MostRounds);
      for (std::int64_t number = std::max<std::int64_t>(current - past, 1); number <= last; number++)
        rounds.push_back(Find(series.First->Key + "-" + std::to_string(number)));
    }
    std::ranges::stable_sort(rounds, {}, [](const auto& round) { return round->ConfiguredStart(); });
    rounds.insert(rounds.begin(), _rows->begin(), _rows->end());
    // Older lists stay, because callers hold references into them.
    _lists.push_back(std::move(rounds));
  }

  const List* _rows;
  ByKey<T> _records;
  std::vector<Series> _series;
  mutable std::deque<Engine::Ptr<T>> _rounds;
  mutable KeyTable<const Engine::Ptr<T>*, std::string_view> _roundsByKey;
  mutable std::deque<List> _lists;
  // When the last list holds.
  mutable std::int64_t _from = 0;
  mutable std::int64_t _until = 0;
};

}  // namespace Tovra
