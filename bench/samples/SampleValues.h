#pragma once

#include <random>

#include "engine/Records/FieldList.h"

namespace Bench {

// Made-up values for records, in the same sequence on every machine.
class SampleValues {
 public:
  // Every field differs from its default, every child is there, and every list and map has entries.
  template <class T>
  Engine::Ptr<T> Filled() {
    Engine::Ptr<T> record = Engine::MakePtr<T>();
    Fill(record.Get(), Engine::ValueTypeOf<T>);
    return record;
  }

  // Both ends included.
  int Between(int lowest, int highest);
  // Up to about 1e36, with all the digits of a double.
  double Amount();

 private:
  void Fill(void* value, const Engine::ValueType& type);
  void FillRecord(void* record, const Engine::FieldTable& table);
  void FillSimple(void* value, const Engine::ValueType& type);

  std::mt19937_64 _random;
};

}  // namespace Bench
