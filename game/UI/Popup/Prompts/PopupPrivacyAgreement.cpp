/*
 * Decides once, at the start, whether the player must be asked for consent to the privacy policy.
 * Decide waits for the player's region, then either shows the popup or stores the consent without
 * asking. Both ways end in StoreConsent, which writes the time and the policy version that
 * ShouldShow compares later.
 */
#include "game/UI/Popup/Prompts/PopupPrivacyAgreement.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPrivacyAgreement> RegisteredPopupPrivacyAgreement;

constexpr double PatienceSeconds = 15;

}  // namespace

bool PopupPrivacyAgreement::ShouldShow() const {
  // A setting below 1 turns the whole question off, so that no consent is stored either.
  if (defaultSettings().RequirePrivacyAgreement < 1 || IsVisible()) return false;
  // The test is for a different version, not a newer one: with 3 stored and 2 in the settings, the
  // player is asked again.
  return !gameState()->Account->HasAgreedToPrivacyPolicy() ||
         gameState()->Account->PrivacyAgreementConsentVersion != defaultSettings().PrivacyPolicyVersion;
}

void PopupPrivacyAgreement::OkPressed() {
  StoreConsent();
  Hide();
}

void PopupPrivacyAgreement::ViewPrivacyPolicy() { ViewUrl(defaultSettings().PrivacyPolicyUrl); }

void PopupPrivacyAgreement::ViewToS() { ViewUrl(defaultSettings().TermsOfServiceUrl); }

void PopupPrivacyAgreement::ViewUrl(std::string_view link) {
  Engine::Platform::Current().device().OpenWebAddress(link);
}

void PopupPrivacyAgreement::OnBeforeShow() {
  // A page without an address gets no button, so a tap cannot open an empty one.
  _policyButton->SetActive(!defaultSettings().PrivacyPolicyUrl.empty());
  _termsButton->SetActive(!defaultSettings().TermsOfServiceUrl.empty());
}

void PopupPrivacyAgreement::Started() { StartRoutine(Decide()); }

void PopupPrivacyAgreement::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("PolicyButton", _policyButton);
  f("TermsButton", _termsButton);
  f("OkPressed", &PopupPrivacyAgreement::OkPressed);
  f("ViewPrivacyPolicy", &PopupPrivacyAgreement::ViewPrivacyPolicy);
  f("ViewToS", &PopupPrivacyAgreement::ViewToS);
  f("ViewUrl", &PopupPrivacyAgreement::ViewUrl);
}

Engine::Routine<> PopupPrivacyAgreement::Decide() {
  // The region may never become known, so the wait ends after 15 seconds of game time at the
  // latest.
  const double deadline = Engine::Clock::Current().GameTime() + PatienceSeconds;
  co_await Engine::Until([deadline] {
    return GoogleMobileAdsConsentController::IsInGDPRRegion().has_value() ||
           Engine::Clock::Current().GameTime() >= deadline;
  });
  // Asked only after the wait, so it goes by the account and settings as they are by then.
  if (!ShouldShow()) co_return;
  // Nobody agrees unseen only because their region could not be told.
  GoogleMobileAdsConsentController::IsInGDPRRegion().value_or(true) ? Show() : StoreConsent();
}

void PopupPrivacyAgreement::StoreConsent() {
  gameState()->Account->PrivacyAgreementConsentTs = TimeManager::Time();
  // The version in force now is stored, and ShouldShow asks anew as soon as the settings name
  // another.
  gameState()->Account->PrivacyAgreementConsentVersion = defaultSettings().PrivacyPolicyVersion;
}

}  // namespace Tovra
