/*
 * Decides whether the game may tell outsiders of the player, from the consent service's status and
 * a refusal kept in the device preferences. ToReports joins the two, and AddressOf and WhileGiven
 * ask it anew instead of keeping an answer. Choose stores the refusal, flushes it and then raises
 * OnChanged, so listeners that ask again read the new choice.
 */
#include "game/Ads/Consent/Consent.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/Routines/Routines.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/Consent/ConsentService.h"
#include "game/Core/DeviceChoices.h"
#include "game/LocalConfig.h"

namespace Tovra::Consent {
namespace {

using enum ConsentService::Status;

// In the order of Recipient.
constexpr std::array<std::string_view, 6> ConfigKeys{"reportsUrl",      "megaRewardsUrl",
                                                     "segmentationUrl", "conversionValueUrl",
                                                     "offerwallKey",    "attributionToken"};

// Without a local config the value is empty, which IsNamed and IsChoice take as nobody named.
std::string Configured(std::string_view key) {
  return LocalConfig::Instance() ? LocalConfig::Instance()->GetString(key, "") : "";
}

std::string Configured(Recipient recipient) {
  return Configured(ConfigKeys.at(static_cast<std::size_t>(recipient)));
}

}  // namespace

std::optional<bool> ToReports() {
  const ConsentService::Status region = ConsentService::Current().status();
  if (region == Unknown || !Engine::Preferences::Exists()) return std::nullopt;
  // Required outweighs the stored choice: it gives false even with a refusal of 0. With
  // NotRequired or Obtained the stored choice alone decides.
  return region != Required && HasChosenToTell();
}

std::string AddressOf(Recipient recipient) { return ToReports() == true ? Configured(recipient) : ""; }

bool IsNamed(Recipient recipient) { return !Configured(recipient).empty(); }

Engine::Routine<> WhileGiven(Engine::Routine<> telling) {
  if (ToReports() != true) co_return;
  // The telling is bound to this local lifetime. When the wait below ends because consent is gone,
  // leaving the function destroys the lifetime and so ends the telling too.
  const Engine::Lifetime lifetime;
  const Engine::RoutineHandle running = Engine::Routines::Start(lifetime, std::move(telling));
  co_await Engine::Until([&running] { return !running.IsRunning() || ToReports() != true; });
}

bool IsChoice() {
  return std::ranges::any_of(ConfigKeys, [](std::string_view key) { return !Configured(key).empty(); });
}

bool HasChosenToTell() { return Engine::Preferences::Current().GetInt(DeviceChoices::RefusalKey) == 0; }

void Choose(bool mayTell) {
  Engine::Preferences& preferences = Engine::Preferences::Current();
  preferences.SetInt(DeviceChoices::RefusalKey, mayTell ? 0 : 1);
  preferences.Flush();
  OnChanged.Raise();
}

}  // namespace Tovra::Consent
