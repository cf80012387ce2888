#pragma once

#include <functional>
#include <string>

namespace Tovra {

// Knows whether the law asks for a player's consent to ads, keeps what he has answered and has the forms for
// it. Its answers, empty without an error, may come on any thread.
class ConsentService {
 public:
  enum class Status { Unknown, NotRequired, Required, Obtained };
  using Answer = std::function<void(const std::string& error)>;

  virtual ~ConsentService() = default;

  // Players have one for which there is nothing to consent to: the game's own spots know nobody.
  static ConsentService& Current();

  virtual Status status() const = 0;
  virtual bool CanRequestAds() const = 0;
  virtual void Update(Answer answer) = 0;
  virtual void ShowFormIfRequired(Answer answer) = 0;
  virtual void ShowPrivacyOptionsForm(Answer answer) = 0;
  // Forgets what the player has answered, as on a new device.
  virtual void Reset() {}

  // Answers in its place while it is set.
  static inline ConsentService* Replacement = nullptr;
};

}  // namespace Tovra
