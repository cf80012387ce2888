#include "game/UI/Popup/Strains/SeedQuestion.h"

#include "game/Managers/Strains/SeedFetching.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {

void SeedQuestion::Ask(const Engine::Ptr<StrainState>& strain, std::function<void()> onFetched) {
  const SeedFetching::Offer offer = SeedFetching::OfferOf(*strain);
  if (!offer) return;
  // What grows where may be another matter by the time of the answer.
  const auto fetch = [strain, onFetched = std::move(onFetched)](std::string_view) {
    const SeedFetching::Offer accepted = SeedFetching::OfferOf(*strain);
    if (!accepted) return;
    SeedFetching::Accept(accepted);
    if (onFetched) onFetched();
  };
  Screens::Show(
      "PopupGenericConfirm",
      {.Title = Language::Lookup("fetch-seed-title", "Fetch a seed?"),
       .Text = Strings::Format(
           Language::Lookup("fetch-seed-text", "{0} grows in {1}.\n{2} will take its place there."),
           {strain->strainSetting()->Name, GameSettingsManager::FindLocation(offer.Table->LocationId)->Name,
            offer.Substitute->strainSetting()->Name}),
       .OnChosen = fetch});
}

}  // namespace Tovra
