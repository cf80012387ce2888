/*
 * Puts a yes/no question to the player before a seed leaves its table, and runs the fetch when he
 * agrees. Ask looks for an offer, words it with Question and hands the generic confirm screen a
 * callback. Question and PlaceOf both turn on IsHere, which tells a table of the current location
 * from one elsewhere, so the text names either the table or the town.
 */
#include "game/UI/Popup/Strains/SeedQuestion.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

bool IsHere(const SeedFetching::Offer& offer) {
  return offer.Table->LocationId == PlayedGame::State()->CurrentLocationId;
}

std::string Question(const SeedFetching::Offer& offer) {
  const std::string strain = offer.Table->strainState()->strainSetting()->Name;
  const std::string substitute = offer.Substitute->strainSetting()->Name;
  if (IsHere(offer)) {
    return Strings::Format(
        Lookup("fetch-seed-here-text", "{0} grows on table #{1}.\n{2} will take its place there."),
        {strain, std::to_string(offer.Table->Index), substitute});
  }
  return Strings::Format(Lookup("fetch-seed-text", "{0} grows in {1}.\n{2} will take its place there."),
                         {strain, SeedQuestion::PlaceOf(offer), substitute});
}

}  // namespace

std::string SeedQuestion::PlaceOf(const SeedFetching::Offer& offer) {
  if (!IsHere(offer)) return std::string(GameSettingsManager::FindLocation(offer.Table->LocationId)->Name);
  return Strings::Format(Lookup("table-number", "Table #{0}"), {std::to_string(offer.Table->Index)});
}

void SeedQuestion::Ask(const std::function<SeedFetching::Offer()>& findOffer,
                       std::function<void()> onFetched) {
  const SeedFetching::Offer offer = findOffer();
  if (!offer) return;
  // The callback outlives this call, so it owns copies of findOffer and onFetched; captured by
  // reference, they would dangle by the time the player answers.
  const auto fetch = [findOffer, onFetched = std::move(onFetched)](std::string_view) {
    const SeedFetching::Offer accepted = findOffer();
    // The offer may have lapsed while the question stood open. Nothing is fetched then, and
    // onFetched stays uncalled.
    if (!accepted) return;
    SeedFetching::Accept(accepted);
    if (onFetched) onFetched();
  };
  Screens::Show("PopupGenericConfirm", {.Key = offer.Table->strainState()->Key,
                                        .Title = Lookup("fetch-seed-title", "Fetch a seed?"),
                                        .Text = Question(offer),
                                        .OnChosen = fetch});
}

}  // namespace Tovra
