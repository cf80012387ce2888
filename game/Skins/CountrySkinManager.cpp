/*
 * Keeps one country's skin in a slot and starts the routines that load it, hand it over or
 * download skins ahead. A request for the current skin first lets a running load finish, and
 * starts its own only when that leaves no skin. Callers are answered through callbacks.
 */
#include "game/Skins/CountrySkinManager.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/PlayerStanding.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CountrySkinManager> RegisteredCountrySkinManager;

bool IsCountrySkin(Engine::SceneObject& object) {
  return static_cast<bool>(Engine::FindOn<CountrySkin>(object));
}

// Takes the callback by value, because the routine lives on after the call that started it. The
// callback is called after failure too, and must not be empty.
Engine::Routine<> Preload(std::function<void(bool)> done) {
  auto download =
      AssetCatalogue::Current().DownloadDependencies(std::string(CountrySkinManager::COUNTRY_SKIN_LABEL));
  const bool succeeded = co_await download;
  if (!succeeded) Quelmar::Dev::LogError("Result was null when pre-downloading Country bundles");
  done(succeeded);
}

}  // namespace

// The slot gets the label to search under and the test that tells a country's skin from other
// objects.
CountrySkinManager::CountrySkinManager() : _slot(COUNTRY_SKIN_LABEL, IsCountrySkin) {}

Engine::Ref<CountrySkin> CountrySkinManager::CurrentCountrySkin() const {
  const auto skin = _slot.Skin();
  return skin ? Engine::FindOn<CountrySkin>(*skin) : Engine::Ref<CountrySkin>();
}

void CountrySkinManager::LoadForNextCountry(std::string_view countryId,
                                            AddressableLoadProgressReport::Callback report) {
  // The skin asked for is already there, so nothing is loaded and the report says complete at
  // once.
  if (const auto skin = CurrentCountrySkin(); skin && skin->CountryId == countryId) {
    _slot.Keep();
    if (report) report({.Completed = true, .Progress = 1});
    return;
  }
  // The country "xy" is asked for under the key "country_xy".
  StartRoutine(_slot.Load({std::string(KeyPrefix).append(countryId)}, Object(), std::move(report)));
}

void CountrySkinManager::GetCurrentCountrySkinAsync(SkinCallback receive) {
  StartRoutine(HandOver(std::move(receive)));
}

void CountrySkinManager::PreloadLocationBundle(std::function<void(bool)> done) {
  StartRoutine(Preload(std::move(done)));
}

Engine::Routine<> CountrySkinManager::HandOver(SkinCallback receive) {
  // A load that ended without a skin counts as settled too, or the waits below would not end after
  // a failure.
  const auto isSettled = [this] { return CurrentCountrySkin() || !_slot.IsLoading(); };
  // A load of its own would take the place of a travel's.
  co_await Engine::Until(isSettled);
  // The first wait may have brought a skin, perhaps that of the country being travelled to; then
  // it is handed over as it is.
  if (!CurrentCountrySkin()) LoadForNextCountry(PlayerStanding::Current().CurrentCountryId(), {});
  // Passes straight through when there is a skin; otherwise it waits for the load just started.
  co_await Engine::Until(isSettled);
  receive(CurrentCountrySkin());
}

}  // namespace Tovra
