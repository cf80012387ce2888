/*
 * Compares the engine's JSON reading and writing with a rival on the same generated document. Item
 * and Row describe themselves through Fields, one list of keys that serves both directions. The
 * random generator has a fixed seed, so every run handles the same data.
 */
#include <array>
#include <cmath>
#include <random>

#include "bench/figures/Figure.h"
#include "bench/rivals/JsonRival.h"
#include "engine/Records/Json.h"

namespace Bench {
namespace {

struct Item {
  int Index = 0;
  std::string Strain;
  double Amount = 0;

  void Fields(Engine::FieldList& f) {
    f("i", Index);
    f("s", Strain);
    f("a", Amount);
  }
};

struct Row {
  std::string Id;
  int Level = 0;
  double Cost = 0;
  std::vector<Item> Items;

  void Fields(Engine::FieldList& f) {
    f("id", Id);
    f("lvl", Level);
    f("c", Cost);
    f("t", Items);
  }
};

using Document = std::vector<Row>;

// About 3 MB as text.
Document MakeDocument() {
  constexpr int RowCount = 13'312;
  constexpr std::array Strains = {"kush", "haze", "diesel", "purple", "amnesia-gold"};
  std::mt19937 random(3);
  const auto below = [&](unsigned limit) { return static_cast<int>(random() % limit); };
  Document document;
  for (int id = 0; id < RowCount; ++id) {
    // The exponent is drawn evenly, so costs range from 1 to 1e30 and small and huge numbers are
    // equally common.
    Row row{std::to_string(id), below(500), std::pow(10, std::uniform_real_distribution(0.0, 30.0)(random))};
    // Gives 2 to 9 items a row, about 73,000 in the whole document.
    for (int index = 0, count = 2 + below(8); index < count; ++index) {
      row.Items.push_back({index, Strains[below(Strains.size())], below(400) / 100.0});
    }
    document.push_back(std::move(row));
  }
  return document;
}

double MeasureReading() {
  const std::string text = Engine::Json::Write(MakeDocument());
  return MedianRatio([&] { Engine::Json::Parse<Document>(text); }, [&] { ReadAndDropJson(text); });
}

double MeasureWriting() {
  const Document document = MakeDocument();
  std::string buffer = Engine::Json::Write(document);
  // The rival's writer is made from the finished text before timing starts, so its preparation is
  // not counted.
  return MedianRatio([&] { Engine::Json::Write(document, buffer); }, ReadyJsonWriter(buffer));
}

const FigureRegistration Reading({"engine", "records-read", 2, MeasureReading});
const FigureRegistration Writing({"engine", "records-write", 1.25, MeasureWriting});

}  // namespace
}  // namespace Bench
