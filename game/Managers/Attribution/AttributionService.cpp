/*
 * Chooses who hears about attribution. The built-in service writes starts and events to the
 * service log, and a replacement takes over while it is set and reports are consented to.
 */
#include "game/Managers/Attribution/AttributionService.h"

#include "game/Ads/Consent/Consent.h"
#include "game/Core/ServiceLog.h"

namespace Tovra {
namespace {

class WrittenAttribution final : public AttributionService {
 public:
  // Drops the listener, so no attribution info arrives from here.
  void Start(const std::string&, const std::string& playerId, Listener) override {
    ServiceLog::Write(OutsideService::Attribution, "start", {{"qm_player_id", playerId}});
  }
  void Track(std::string_view name, std::string_view token,
             std::initializer_list<AnalyticsParameter> parameters) override {
    AnalyticsParameters all;
    all.Set("token", token);
    all.Add(parameters);
    ServiceLog::Write(OutsideService::Attribution, name, all.All());
  }
};

}  // namespace

AttributionService& AttributionService::Current() {
  // Decided on each call, so keeping the reference would miss a later change of consent.
  static WrittenAttribution usual;
  // What the usual one writes down asks by itself.
  return Replacement && Consent::ToReports() == true ? *Replacement : usual;
}

}  // namespace Tovra
