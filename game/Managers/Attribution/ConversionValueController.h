#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

struct AdValue;

// Reports how valuable a fresh installation has become, as a number that the server of the local config's
// "conversionValueUrl" makes of the first purchases and videos. Without an address it is off.
class ConversionValueController final : public BaseGameManager<ConversionValueController> {
 public:
  static void OnRewardedAdReceivedRewardEvent(const AdValue& value);

  void Started() override;

 private:
  // The newest question takes the place of the last.
  void CheckForUpdateFromEvent(std::string_view event);
  Engine::Routine<> ProcessConversionValueData(std::string data);

  std::optional<Engine::Lifetime> _question;
};

}  // namespace Tovra
