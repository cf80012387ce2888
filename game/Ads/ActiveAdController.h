#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Forward.h"

namespace Tovra {

struct AdValue;
struct RewardedAd;

// A video that is being shown, and what it was worth once the network has paid.
struct ActiveAd {
  void Fields(Engine::FieldList& f);

  std::string source;
  std::string impression_id;
  std::string admob_ad_network;
  std::string admob_ad_unit;
  double admob_revenue = 0;
  std::string admob_creative;
};

// Remembers the video that is being shown outside the saved game, so that the next start can report one that
// ended with the game.
namespace ActiveAdController {

std::optional<ActiveAd> GetActiveAd();
// Keeps the one that stands, which is then the first that was not answered.
void SetActiveAd(std::string_view source, std::string_view impressionId);
void ClearActiveAd();
void OnAdRevenuePaidEvent(const RewardedAd& ad, const AdValue& value);
// Needs the saved game.
void SendActiveAdAnalyticsEvent();

}  // namespace ActiveAdController
}  // namespace Tovra
