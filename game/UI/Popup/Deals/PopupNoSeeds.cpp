/*
 * Sends a player without seeds to the crates in the store or to the strains. Either button hides
 * this popup first, then opens the other screen with "no_seeds" as the source.
 */
#include "game/UI/Popup/Deals/PopupNoSeeds.h"

#include "engine/Scene/Registration.h"
#include "game/UI/Popup/StoreHere.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupNoSeeds> RegisteredPopupNoSeeds;

}  // namespace

void PopupNoSeeds::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("CratesClicked", &PopupNoSeeds::CratesClicked);
  f("StrainsClicked", &PopupNoSeeds::StrainsClicked);
}

void PopupNoSeeds::CratesClicked() {
  Hide();
  Screens::Show(StoreHere(), {.Key = "Crates", .Source = "no_seeds"});
}

void PopupNoSeeds::StrainsClicked() {
  Hide();
  Screens::Show("PopupStrains", {.Source = "no_seeds"});
}

}  // namespace Tovra
