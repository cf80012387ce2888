#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"

namespace Tools::Lab {

// What the game has told an outside service.
struct ReportLine {
  void Fields(Engine::FieldList& f);

  // Empty and 0 where it tells nothing of that.
  std::string Text(std::string_view key) const;
  double Number(std::string_view key) const;

  std::int64_t Time = 0;
  std::string Service;
  std::string Name;
  Engine::OrderedMap<std::string, Engine::JsonValue> Parameters;
};

// Of the game in that folder, the oldest first. What is damaged is left out.
std::vector<ReportLine> ReadReports(const std::filesystem::path& folder);

}  // namespace Tools::Lab
