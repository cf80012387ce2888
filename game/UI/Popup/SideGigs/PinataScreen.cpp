/*
 * Ties a screen to one pinata and closes it when that pinata goes, and turns candy amounts and
 * pinata keys into text. Open stores the id and the controller before Show, since Gig()
 * dereferences the controller unchecked.
 */
#include "game/UI/Popup/SideGigs/PinataScreen.h"

#include "game/Core/Events/SideGigEvents.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Language.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {

void PinataScreen::Open(const ScreenRequest& request) {
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  const auto gig = pinatas ? pinatas->FindController(request.Key) : nullptr;
  if (!gig) return;
  _id = request.Key;
  _gig = gig;
  Show();
}

void PinataScreen::FollowGig() {
  // The events tell of any pinata, hence the comparison of ids. Removal hides the screen outright,
  // while an end goes through OnGigEnded, which a screen can override.
  GameEvents::OnPinataSideGigRemoved.Subscribe(Showing(), [this](const auto& removed) {
    if (removed->Id() == _id) Hide();
  });
  GameEvents::OnPinataSideGigEnd.Subscribe(Showing(), [this](const auto& ended) {
    if (ended->Id() == _id) OnGigEnded();
  });
}

std::string CandyText(double candies) {
  constexpr double FirstShort = 1e6;
  return NumberFormat::LetterSuffix(candies, 1, true, FirstShort);
}

std::string PinataName(const PinataSideGigStatsGameSettings& pinata) {
  return Language::Lookup("pinata-name-" + pinata.Key);
}

}  // namespace Tovra
