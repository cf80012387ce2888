/*
 * Reads a list of goods such as "Gems=500,Crate2=1" into parts and writes them as JSON rows, for a
 * gift or for a coupon. The constructor checks each name and count against one table, so the two
 * writers need not check them again. Each part points into that table, which lasts as long as the
 * program.
 */
#include "server/Operator/Goods.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Core/ParseNumber.h"
#include "engine/Core/Words.h"
#include "engine/Records/Json.h"

namespace Server::Operator {

// Outside the unnamed namespace, because the header declares it and Goods::Part points to it.
struct GoodsKind {
  std::string_view Name;
  int Most = 0;
  // Empty where a coupon cannot hold it.
  std::string_view NameInCoupon;
};

namespace {

constexpr GoodsKind Kinds[] = {
    {"Gems", 100'000, "Gems"}, {"Tokins", 1'000'000, "Buds"}, {"SkillPoints", 1'000, "SkillPoints"},
    {"Crate1", 100, ""},       {"Crate2", 100, ""},           {"Crate3", 100, ""},
    {"Crate4", 100, ""},       {"Crate5", 100, ""},           {"Crate6", 100, ""},
    {"Manager1", 100, ""},     {"Manager2", 100, ""},
};

using Rows = std::vector<Engine::OrderedMap<std::string, std::string>>;

}  // namespace

Goods::Goods(std::string_view text) {
  while (true) {
    const std::string_view word = Engine::TakeWord(text, ",");
    if (word.empty()) break;
    // Without a '=' the whole word is the name. "Gems=500" gives sign 4 and the count "500";
    // "Gems" also gives 4, its own size, and the min below then yields an empty count, which is
    // refused, where substr(5) would throw out_of_range.
    const std::size_t sign = std::min(word.find('='), word.size());
    const std::string name(word.substr(0, sign));
    const auto* kind = std::ranges::find(Kinds, name, &GoodsKind::Name);
    if (kind == std::end(Kinds)) {
      std::string known;
      for (const GoodsKind& each : Kinds) known += ' ' + std::string(each.Name);
      throw std::invalid_argument("there is no " + name + " to give; there are" + known);
    }
    const auto count = Engine::ParseNumber<int>(word.substr(std::min(sign + 1, word.size())));
    if (!count || *count < 1 || *count > kind->Most)
      throw std::invalid_argument(name + " needs a whole number from 1 to " + std::to_string(kind->Most));
    _parts.push_back({kind, *count});
  }
  constexpr std::size_t MostParts = 20;
  if (_parts.empty() || _parts.size() > MostParts)
    throw std::invalid_argument("--give needs goods such as Gems=500,Crate2=1");
}

std::string Goods::ForGift() const {
  Rows rows;
  for (const auto& [kind, count] : _parts)
    rows.push_back({{"reward", std::string(kind->Name)}, {"qty", std::to_string(count)}});
  return Engine::Json::Write(rows);
}

std::string Goods::ForCoupon() const {
  Rows rows;
  for (const auto& [kind, count] : _parts) {
    // Only here does a kind without a coupon name matter: "Crate2=1" passes the constructor and
    // ForGift, but throws here.
    if (kind->NameInCoupon.empty())
      throw std::invalid_argument("a coupon cannot hold " + std::string(kind->Name));
    rows.push_back({{"t", std::string(kind->NameInCoupon)}, {"v", std::to_string(count)}});
  }
  return Engine::Json::Write(rows);
}

}  // namespace Server::Operator
