#pragma once

#include <string>
#include <string_view>

#include "engine/Records/FieldList.h"
#include "engine/Records/OrderedMap.h"

namespace Tools::Playtest {

// A row for a spreadsheet, by the names of its columns. Of two columns alike, the later replaces the earlier.
using Columns = Engine::OrderedMap<std::string, std::string>;

// Adds each field of the record, in their order.
void AddFields(Columns& columns, const Engine::FieldTable& table, const void* record,
               std::string_view prefix);

template <class Record>
void AddFields(Columns& columns, const Record& record, std::string_view prefix = {}) {
  AddFields(columns, Engine::TableOf<Record>(), &record, prefix);
}

}  // namespace Tools::Playtest
