/*
 * Waits for the bundle of the current location and then, outside events, for the art of the next
 * country. Either wait ends with an answer, be it good or bad.
 */
#include "game/Boot/InstantMapAssetsPreloader.h"

#include "engine/Routines/Waits.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/State/GameState.h"

namespace Tovra {

Engine::Routine<> InstantMapAssetsPreloader::Load() {
  SetMessage(Language::Lookup("preloader-load-map", "Loading Map"));
  const auto skins = CountrySkinManager::Instance();
  // Empty means no answer yet, which a plain bool could not tell from a failure. It is shared, so
  // an answer that comes after this routine has ended still has somewhere to go.
  const auto downloaded = std::make_shared<std::optional<bool>>();
  skins->PreloadLocationBundle([downloaded](bool succeeded) { *downloaded = succeeded; });
  co_await Engine::Until([&downloaded] { return downloaded->has_value(); });

  if (**downloaded && !EventManager::IsEventId(gameState()->CurrentLocationId)) {
    const auto hasEnded = std::make_shared<bool>();
    skins->LoadForNextCountry(gameState()->CurrentCountryId(),
                              [hasEnded](const auto& report) { *hasEnded = report.Completed; });
    co_await Engine::Until([&hasEnded] { return *hasEnded; });
  }
  co_await Engine::Seconds(1);
  TriggerProgress(1);
  TriggerComplete();
}

}  // namespace Tovra
