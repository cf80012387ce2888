#pragma once

#include <string>
#include <utility>

#include "game/Ads/Consent/ConsentService.h"

namespace Bench {

// A service for consent that answers what it is told, and takes the place of the players' one for as long as
// it lives.
class ScriptedConsent final : public Tovra::ConsentService {
 public:
  explicit ScriptedConsent(Status now) : Now(now) { Replacement = this; }
  ~ScriptedConsent() override { Replacement = nullptr; }

  Status status() const override { return Now; }
  bool CanRequestAds() const override { return Now == Status::NotRequired || Now == Status::Obtained; }
  void Update(Answer answer) override { answer(Error); }
  void ShowFormIfRequired(Answer answer) override {
    FormsShown++;
    _waiting = std::move(answer);
    if (!PlayerThinks) Decide();
  }
  void ShowPrivacyOptionsForm(Answer answer) override {
    FormsShown++;
    Now = PlayerAgrees ? Status::Obtained : Status::Required;
    answer({});
  }

  // The player has read the form that he was shown at the start.
  void Decide() {
    if (PlayerAgrees) Now = Status::Obtained;
    _waiting({});
  }

  Status Now;
  // Of every update while it is not empty.
  std::string Error;
  bool PlayerAgrees = true;
  bool PlayerThinks = false;
  int FormsShown = 0;

 private:
  Answer _waiting;
};

}  // namespace Bench
