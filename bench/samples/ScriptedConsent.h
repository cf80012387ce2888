#pragma once

#include <string>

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
    if (PlayerAgrees) Now = Status::Obtained;
    answer({});
  }
  void ShowPrivacyOptionsForm(Answer answer) override {
    FormsShown++;
    Now = PlayerAgrees ? Status::Obtained : Status::Required;
    answer({});
  }

  Status Now;
  // Of every update while it is not empty.
  std::string Error;
  bool PlayerAgrees = true;
  int FormsShown = 0;
};

}  // namespace Bench
