/*
 * Tries to unlock a town and turns a failure into the next step: the battery screen, gathering
 * cash, a message or an offer. Buy starts over once the cash is there, so success is reported from
 * one place, through `opened`.
 */
#include "game/UI/Popup/Places/TownPurchase.h"

#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"

namespace Tovra::TownPurchase {

void Buy(const Engine::Mortal& showing, const std::string& locationId, std::function<void()> opened) {
  using enum EUnlockGrowLocationResult;
  GrowLocationManager& locations = *GrowLocationManager::Instance();
  const auto result = locations.UnlockGrowLocation(locationId);
  if (result == SUCCESS) return opened();
  if (result == ERROR) return;

  GameState& game = *BaseNonComponent::gameState();
  const auto town = locations.FindLocationGameSettings(locationId);
  const auto country = game.FindOrCreateCountryState(town->CountryId);
  if (result == BLOCKED_BY_POWER_STATION) {
    Screens::Show("PopupNotEnoughBatteries", {.Key = town->CountryId, .Source = locationId});
  } else if (CashAtHand::In(*country) >= town->UnlockCost()) {
    // The unlock has failed although the cash at hand covers the cost, so that cash is gathered
    // first and the purchase tried again.
    CashAtHand::Gather(*country, town->UnlockCost());
    Buy(showing, locationId, std::move(opened));
  } else if (town->CountryId != game.CurrentCountryId()) {
    Say("not-enough-cash", "Not enough {0} cash", {town->countrySetting()->NameWithArticle()});
  } else {
    // Copies the id and `opened` for a retry that may come after this call has returned; `showing`
    // is captured by reference and must still exist then.
    Shortfall::OfferForPlace(
        showing, town->UnlockCost(), [&showing, locationId, opened] { Buy(showing, locationId, opened); },
        country);
  }
}

}  // namespace Tovra::TownPurchase
