#include "tools/bundle/PowerStations.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/NumberText.h"
#include "tools/bundle/Growth.h"
#include "tools/bundle/WriteRow.h"

namespace Tools {
namespace {

using Country = PlacesTable::Country;

// In the payer's money, so that nobody gets stuck before the first one.
constexpr double FirstCubePrice = 1000;
// Of the cheap ones, so that they come soon to whoever earns a thousandth of the usual, too.
constexpr double CheapPriceStep = 4;
// Those of each town that a station which holds back rows leaves free, and those that it holds back.
constexpr int FreeRows = 4;
constexpr int LateRows = 4;

// Hands out one thing at a time: to the open town that had least, and of those to the first. Where bottling
// is not slow, a town gets nothing, since shorter rounds would not be felt there.
class Handouts {
 public:
  Handouts(Engine::JsonWriter& writer, const Country& country, int countryNumber, int firstTownId)
      : _writer(writer),
        _country(country),
        _station(std::to_string(countryNumber)),
        _firstTownId(firstTownId) {
    for (const PlacesTable::Town& town : country.Towns)
      _given.push_back({.Rounds = town.Bottler < town.Shop ? 0 : country.station.Rounds});
  }

  // The towns that open with so many cubes. Answers whether one opens with the last of them.
  bool Open(int cubes) {
    while (_open < _given.size() && _country.Towns[_open].Power <= cubes) {
      const int power = _country.Towns[_open].Power;
      if (power > 0) Write(_open, power, "LOCATION", std::to_string(_firstTownId + _open));
      _open++;
      if (power == cubes) return true;
    }
    return false;
  }

  void Give(int cubes) {
    const auto end = _given.begin() + static_cast<std::ptrdiff_t>(_open);
    const auto town = std::ranges::min_element(_given.begin(), end, {}, &Given::Rounds);
    if (town == end || town->Rounds == _country.station.Rounds) return;
    const int round = town->Rounds + 1;
    const bool hasRow = _country.station.HoldsBack && round <= LateRows;
    const std::size_t index = static_cast<std::size_t>(town - _given.begin());
    const std::string row =
        'l' + std::to_string(_firstTownId + index) + 'r' + std::to_string(FreeRows + round);
    // The row asks for that renovation.
    if (hasRow && town->Parts == 0) {
      Write(index, cubes, "RENOVATION", std::to_string(round + 1));
    } else if (hasRow && town->Parts == 1) {
      Write(index, cubes, "ROOM", row);
    } else {
      WriteBoost(index, cubes, round);
      *town = {.Rounds = round};
      return;
    }
    town->Parts++;
  }

  bool IsDone() const {
    return _open == _given.size() && std::ranges::all_of(_given, [this](const Given& given) {
             return given.Rounds == _country.station.Rounds;
           });
  }

 private:
  // What a town has had: whole rounds, and parts of the next one.
  struct Given {
    int Rounds = 0;
    int Parts = 0;
  };

  // Shorter rounds of bottling: much at first, then evenly more, so that each of them counts.
  void WriteBoost(std::size_t town, int cubes, int round) {
    const PlacesTable::Station& station = _country.station;
    const double progress = station.Rounds > 1 ? (round - 1.0) / (station.Rounds - 1) : 0;
    const double saved = std::lerp(station.FirstSaving, station.LastSaving, progress);
    Write(town, cubes, "Duration", "-" + Engine::FloatText(static_cast<float>(Growth::Round(saved, 3))));
  }

  void Write(std::size_t town, int cubes, std::string_view effect, std::string_view value) {
    WriteRow(_writer, "pid", _station, "lid", std::to_string(_firstTownId + town), "l", cubes, "e", effect,
             "v", value);
  }

  Engine::JsonWriter& _writer;
  const Country& _country;
  const std::string _station;
  const std::size_t _firstTownId;
  std::vector<Given> _given;
  std::size_t _open = 0;
};

}  // namespace

void WriteGenerators(Engine::JsonWriter& writer, const Country& country, int countryNumber) {
  int payer = 0;
  for (const double price : country.station.Prices) {
    const double rate = Growth::ExchangeRate(++payer);
    for (int cube = 1; cube <= country.station.CubesForSale; cube++) {
      const int steps = cube - 1 - country.station.CheapCubes;
      const double step = steps < 0 ? CheapPriceStep : country.station.PriceStep;
      const double cost = cube == 1 ? FirstCubePrice : price * std::pow(step, steps);
      WriteRow(writer, "pid", std::to_string(countryNumber), "cid", std::to_string(payer), "l",
               std::to_string(cube), "c", Growth::Round(rate * cost, 3), "ct", country.station.CubeSeconds);
    }
  }
}

void WritePowerMilestones(Engine::JsonWriter& writer, const Country& country, int countryNumber,
                          int firstTownId) {
  const std::vector<PlacesTable::Steps>& steps = country.station.Milestones;
  if (steps.empty()) return;
  Handouts handouts(writer, country, countryNumber, firstTownId);
  auto step = steps.begin();
  for (int cubes = step->From; !handouts.IsDone(); cubes += std::max(1, step->Every)) {
    if (const auto next = step + 1; next != steps.end() && cubes >= next->From) {
      step = next;
      cubes = step->From;
    }
    if (!handouts.Open(cubes)) handouts.Give(cubes);
  }
}

}  // namespace Tools
