#pragma once

#include <string>
#include <string_view>
#include <vector>

// Puts a value at a path such as "strains[0].d". Without a value it takes away what is there.
struct JsonEdit {
  std::string Path;
  std::string Value;
};

// Throws when a value is no JSON, or there is nothing to take away.
std::string Edited(std::string_view json, const std::vector<JsonEdit>& edits);
// The built-in configuration. Paths count from the record under "Settings".
std::string EditedConfig(std::vector<JsonEdit> edits);
