/*
 * Draws the team's candy as a level in a jar and puts the rewards at matching heights. Show
 * settles how much fills the jar first, because the sweets, the marks and the medals all get their
 * heights from HeightOf. The level is redrawn on each call, the rewards only when their counts or
 * the pinata change. The next medal gets its height there, but its horizontal place from
 * PlaceNext.
 */
#include "game/UI/Popup/SideGigs/PinataJar.h"

#include <algorithm>

#include "engine/Drawing/ScreenWatch.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Components/Arrangement/ScreenShapes.h"
#include "game/UI/Popup/SideGigs/PinataPrize.h"
#include "game/UI/Popup/SideGigs/PinataScreen.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PinataJar> RegisteredPinataJar;

// In the jar's own units: from its floor to where the last reward opens.
constexpr float Floor = 20;
constexpr float Full = 580;
// Two medals never lie on each other.
constexpr float MedalPitch = 146;

}  // namespace

void PinataJar::Show(const IPinataSideGigController& gig, int candyInTheAir) {
  const auto& rewards = gig.RewardTrackSettings();
  // The last reward's threshold counts as full, so the rewards must come in rising order. It is at
  // least 1, since HeightOf divides by it.
  _full = rewards.empty() ? 1 : std::max(rewards.back()->CandyThreshold, 1);
  // With 500 candies in the team and 30 still flying, the jar shows 470.
  const int candy = std::max(gig.TeamCandies() - candyInTheAir, 0);
  _candyLabel->SetText(CandyText(candy));
  // The fill is a share of the picture's own height, hence the division. An empty jar needs its
  // own case, since HeightOf(0) is the floor at 20 and not 0.
  _sweets->SetFillAmount(candy > 0 ? HeightOf(candy) / _sweets->transform().Size().Y : 0);
  ShowRewards(gig);
}

Engine::Vector2 PinataJar::Mouth() const { return _counterIcon->transform().WorldPosition(); }

void PinataJar::Started() {
  Engine::ScreenWatch::Current().OnChanged.Subscribe(*this, &PinataJar::PlaceNext);
  // The subscription tells only of later changes, so the first placing is done by hand.
  PlaceNext();
}

void PinataJar::Fields(Engine::FieldList& f) {
  f("sweets", _sweets);
  f("counterIcon", _counterIcon);
  f("candyLabel", _candyLabel);
  f("marks", _marks);
  f("next", _next);
  f("last", _last);
}

void PinataJar::Medal::Fields(Engine::FieldList& f) {
  f("root", Root);
  f("icon", Icon);
  f("candy", Candy);
}

// With 1000 as full, 250 candies stand at 20 + 560 * 0.25 = 160, and anything above 1000 stays at
// 580.
float PinataJar::HeightOf(int candy) const {
  const double share = std::min(static_cast<double>(candy) / _full, 1.0);
  return Floor + (Full - Floor) * static_cast<float>(share);
}

// On a nearly square screen, the bat stands where it would be beside the glass.
void PinataJar::PlaceNext() {
  constexpr float Beside = -62;
  constexpr float Within = 100;
  // Only X changes here. ShowMedal does the reverse and keeps X, so the two can run in any order.
  _next.Root->transform().SetAnchoredPosition(
      {FoldableCheckUI::IsFoldableDevice() ? Within : Beside, _next.Root->transform().AnchoredPosition().Y});
}

void PinataJar::ShowRewards(const IPinataSideGigController& gig) {
  const int open = gig.GetTeamRewardsUnlockedAmount();
  const int claimed = gig.GetTeamRewardsClaimedAmount();
  // The id is compared too, since another pinata may have the same counts.
  if (open == _shownOpen && claimed == _shownClaimed && gig.Id() == _shownGig) return;
  _shownOpen = open;
  _shownClaimed = claimed;
  _shownGig = gig.Id();
  const auto& rewards = gig.RewardTrackSettings();
  const auto next = gig.GetCurrentRewardSetting();
  const auto last = rewards.empty() ? nullptr : rewards.back();
  for (std::size_t index = 0; index < _marks.size(); index++) {
    // Medals stand for the next and the last.
    const bool isShown = index < rewards.size() && rewards[index] != next && rewards[index] != last;
    _marks[index]->Object().SetActive(isShown);
    if (!isShown) continue;
    // Rewards open in order: with 2 open, those at index 0 and 1 get the open mark.
    const bool isOpen = static_cast<int>(index) < open;
    _marks[index]->SetSprite(AssetManager::FindSprite(isOpen ? "Jar-Mark-Open" : "Jar-Mark"));
    _marks[index]->transform().SetAnchoredPosition({0, HeightOf(rewards[index]->CandyThreshold)});
  }
  // The last medal stands at 620. The next one is held at 474 or lower, which leaves the pitch of
  // 146 between them. If the next reward is also the last, only the last medal shows.
  ShowMedal(_last, last, Full + 40);
  ShowMedal(_next, next == last ? nullptr : next,
            next ? std::min(HeightOf(next->CandyThreshold), Full + 40 - MedalPitch) : 0);
}

void PinataJar::ShowMedal(const Medal& medal, const IPinataSideGigController::Reward& reward, float height) {
  medal.Root->SetActive(static_cast<bool>(reward));
  if (!reward) return;
  medal.Root->transform().SetAnchoredPosition({medal.Root->transform().AnchoredPosition().X, height});
  // A medal pictures just the first prize of its reward.
  medal.Icon->SetSprite(PinataPrize::Of(*reward, 0).Icon);
  medal.Candy->SetText(CandyText(reward->CandyThreshold));
}

}  // namespace Tovra
