#pragma once

#include <string>
#include <string_view>

namespace Tovra {

// What the player has chosen for this device. It lasts whichever game he plays there, and wherever.
struct DeviceChoices {
  static constexpr std::string_view LanguageKey = "SLang";
  static constexpr std::string_view QualityKey = "QualityOverride";
  static constexpr std::string_view RefusalKey = "TellsNobody";
  static constexpr int NoQuality = -1;

  static DeviceChoices Read();
  // Into preferences that have been emptied, or are those of another place.
  void Write() const;

  std::string Language;
  int Quality = NoQuality;
  int Refusal = 0;
};

}  // namespace Tovra
