#include "game/Gameplay/Rooms/LevelPress.h"

#include <utility>

#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

// Two rooms that are equally slow must overtake each other. If a hold took no lead at all, it would buy a
// single level each time. So much of the income does not hurt.
constexpr double SecondsOfLead = 5;

double Cash() { return PlayedGame::State()->CurrentCountryState()->Cash(); }

}  // namespace

bool LevelPress::MustAsk(const Offer& offer) const {
  return offer.Milestone > 0 && offer.Milestone != _wantedMilestone &&
         offer.prospect.WouldWaste(offer.Price, Cash());
}

void LevelPress::Ask(const Offer& offer, std::function<void()> onInsisted) {
  Screens::Show("PopupSlowRoom", {.Key = NumberFormat::LetterSuffix(offer.Price, 1),
                                  .Number = static_cast<double>(offer.prospect.Slowest),
                                  .OnChosen = [buy = std::move(onInsisted)](std::string_view) { buy(); }});
}

void LevelPress::Begin() {
  _hasBought = _hasHelped = _isOver = false;
  _lead = 0;
}

bool LevelPress::GoesOn(const Offer& offer, const std::function<void()>& tellWhy) {
  if (_isOver) return false;
  // At the top, or short of cash, nothing is bought.
  if (offer.Milestone < 1 || offer.Price > Cash()) return _hasBought = true;
  if (offer.prospect.Helps()) {
    _knownMilestone = 0;
    return _hasBought = _hasHelped = true;
  }
  _lead += offer.Price;
  const bool mustAsk = MustAsk(offer);
  const bool isMeant =
      offer.Milestone == _wantedMilestone || (offer.Milestone == _knownMilestone && !mustAsk);
  if (isMeant || (_hasHelped && _lead <= offer.prospect.Now * SecondsOfLead)) return _hasBought = true;
  _isOver = true;
  _knownMilestone = offer.Milestone;
  // Whoever has bought nothing is asked as he lifts his finger.
  if (_hasBought || !mustAsk) tellWhy();
  return false;
}

}  // namespace Tovra
