/*
 * Hands out the consent service: Replacement while one is set, otherwise one shared default that
 * requires no consent, permits ads and answers at once on the caller's thread without an error.
 */
#include "game/Ads/Consent/ConsentService.h"

namespace Tovra {
namespace {

class NothingToConsentTo final : public ConsentService {
 public:
  Status status() const override { return Status::NotRequired; }
  bool CanRequestAds() const override { return true; }
  void Update(Answer answer) override { answer({}); }
  void ShowFormIfRequired(Answer answer) override { answer({}); }
  void ShowPrivacyOptionsForm(Answer answer) override { answer({}); }
};

}  // namespace

ConsentService& ConsentService::Current() {
  static NothingToConsentTo usual;
  return Replacement ? *Replacement : usual;
}

}  // namespace Tovra
