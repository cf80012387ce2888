#pragma once

#include <functional>
#include <string>

namespace Tovra {

// A platform's own sheet for reviews, which opens over the game. Its answers, empty without an error, may
// come on any thread. What the player does there is not told.
class ReviewService {
 public:
  using Answer = std::function<void(const std::string& error)>;

  virtual ~ReviewService() = default;

  // Null where the platform has none, as is the case here.
  static ReviewService* Current() { return Replacement; }

  // Before each launch.
  virtual void RequestReviewFlow(Answer answer) = 0;
  virtual void LaunchReviewFlow(Answer answer) = 0;

  static inline ReviewService* Replacement = nullptr;
};

}  // namespace Tovra
