// The profit that a renovation's window shows, against what the same tables earn with it.
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GameStateQuery.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Renovation/PopupPrestige.h"
#include "game/Util/NumberFormat.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// "x2.4" or "x1.6 K".
double ShownMultiplier(std::string_view label) {
  const auto shown = Engine::FindByPath(PopupPrestige::Instance()->Object(), label);
  // The leading "x" is cut off before parsing, so "x2.4" is read as 2.4.
  return NumberFormat::Parse(std::string_view(Engine::FindOn<Engine::Label>(*shown)->Text()).substr(1));
}

const Promise Renovating([](Session& session, Ledger& ledger) {
  GrowLocationState& place = *BaseNonComponent::gameState()->CurrentLocationState();
  GameStateQuery& query = *GameStateQuery::Instance();
  const double before = query.ProfitPerSecond();
  // After the last renovation there is no next one to promise, and without profit the division
  // below has no base. The negated comparison turns away NaN as well.
  if (place.IsMaxPrestigeLevel() || !(before > 0)) return;
  PopupPrestige::Instance()->ShowPrestigePopup(place.LocationId);
  session.played.game.RunFor(0.5);
  // Both labels show totals, so their quotient is what one step adds: from x1.6 to x2.4 the
  // promise is 1.5. They have to be read while the window is still open.
  const double promised = ShownMultiplier("Profit/Next") / ShownMultiplier("Profit/Now");
  Promise::CloseScreens(session);
  // Only the count is raised, so the tables stay as they are and the multiplier alone makes the
  // difference. The rates have to be told, here and when the count goes back.
  place.PrestigeCount++;
  RateMarks::LocationChanged(place.LocationId);
  constexpr double Rounding = 0.05;
  ledger.Expect("renovation", place.LocationId, promised, query.ProfitPerSecond() / before, Rounding);
  place.PrestigeCount--;
  RateMarks::LocationChanged(place.LocationId);
});

}  // namespace
}  // namespace Tools::Lab
