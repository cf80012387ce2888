// What a screen says that replanting brings, against what the business then earns.
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Managers/Events/EventManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Promises/Promise.h"

namespace Tools::Lab {
namespace {

const Promise Replanting([](Session& session, Ledger& ledger) {
  using namespace Tovra;
  // No way leads to the screen there.
  if (EventManager::CurrentKind().MakesConcentrates) return;
  GameStateQuery& query = *GameStateQuery::Instance();
  if (!Screens::Show("PopupAutoSort")) return;
  session.played.game.RunFor(0.5);
  const Prospect prospect = Prospect::OfReplanting(*BaseNonComponent::gameState()->CurrentLocationState());
  constexpr const char* Button = "PopupAutoSort/Ready/Sort";
  if (prospect.RunsByItself() && Session::TryFind(Button)) {
    Engine::Arguments path({Button});
    session.Fingers.front().Tap(session.TakePoint(path));
    session.played.game.RunFor(0.5);
    ledger.Expect("auto replant", "cash a second", prospect.Now + prospect.Gain, query.ProfitPerSecond());
  }
  Promise::CloseScreens(session);
});

}  // namespace
}  // namespace Tools::Lab
