#pragma once

#include <optional>
#include <string>

#include "engine/Forward.h"

namespace Tovra {

// The advertisement that led to the install.
struct AttributionInfoState {
  void Fields(Engine::FieldList& f);

  std::string Network;
  std::string Adgroup;
  std::string Campaign;
  std::string Creative;
  std::string ClickLabel;
  std::string TrackerName;
  std::string TrackerToken;
  std::string CostType;
  std::optional<double> CostAmount;
  std::string CostCurrency;
};

}  // namespace Tovra
