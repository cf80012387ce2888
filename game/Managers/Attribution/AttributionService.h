#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/Core/AnalyticsParameters.h"
#include "game/State/Ads/AttributionInfoState.h"

namespace Tovra {

// Credits installs, and what players do after them, to the advertisements that brought them.
class AttributionService {
 public:
  // On any thread, and again whenever the service has learnt more.
  using Listener = std::function<void(const AttributionInfoState&)>;

  virtual ~AttributionService() = default;

  // Players have one that writes down what it is told, and knows of no advertisement.
  static AttributionService& Current();

  // What was tracked before counts all the same.
  virtual void Start(const std::string& appToken, const std::string& playerId, Listener listener) = 0;
  // By which the device is known to those who advertise, and to the service. Both may come on any thread.
  using Id = std::function<void(const std::string&)>;
  virtual void GetGoogleAdId(Id /*answer*/) {}
  virtual void GetAdid(Id /*answer*/) {}
  // The token is the service's own name for the event, and empty where the game has no account with it.
  virtual void Track(std::string_view name, std::string_view token,
                     std::initializer_list<AnalyticsParameter> parameters) = 0;

  // Answers in its place while it is set and the player consents.
  static inline AttributionService* Replacement = nullptr;
};

}  // namespace Tovra
