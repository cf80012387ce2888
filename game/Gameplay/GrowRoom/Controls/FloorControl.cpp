/*
 * Gives floor controls their shared redraw: events only mark a change, and Step turns the marks
 * into one Refresh.
 */
#include "game/Gameplay/GrowRoom/Controls/FloorControl.h"

#include "engine/Drawing/ViewCulling.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Input/TouchController.h"
#include "game/Setting/Language.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

std::string FloorControl::PriceText(double price) {
  // Prices from 0 to 0.001 read as free, so 0.0005 does and 0.002 does not; a negative one is
  // written as a number.
  return price >= 0 && price <= 0.001 ? Language::Lookup("free", "FREE")
                                      : NumberFormat::LetterSuffix(price, 1);
}

void FloorControl::SayUnavailable() { Say("floor-unavailable", "Not available yet"); }

void FloorControl::Started() {
  _culling = Engine::FindAbove<Engine::ViewCulling>(Object());
  const auto startOver = [this] {
    // Without this, a text whose value is unchanged would keep its old wording or language.
    ForgetTexts();
    Invalidate();
  };
  GameEvents::OnGameConfigReloaded.Subscribe(*this, startOver);
  GameEvents::OnLanguageChanged.Subscribe(*this, startOver);
  RefreshOn({GameEvents::OnCashChanged});
  // Uses up the mark left by Enabled, as the Refresh below draws anyway.
  _changes.HasChanged();
  Refresh();
}

void FloorControl::Step() {
  // Below a screen's dimming nobody sees a price that is a few frames old.
  if (!IsInView() || _pace.Take(!Screens::IsAnyVisible()) == 0) return;
  // Asked only past the check above, so a change made out of view stays pending until the control
  // is seen.
  if (_changes.HasChanged()) Refresh();
}

bool FloorControl::IsInView() const { return !_culling || _culling->IsInView(); }

bool FloorControl::IsClickMeant() const { return IsRunning() && !TouchController::DidScrollLastTouch; }

}  // namespace Tovra
