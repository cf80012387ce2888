/*
 * Fills records of any type by walking their field tables. Fill sends a record to FillRecord,
 * which calls Fill again for each field, gives a collection its entries, and leaves the rest to
 * FillSimple. All values are drawn from one generator, so a field added to a record changes the
 * values drawn after it.
 */
#include "bench/samples/SampleValues.h"

#include <cmath>
#include <cstdint>
#include <set>
#include <string>

namespace Bench {
namespace {

using Engine::ValueTypeOf;

constexpr int EntriesInACollection = 2;
constexpr std::int64_t FirstTimestamp = 1'790'000'000;

}  // namespace

int SampleValues::Between(int lowest, int highest) {
  // An empty or single range draws nothing from the generator. Otherwise 2 to 900 takes the
  // remainder by 899, which is 0 to 898, and adds 2.
  if (highest <= lowest) return lowest;
  return lowest + static_cast<int>(_random() % static_cast<unsigned>(highest - lowest + 1));
}

double SampleValues::Amount() {
  // The upper 52 bits make a fraction from 0 to just below 1. With the 1 added and an exponent of
  // 1 to 120, amounts go from 2 to just below 2^121.
  const double share = std::ldexp(static_cast<double>(_random() >> 12), -52);
  return std::ldexp(1 + share, Between(1, 120));
}

void SampleValues::Fill(void* value, const Engine::ValueType& type) {
  if (const Engine::FieldTable* table = type.Table()) {
    FillRecord(type.OpenRecord(value), *table);
  } else if (const Engine::ValueType* elementType = type.ElementType()) {
    for (int key = 1; key <= EntriesInACollection; ++key) {
      Fill(type.AddElement(value, std::to_string(key)), *elementType);
    }
  } else {
    FillSimple(value, type);
  }
}

void SampleValues::FillRecord(void* record, const Engine::FieldTable& table) {
  // A flag with two keys would be turned back to its default.
  std::set<const void*> filled;
  for (const Engine::Field& field : table.Fields()) {
    if (void* value = field.In(record); filled.insert(value).second) Fill(value, *field.Type);
  }
}

void SampleValues::FillSimple(void* value, const Engine::ValueType& type) {
  // Types are told apart by the address of their description. A flag is turned over, which differs
  // from any default.
  if (&type == &ValueTypeOf<bool>) {
    *static_cast<bool*>(value) = !*static_cast<bool*>(value);
  } else if (&type == &ValueTypeOf<int>) {
    *static_cast<int*>(value) = Between(2, 900);
  } else if (&type == &ValueTypeOf<std::int64_t>) {
    *static_cast<std::int64_t*>(value) = FirstTimestamp + Between(0, 9'000'000);
  } else if (&type == &ValueTypeOf<float>) {
    *static_cast<float*>(value) = static_cast<float>(Between(101, 400)) / 100;
  } else if (&type == &ValueTypeOf<double>) {
    *static_cast<double*>(value) = Amount();
  } else if (&type == &ValueTypeOf<std::string>) {
    *static_cast<std::string*>(value) = "text" + std::to_string(Between(1, 9999));
  } else {
    // Enumerations and optional numbers take it; a type with a form of its own is left to the caller.
    type.ReadNumber(value, "1");
  }
}

}  // namespace Bench
