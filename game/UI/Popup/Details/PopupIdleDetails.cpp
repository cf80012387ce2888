/*
 * Shows what the rooms of the current location produce, splits its profit into a base and a
 * multiplier, and words advice on what to upgrade. Open reports the view and calls Show;
 * OnBeforeShow hands ShowRates and ShowAdvice to KeepFresh, together with the values they follow.
 * Both take the lagging room from Bottleneck, so the coloured room and the advice agree.
 * _showOnTutorial is shared state: while it is active ShowAdvice does nothing, so the tutorial has
 * to turn it on before it opens the popup.
 */
#include "game/UI/Popup/Details/PopupIdleDetails.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Economy/Prospect.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistrations<RoomRateWidget, PopupIdleDetails> RegisteredIdleDetails;

constexpr Engine::Color BlockedColor{1, 0.72f, 0.66f, 1};
constexpr Engine::Color BalancedColor{0.75f, 0.91f, 0.71f, 1};

const std::string& Here() { return BaseComponent::gameState()->CurrentLocationId; }

double Profit() { return GameStateQuery::Instance()->LocationProfitPerSecond(Here()); }

// The grow room and the stock room are matched by role. Any other role, None included, gets the
// profit rate of the dispensary.
double RateOf(ManagerRoles room) {
  const GrowLocationState& location = *BaseComponent::gameState()->CurrentLocationState();
  if (room == ManagerRoles::GrowRoom) return location.GrowRoom->ProductionPerSecond();
  if (room == ManagerRoles::StockRoom) return location.ProcessingRoom->TransportationPerSecond();
  return location.Dispensary->ProfitPerSecond();
}

// A location that counts as balanced can still have a room worth raising first. RoomToRaise
// decides: None praises all the rooms, any other role puts the name of that room into {0}.
std::string AdviceWhileBalanced() {
  const ManagerRoles room = Prospect::RoomToRaise(*BaseComponent::gameState()->CurrentLocationState());
  if (room == ManagerRoles::None) {
    return Lookup("idle-profit-balanced",
                  "Your rooms work hand in hand. Now upgrade them all a little further!");
  }
  return Strings::Format(Lookup("idle-profit-nearly-balanced",
                                "Your rooms nearly keep pace. The slowest is the {0}: upgrade it first!"),
                         {RoomGuide::NameOf(room)});
}

// None lands in the default case, so the result of Bottleneck can be passed in without a check.
std::string AdviceFor(ManagerRoles bottleneck) {
  switch (bottleneck) {
    case ManagerRoles::GrowRoom:
      return Lookup("idle-profit-grow-room",
                    "Your tables cannot keep up. Upgrade them, or plant better strains!");
    case ManagerRoles::StockRoom:
      return Lookup("idle-profit-bottler",
                    "Buds pile up at the bottler. Upgrade it, and everything moves again!");
    case ManagerRoles::Dispensary:
      return Lookup("idle-profit-dispensary",
                    "The shelves are full! Upgrade the dispensary to serve more customers.");
    default:
      return AdviceWhileBalanced();
  }
}

}  // namespace

// isSlowest drives the colour, the button and the red mark together. All three are set in both
// cases, so a room that has caught up loses its marks on the next call.
void RoomRateWidget::Show(double rate, bool isSlowest) {
  _icon->SetSprite(RoomGuide::IconOf(_room));
  _nameLabel->SetText(RoomGuide::NameOf(_room));
  _rateLabel->SetText(StrainTexts::PerSecond(rate));
  _background->SetColor(isSlowest ? BlockedColor : BalancedColor);
  _goButton->SetActive(isSlowest);
  _redNotification->SetActive(isSlowest);
}

void RoomRateWidget::GoThereClicked() { RoomGuide::LeadTo(_room); }

void RoomRateWidget::Fields(Engine::FieldList& f) {
  f("Room", _room);
  f("GoButton", _goButton);
  f("RedNotification", _redNotification);
  f("Background", _background);
  f("Icon", _icon);
  f("NameLabel", _nameLabel);
  f("RateLabel", _rateLabel);
  f("GoThereClicked", &RoomRateWidget::GoThereClicked);
}

void PopupIdleDetails::BoostDetailsClicked() {
  Screens::Show("PopupProfitBoosts", {.Source = "idle_profit_popup"});
}

void PopupIdleDetails::FertilizerDetailsClicked() {
  Screens::Show("PopupGrowthBoosts", {.Source = "idle_profit_popup"});
}

void PopupIdleDetails::RenoBoostDetailsClicked() { Screens::Show("PopupPrestige", {.Key = Here()}); }

// Bottleneck would give None in a balanced location and leave no room to lead to, so the lowest
// role is asked for directly.
void PopupIdleDetails::GoThereClicked() {
  RoomGuide::LeadTo(GameStateQuery::Instance()->LowestProducingRole());
}

void PopupIdleDetails::ShowFromRenovationTutorial(int innerTutorialStep) {
  if (!IsVisible()) {
    // This has to come before Open. Otherwise ShowAdvice could run with the tutorial still
    // inactive and mark the lesson as completed.
    ShowExplanation(true);
    Open({.Source = "tutorial"});
  }
  const std::string step = std::to_string(innerTutorialStep);
  _tutorialStep1Label->SetText(Strings::Format(
      Lookup("post-reno-tut-s-31", "Since you renovated, everything here earns {0} times as much!"),
      {EngineExtensions::ReadableWithDecimals(locationState()->PrestigeProfitMultiplier(), 1, false)}));
  // Only the ending follows the step: step 2 shows "TutorialStep3-2" and "Text-2". A step that
  // finds the popup visible skips Open, so it sends no further view to analytics.
  _tutorialOverlayToggle->Show("TutorialStep3-" + step);
  _speechToggle->Show("Text-" + step);
}

void PopupIdleDetails::Open(const ScreenRequest& request) {
  AnalyticsManager::Send("idle_profit_view",
                         {{"ui_id", "idle_profit_popup"}, {"ui_type", "popup"}, {"source", request.Source}});
  Show();
}

void PopupIdleDetails::OnBeforeShow() {
  _renovationButton->SetActive(!locationState()->IsMaxPrestigeLevel());
  KeepFresh([this] { ShowRates(); }, {Follow::Rates, Profit});
  // It stays until there is other advice, and so the player has time to read what is told only once.
  KeepFresh([this] { ShowAdvice(); }, {[this] { return Bottleneck(); }, [] { return Profit() < 1; },
                                       [this] { return Prospect::RoomToRaise(*locationState()); }});
}

void PopupIdleDetails::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Rooms", _rooms);
  f("CurrentProfitLabel", _currentProfitLabel);
  f("TotalMultiplierLabel", _totalMultiplierLabel);
  f("FinalProfitLabel", _finalProfitLabel);
  f("AdviceLabel", _adviceLabel);
  f("EventFertilizerRoot", _eventFertilizerRoot);
  f("EventFertilizerMultiplier", _eventFertilizerMultiplier);
  f("RenovationButton", _renovationButton);
  f("HideOnTutorial", _hideOnTutorial);
  f("ShowOnTutorial", _showOnTutorial);
  f("TutorialOverlayToggle", _tutorialOverlayToggle);
  f("SpeechToggle", _speechToggle);
  f("TutorialStep1Label", _tutorialStep1Label);
  f("AdBoostDetailsClicked", &PopupIdleDetails::AdBoostDetailsClicked);
  f("BoostDetailsClicked", &PopupIdleDetails::BoostDetailsClicked);
  f("FertilizerDetailsClicked", &PopupIdleDetails::FertilizerDetailsClicked);
  f("RenoBoostDetailsClicked", &PopupIdleDetails::RenoBoostDetailsClicked);
}

// The balance check comes first and turns a small lag into None. ShowRates then matches no real
// room and colours them all as balanced.
ManagerRoles PopupIdleDetails::Bottleneck() const {
  return GameStateQuery::Instance()->IsProductionUnbalanced(Here())
             ? GameStateQuery::Instance()->LowestProducingRole()
             : ManagerRoles::None;
}

void PopupIdleDetails::ShowRates() {
  const ManagerRoles bottleneck = Bottleneck();
  for (const auto& room : _rooms) room->Show(RateOf(room->Room()), room->Room() == bottleneck);
  const double profit = Profit();
  const double multiplier = ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(Here());
  // Profit already holds the multiplier, so the base is found by dividing: 120 per second at x4
  // shows 30, x4 and 120. Both figures are read in the same pass to keep the three labels
  // consistent.
  _currentProfitLabel->SetText(StrainTexts::PerSecond(profit / multiplier));
  _totalMultiplierLabel->SetText("x" + EngineExtensions::ReadableWithDecimals(multiplier));
  _finalProfitLabel->SetText(StrainTexts::PerSecond(profit));
  const double growth = ConsumableBoostManager::ActiveGrowthMultiplier(Here());
  _eventFertilizerRoot->SetActive(EventManager::IsCurrentLocationEvent());
  _eventFertilizerMultiplier->SetText("x" + Engine::FloatText(static_cast<float>(growth)));
}

void PopupIdleDetails::ShowAdvice() {
  // Leaves before the flag below is touched, so opening the popup for the tutorial does not use up
  // the message.
  if (_showOnTutorial->IsActive()) return;
  // The lesson after a renovation leads here, so whoever comes by himself needs it no more.
  const GrowLocationState& location = *locationState();
  const bool isRenovated = location.DisplayPrestigeLevel() >= 2;
  // Below display level 2 the && stops before the exchange and the flag stays as it was. From
  // level 2 on, the exchange sets the flag and returns its old value, so isNews is true a single
  // time. That one time is spent even if profit is already 1 or more and the message is passed
  // over.
  const bool isNews =
      isRenovated && !std::exchange(gameState()->Guidance->HasCompletedPostRenovateTutorial, true);
  if (Profit() >= 1) return _adviceLabel->SetText(AdviceFor(Bottleneck()));
  if (!isNews) {
    return _adviceLabel->SetText(
        Lookup("idle-profit-none", "Nothing earned yet. Plant, bottle and sell, and the cash will flow!"));
  }
  // This text carries a named placeholder instead of {0}, hence ReplaceAll and not Format.
  _adviceLabel->SetText(Strings::ReplaceAll(
      Lookup("tutorial-post-reno2",
             "Everything here now earns {multiplier} times as much. Build it up again!"),
      "{multiplier}", EngineExtensions::ReadableWithDecimals(location.PrestigeProfitMultiplier(), 1, false)));
}

// The two roots are always switched as opposites. ShowAdvice reads one of them to learn whether
// the tutorial is on, so switch them here and not one by one.
void PopupIdleDetails::ShowExplanation(bool isShown) {
  _showOnTutorial->SetActive(isShown);
  _hideOnTutorial->SetActive(!isShown);
}

}  // namespace Tovra
