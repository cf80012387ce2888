#pragma once

#include <functional>
#include <string>

namespace Tovra {

// Some regions let a network serve ads only with the player's consent. Where no service is registered for
// this, nobody has to be asked.
class AdConsent {
 public:
  virtual ~AdConsent() = default;

  virtual bool CanRequestAds() const = 0;
  // Asks the player where that is necessary. The answer, empty without an error, may come on any thread.
  virtual void GatherConsent(std::function<void(const std::string& error)> onComplete) = 0;
};

}  // namespace Tovra
