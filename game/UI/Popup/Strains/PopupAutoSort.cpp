/*
 * Offers to replant the current location's tables in their best order, and shows what that would
 * earn. ShowRates compares present and best output and sets _isMaxed, which CurrentView combines
 * with the cooldown and the video's state to choose the layout. The free button, gems and a video
 * all end in ActivateSort, which does the sorting and, except after a watched video, starts the
 * cooldown. The cooldown lives in TimerManager rather than here, so it outlasts the screen.
 */
#include "game/UI/Popup/Strains/PopupAutoSort.h"

#include <cmath>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/AdRewardManager.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/Prospect.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Strains/BestTables.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Strains/StrainTexts.h"
#include "game/UI/Widgets/VideoReward.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {
namespace {

using Language::Lookup;

const ComponentRegistration<PopupAutoSort> RegisteredPopupAutoSort;

// Less would read as no gain at all, and nobody should pay for that, or wait.
constexpr double LeastGain = 0.01;

using BestTables::CooldownTimer;
using BestTables::SecondsToFreeSort;

// The last second already counts as free.
bool IsCoolingDown() { return SecondsToFreeSort() > 1; }

double WholeSecondsLeft() { return IsCoolingDown() ? std::floor(SecondsToFreeSort()) : 0; }

// Also while the player tends them himself, as the sum of the best places counts them.
double OutputOfTables() {
  double output = 0;
  for (const auto& table : BaseComponent::gameState()->CurrentLocationState()->AssignedPlots())
    output += table->ProfitPerSecond();
  return output;
}

}  // namespace

// The price for the remaining time, held between 1 and the maximum from the settings. With a
// maximum of 50, a cost of 80 becomes 50 and a cost of 0 becomes 1. The lower bound is applied
// last, so it wins over any maximum.
int PopupAutoSort::GemCost() {
  return std::max(1, std::min(TimerManager::Instance()->GemCostToSkip(SecondsToFreeSort()),
                              defaultSettings().ReplantAutoMaxCost));
}

void PopupAutoSort::ActivateSort(bool triggeredFromAd) {
  if (!CanSort()) return;
  BestTables::Sort(*locationState());
  Say("replanting-complete", "Replanting success!");
  // A sort won by a watched video leaves the cooldown as it is. Free and paid sorts start it
  // afresh.
  if (!triggeredFromAd)
    TimerManager::Instance()->SetTimeLeft(CooldownTimer, defaultSettings().ReplantAdCooldown);
  // The reward of a video can arrive after the screen was closed.
  if (IsVisible()) Hide();
}

void PopupAutoSort::SortFreeClicked() {
  if (!IsCoolingDown()) ActivateSort(false);
}

void PopupAutoSort::SkipWithGemsClicked() {
  // Asked before the purchase, so no gems are spent where there are too few tables to sort.
  if (!CanSort()) return;
  // Taken once, so the price asked and the one in the text agree even though the cost changes as
  // the cooldown runs down.
  const int gems = GemCost();
  // IsStillOnOffer looks at the cooldown and _isMaxed afresh, since the wait may end or the gain
  // vanish while the question is open.
  ConfirmPurchase::Ask(Showing(),
                       {.Gems = gems,
                        .Title = Lookup("auto-confirm-purchase-title", "Confirm Purchase"),
                        .Description = Strings::Format(Lookup("popup-replant-confirm-purchase",
                                                              "Spend {0} Gems to activate instant replant?"),
                                                       {std::to_string(gems)}),
                        .Icon = AssetManager::FindSprite("ui_icon_trowel"),
                        .SpentOn = "auto-replant-cooldown",
                        .SpendCategory = "TimeSkipReplant",
                        .IsStillOnOffer = [this] { return IsCoolingDown() && !_isMaxed; }},
                       [this] { SkipCooldownAndSort(); });
}

void PopupAutoSort::OnBeforeShow() {
  OfferVideo();
  // The cooldown is followed too, because _isMaxed depends on it when there is no gain.
  KeepFresh([this] { ShowRates(); }, {Follow::Rates, IsCoolingDown});
  KeepFresh([this] { ShowCooldown(); }, {WholeSecondsLeft});
  // CurrentView reads _isMaxed, so ShowRates, which sets it, is kept ahead of this.
  KeepFresh([this] { _adViewToggle->Show(CurrentView()); }, {[this] { return CurrentView(); }});
}

void PopupAutoSort::Fields(FieldList& f) {
  Popup::Fields(f);
  f("CurrentPPS", _currentPPS);
  f("SortedPPS", _sortedPPS);
  f("Gain", _gain);
  f("GainLabel", _gainLabel);
  f("MaxedLabel", _maxedLabel);
  f("ReplantCooldownTimer", _replantCooldownTimer);
  f("GemCostLabel", _gemCostLabel);
  f("AdViewToggle", _adViewToggle);
  f("AdButton", _adButton);
  f("SortFreeClicked", &PopupAutoSort::SortFreeClicked);
  f("SkipWithGemsClicked", &PopupAutoSort::SkipWithGemsClicked);
}

bool PopupAutoSort::CanSort() const {
  if (BestTables::CanSort(*locationState())) return true;
  Say("auto-replant-need2", "You need at least 2 tables to auto-replant your strains.");
  return false;
}

void PopupAutoSort::SkipCooldownAndSort() {
  // Cleared first, then ActivateSort starts the full cooldown again: a skip pays for one sort, not
  // for several.
  TimerManager::Instance()->SetTimeLeft(CooldownTimer, 0);
  SoundManager::Play("Skip-Cooldown");
  ActivateSort(false);
}

// The order is the priority: a playing video hides everything else, and a maxed garden hides the
// cooldown.
std::string_view PopupAutoSort::CurrentView() const {
  if (_adButton->IsPlaying()) return "Loading";
  if (_isMaxed) return "Maxed";
  return IsCoolingDown() ? "Cooldown" : "Ready";
}

void PopupAutoSort::OfferVideo() {
  // With isSkipped, the cooldown is cleared and begun again, as with gems. Otherwise the location
  // captured when the screen opened must still be the current one, so that a video does not sort
  // the tables of a place the player has since moved to.
  const auto sort = [this, location = locationState()](bool isSkipped) {
    if (isSkipped) return SkipCooldownAndSort();
    if (location == locationState()) ActivateSort(true);
  };
  const auto show = [this](const Mortal& owner, AdManager::Callback callback) {
    AdRewardManager::ShowAutoReplantAd(*locationState(), owner, std::move(callback));
  };
  // A video that was watched is paid even if the screen has been closed.
  _adButton->Begin(*this, {.Show = show, .Reward = sort, .IsOpen = [this] { return CanSort(); }});
}

void PopupAutoSort::ShowRates() {
  const double current = OutputOfTables();
  const double best = GameStateQuery::Instance()->GetOptimizedGrowRoomOutput(true);
  // With a current output of 100, a best of 100.5 is under 101 and counts as sorted, while 102
  // does not. A best of 0 or less leaves nothing to improve.
  const bool isSorted = best <= 0 || best < current * (1 + LeastGain);
  const Prospect prospect = Prospect::OfReplanting(*locationState());
  // While the player works in some room himself, all he has of it is what grows.
  const bool runsByItself = prospect.RunsByItself();
  const double now = runsByItself ? prospect.Now : current;
  const double more = isSorted ? 0 : runsByItself ? prospect.Gain : best - current;
  // A gain below one percent is dropped: with 1000 now, 5 more becomes 0, while 20 stays.
  const double gain = more < now * LeastGain ? 0 : more;
  // Without a gain, the screen reads as maxed only during the cooldown, when a sort would have to
  // be paid for. Once it is free, an unsorted room can still be sorted.
  _isMaxed = isSorted || (gain == 0 && IsCoolingDown());
  _maxedLabel->SetText(isSorted
                           ? Lookup("auto-sort-maxed", "Every strain is in its best place!")
                           : Lookup("auto-sort-no-gain",
                                    "Another room is holding you back, so this would not earn more yet."));
  _currentPPS->SetText(StrainTexts::PerSecond(now));
  _sortedPPS->SetText(StrainTexts::PerSecond(now + gain));
  // Rounded down, so 50 on top of 300 shows as +16%. With no output now there is nothing to divide
  // by, and the gain is hidden.
  const double percent = now > 0 ? std::floor(gain / now * 100) : 0;
  _gain->SetActive(percent >= 1);
  _gainLabel->SetText('+' + StrainTexts::Amount(percent) + '%');
}

void PopupAutoSort::ShowCooldown() {
  const double seconds = WholeSecondsLeft();
  _replantCooldownTimer->SetText(
      seconds > 0 ? Quelmar::QuelmarTimespanExtensions::ToDigitalString(Quelmar::Duration(seconds))
                  : Lookup("ready", "Ready"));
  _gemCostLabel->SetText(std::to_string(GemCost()));
}

}  // namespace Tovra
