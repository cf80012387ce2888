#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/State/Ads/ConversionValueStateData.h"

namespace Tovra {

struct ConversionValueInputData;

// How valuable a fresh installation has become for those who advertise, as a number that the server of the
// local config's "conversionValueUrl" makes of the player's first days.
class ConversionValueController final : public BaseGameManager<ConversionValueController> {
 public:
  // Null without a saved game.
  static Engine::Ptr<ConversionValueStateData> GetLocalConversionVaueData();

  // Asks for the value and keeps it if it has risen.
  static Engine::Routine<> ProcessConversionValueData(const ConversionValueInputData& player);
};

}  // namespace Tovra
