/*
 * Collects keyed values in order of first entry and copies their texts into forward lists, whose
 * nodes stay put as more are added, so views handed out earlier remain good.
 */
#include "game/Core/AnalyticsParameters.h"

#include <algorithm>

namespace Tovra {

bool AnalyticsParameters::Contains(std::string_view key) const {
  return std::ranges::find(_parameters, key, &AnalyticsParameter::Key) != _parameters.end();
}

void AnalyticsParameters::Set(std::string_view key, const AnalyticsValue& value) {
  AnalyticsValue kept = value;
  if (const auto* text = std::get_if<std::string_view>(&value)) kept = Kept(*text);
  if (const auto* list = std::get_if<std::span<const std::string>>(&value)) {
    kept = std::span<const std::string>(_lists.emplace_front(list->begin(), list->end()));
  }
  const auto place = std::ranges::find(_parameters, key, &AnalyticsParameter::Key);
  if (place != _parameters.end()) {
    place->Value = kept;
  } else {
    _parameters.push_back({Kept(key), kept});
  }
}

void AnalyticsParameters::Add(std::span<const AnalyticsParameter> parameters) {
  // Of two entries with the same key in one span the first wins, as each is entered before the
  // next is looked up.
  for (const auto& [key, value] : parameters) {
    if (!Contains(key)) Set(key, value);
  }
}

}  // namespace Tovra
