/*
 * Turns taps into whacks and shows what the gig's rules make of them. A first tap near the circle
 * begins a round, and from then on StepWhileVisible starts a ring whenever one is due. A tap on a
 * closing ring is submitted at once, and ShowHit hands the settled result to the stage. The
 * stage's events then bring the rest: the health bar on landing, the jar as sweets arrive, the
 * gift, and the next pinata. Until it is shown, a gift waits in _gift, which ShowGift and OnHide
 * both empty, so that it appears once.
 */
#include "game/UI/Popup/SideGigs/PopupPinataSideGig.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Input/Pointer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Math/Ease.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Features/PinataSideGigStatsGameSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/SideGigs/HitCircle.h"
#include "game/UI/Popup/SideGigs/PinataEntrance.h"
#include "game/UI/Popup/SideGigs/PinataGoldenBat.h"
#include "game/UI/Popup/SideGigs/PinataJar.h"
#include "game/UI/Popup/SideGigs/PinataRows.h"
#include "game/UI/Popup/SideGigs/PinataStage.h"
#include "game/UI/Popup/SideGigs/WhackPad.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Engine::Vector2;
using Language::Lookup;

const Engine::ComponentRegistrations<PopupPinataSideGig, WhackPad> PinataScreenParts;

// After the next pinata has come to rest.
constexpr double SecondsToFirstRing = 0.6;
constexpr float SecondsToSink = 0.15f;
// How far the ring has closed that waits for the first tap.
constexpr float WaitingRing = 0.43f;

// _nextRing and _healthTime are both measured on this clock.
double Now() { return Engine::Clock::Current().GameTime(); }

WhackWeight WeightOf(const PinataWhackSubmitResult& hit) {
  // A burst overrides the quality. Otherwise the number is taken over as it is, so HitQuality has
  // to count in the order of WhackWeight.
  return hit.Busted ? WhackWeight::Burst : static_cast<WhackWeight>(hit.HitQuality);
}

}  // namespace

void PopupPinataSideGig::OnInfoClicked() { Screens::Show("PopupPinataInfo", {.Key = GigId()}); }

void PopupPinataSideGig::OnTeamClicked() { Screens::Show("PopupPinataParticipants", {.Key = GigId()}); }

void PopupPinataSideGig::OnJarClicked() { Screens::Show("PopupPinataRewards", {.Key = GigId()}); }

void PopupPinataSideGig::OnGiftsClicked() { Pinatas().ClaimAllReward(GigId()); }

void PopupPinataSideGig::OnLeaveClicked() {
  // What a burst held is shown at once.
  _gift ? Hide() : PinataEntrance::Leave();
}

void PopupPinataSideGig::OnBeforeShow() {
  FollowGig();
  _isWhacking = false;
  _gift.reset();
  _candyInTheAir = 0;
  // Starting from the present counts keeps the first refresh quiet. The sounds for a new reward or
  // golden bat are only for a rise seen while the screen is open.
  _openRewards = Gig().GetTeamRewardsUnlockedAmount();
  _goldenBatCount = Gig().GetCurrentGoldenBat();
  _pad->OnPressed.Subscribe(Showing(), [this](const Engine::Pointer& pointer) { OnPressed(pointer); });
  // ShowHit sets both before it calls Strike, so they are there when the bat lands.
  _stage->OnLanded.Subscribe(Showing(), [this] { ShowHealth(*_struckPinata, _struckHealth); });
  _stage->OnGiftOpened.Subscribe(Showing(), [this] { ShowGift(); });
  // This replaces the time that Whack has set. A pinata that comes to rest at 20.0 gets its first
  // ring at 20.6 or later.
  _stage->OnDropped.Subscribe(Showing(), [this] { _nextRing = Now() + SecondsToFirstRing; });
  _stage->OnCollected.Subscribe(Showing(), [this] { CollectSweet(); });
  GameEvents::OnPinataSideGigRefreshed.Subscribe(Showing(), [this] { RefreshHealth(); });
  for (const auto& goldenBat : _goldenBats) goldenBat->Begin(*this, GigId());

  KeepFresh([this] { RefreshBats(); },
            {GameEvents::OnPinataSideGigBatCountChanged, GameEvents::OnPinataSideGigRefreshed});
  // The candy in the air is watched too, since it changes with each sweet that lands and not only
  // with the gig.
  KeepFresh([this] { RefreshJar(); },
            {GameEvents::OnPinataSideGigTeamCandiesChanged, GameEvents::OnPinataSideGigRewardsClaimed,
             GameEvents::OnPinataSideGigRefreshed, [this] { return _candyInTheAir; }});
  KeepFresh([this] { RefreshTeam(); },
            {GameEvents::OnPinataSideGigTeamCandiesChanged, GameEvents::OnPinataSideGigActivityLogChanged,
             GameEvents::OnPinataSideGigRefreshed, GameEvents::OnPinataSideGigPipsSeen});
  KeepFresh([this] { RefreshHint(); },
            {[this] { return Gig().GetCurrentBatCount() > 0; }, [this] { return Gig().IsWaitingForServer(); },
             GameEvents::OnPinataSideGigActivityLogChanged});
  KeepFresh(
      [this] {
        _timeLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
            Quelmar::Duration(Gig().SecondsRemaining()), 2));
        for (const auto& goldenBat : _goldenBats) goldenBat->Show(Gig());
      },
      {TimeManager::Time, GameEvents::OnPinataSideGigGoldenBatCooldownChanged,
       GameEvents::OnPinataSideGigBatCountChanged});
}

void PopupPinataSideGig::OnShow() {
  FitCircle();
  if (const auto& pinata = Gig().GetCurrentPinataSetting()) {
    const float health = Gig().GetCurrentPinataHpPercentage();
    // From half its health down the pinata is drawn broken. ShowHit uses the same limit, so
    // reopening the screen doesn't change the picture.
    _stage->Show(pinata->ArtSkin, health <= 0.5f);
    ShowHealth(*pinata, health);
    // ShowHealth makes the bar move from whatever it showed last. Setting both ends alike, after
    // that call, lets it open at rest.
    _healthBefore = _struckHealth = health;
    _struckPinata = pinata;
  }
  if (Pinatas().ShouldShowInfoPopup(GigId())) OnInfoClicked();
}

void PopupPinataSideGig::OnHide() {
  // The handler may be gone by now, so it is asked for anew and tested, rather than reached
  // through Pinatas().
  const auto pinatas = PinataSideGigTypeHandler::Instance();
  if (!pinatas) return;
  // With its pinata, an answer that is waited for has gone.
  Screens::Hide("PopupLoading");
  pinatas->CancelWhackMinigame(GigId());
  pinatas->MarkGoldenBatPipAsSeenOnClose(GigId());
  // Emptied as it is taken, so that a late OnGiftOpened finds nothing to show a second time.
  if (const std::optional<RewardsSource> gift = std::exchange(_gift, {}))
    RewardManager::ShowPopupForRewards(*gift);
}

void PopupPinataSideGig::OnGigEnded() {
  // Hide comes before the check, since OnHide puts up PopupRewards for a gift that is still held.
  Hide();
  // Otherwise it opens by itself, once he has seen what his last burst held.
  if (!Screens::IsVisible("PopupRewards")) Screens::Show("PopupPinataEnd", {.Key = GigId()});
}

void PopupPinataSideGig::StepWhileVisible() {
  Pinatas().FollowTeam(GigId());
  // Tried every frame of a round, as the ring may have to wait for its time, the pinata or the
  // server.
  if (_isWhacking) StartRingWhenDue();
  // Asked after StartRingWhenDue, so that a ring begun in this frame is also drawn in it.
  const bool isClosing = Gig().IsWhackSwingActive();
  if (isClosing) _stage->Circle().SetProgress(Gig().WhackProgress());
  // The still ring is shown only between rounds. Within a round the circle stays hidden until the
  // next ring starts.
  const bool invites = !_isWhacking && !_stage->IsBusy() && Gig().GetCurrentBatCount() > 0;
  if (invites) _stage->Circle().SetProgress(WaitingRing);
  _stage->SetCircleShown(isClosing || invites);
  // The bar is away from the landing of a burst until the next pinata hangs, so its refilling
  // isn't seen.
  _healthRoot->SetActive(_stage->IsPinataThere());
  PoseHealth();
  // Once all is at rest nothing can be left over, whatever the sweets and the rounding in
  // CollectSweet have made of the count.
  if (_candyInTheAir > 0 && !_stage->IsBusy()) _candyInTheAir = 0;
}

void PopupPinataSideGig::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("stage", _stage);
  f("pad", _pad);
  f("jar", _jar);
  f("team", _team);
  f("goldenBats", _goldenBats);
  f("bats", _bats);
  f("nextBatMarks", _nextBatMarks);
  f("healthRoot", _healthRoot);
  f("health", _health);
  f("healthLabel", _healthLabel);
  f("hintLabel", _hintLabel);
  f("timeLabel", _timeLabel);
  f("batCountLabel", _batCountLabel);
  f("giftCountLabel", _giftCountLabel);
  f("giftsButton", _giftsButton);
  f("logPip", _logPip);
  f("OnInfoClicked", &PopupPinataSideGig::OnInfoClicked);
  f("OnTeamClicked", &PopupPinataSideGig::OnTeamClicked);
  f("OnJarClicked", &PopupPinataSideGig::OnJarClicked);
  f("OnGiftsClicked", &PopupPinataSideGig::OnGiftsClicked);
  f("OnLeaveClicked", &PopupPinataSideGig::OnLeaveClicked);
}

// A press does one thing at most, and the order matters: a gift at rest comes first, then a
// closing ring, which takes a tap anywhere on the pad. Only the tap that begins a round has to be
// near the circle.
void PopupPinataSideGig::OnPressed(const Engine::Pointer& pointer) {
  if (_stage->WaitsForGift()) return _stage->OpenGift();
  // The time of the press itself counts, so a slow frame between the press and this call doesn't
  // spoil the timing.
  if (Gig().IsWhackSwingActive()) return Whack(pointer.PressTime);
  constexpr float Reach = 300;
  const Vector2 middle = _stage->Circle().transform().WorldPosition();
  if (!_isWhacking && (pointer.WorldPosition() - middle).Length() < Reach) BeginWhacking();
}

void PopupPinataSideGig::BeginWhacking() {
  if (Gig().GetCurrentBatCount() == 0)
    return Say("pinata-no-bats", "Out of bats! Table milestones bring new ones.");
  _isWhacking = true;
  // Set once for each round and sent along with all of its whacks.
  _session = TimeManager::Time();
  // Doesn't wait for the next frame if a ring is already due.
  StartRingWhenDue();
}

// Does nothing while a ring is closing, the pinata is missing or the pause isn't over. If the
// start fails with bats left, the round goes on and the next frame tries again. Without bats it
// ends, and a new tap is needed.
void PopupPinataSideGig::StartRingWhenDue() {
  if (Gig().IsWhackSwingActive() || !_stage->IsPinataThere() || Now() < _nextRing) return;
  // It may have to wait for the server.
  if (!Pinatas().StartWhackMinigame(GigId()) && Gig().GetCurrentBatCount() == 0) _isWhacking = false;
}

void PopupPinataSideGig::Whack(double tapTime) {
  const auto pinata = Gig().GetCurrentPinataSetting();
  const auto hit = Pinatas().SubmitPlayerWhack(GigId(), _session, tapTime);
  // A tap that yields no result changes nothing on the screen and leaves the time of the next ring
  // alone.
  if (!hit || !pinata) return;
  // Holds for a pinata that is still hanging. After a burst the pause counts from the end of the
  // drop instead.
  _nextRing = Now() + Gig().Settings().SwingDelay;
  ShowHit(*hit);
}

void PopupPinataSideGig::ShowHit(const PinataWhackSubmitResult& hit) {
  // The gig has this candy already. Counting it as in the air lets the jar take account of what
  // hasn't arrived yet.
  _candyInTheAir += hit.CandyEarned;
  PinataStage::Hit shown{.Weight = WeightOf(hit),
                         .IsGolden = hit.WasGoldenBat,
                         .Candy = hit.CandyEarned,
                         .IsBroken = Gig().GetCurrentPinataHpPercentage() <= 0.5f,
                         .Jar = _jar->Mouth()};
  if (hit.Busted) {
    // From here on the gift is shown either by ShowGift or, if the screen closes first, by OnHide.
    _gift = hit.BustRewardsSource;
    _candyInTheAir += hit.BustedPinata->CandyBust;
    shown.News = Strings::Format(Lookup("pinata-burst", "{0} burst!"), {PinataName(*hit.BustedPinata)});
    shown.BurstCandy = hit.BustedPinata->CandyBust;
  }
  // After a burst the gig has moved on to the next pinata, so the one that was hit has to come
  // from the result, and its health is 0.
  _struckPinata = hit.Busted ? hit.BustedPinata : Gig().GetCurrentPinataSetting();
  _struckHealth = hit.Busted ? 0 : Gig().GetCurrentPinataHpPercentage();
  // With the circle no longer held up, its fading is left to the swing that Strike starts.
  _stage->SetCircleShown(false);
  _stage->Strike(shown);
}

void PopupPinataSideGig::ShowGift() {
  // Taken before the popup opens, so that closing this screen meanwhile can't show the gift again.
  const std::optional<RewardsSource> gift = std::exchange(_gift, {});
  if (!gift) return HangUpNext();
  RewardManager::ShowPopupForRewards(*gift, [this] { HangUpNext(); });
}

void PopupPinataSideGig::HangUpNext() {
  // This also runs as the callback of the rewards popup, and the screen may have closed by then.
  if (!IsVisible()) return;
  const auto& pinata = Gig().GetCurrentPinataSetting();
  // When no pinata follows, the stage stays as the burst has left it, and no ring can start.
  if (!pinata) return;
  _stage->Drop(pinata->ArtSkin);
  ShowHealth(*pinata, Gig().GetCurrentPinataHpPercentage());
}

// Takes one sweet's share off the candy in the air. The sweet that has landed is no longer
// counted, so there were left + 1 before it. With 10 candies and 4 sweets the count goes 10 * 3 /
// 4 = 7, then 7 * 2 / 3 = 4, then 4 * 1 / 2 = 2, and the last sweet sets it to 0, so rounding
// leaves nothing behind.
void PopupPinataSideGig::CollectSweet() {
  const int left = _stage->SweetsInTheAir();
  _candyInTheAir = left > 0 ? _candyInTheAir * left / (left + 1) : 0;
}

void PopupPinataSideGig::RefreshBats() {
  const int count = Gig().GetCurrentBatCount();
  const int slots = static_cast<int>(_bats.size());
  // The last are those that swing next.
  const int first = std::max(count - slots, 0);
  for (int slot = 0; slot < slots; slot++) {
    const bool isThere = first + slot < count;
    // The level is asked for only where there is a bat, so an index past the end is never used.
    const bool isGolden = isThere && Gig().GetBatLevelAt(first + slot) > 0;
    _bats[slot]->SetSprite(AssetManager::FindSprite(!isThere   ? "Pinata-Bat-Empty"
                                                    : isGolden ? "Pinata-Bat-1"
                                                               : "Pinata-Bat-0"));
    _nextBatMarks[slot]->SetActive(isThere && first + slot == count - 1);
  }
  _batCountLabel->SetText(std::to_string(count));
  // The bat at count - 1 swings next. The test of count keeps the index from becoming -1.
  _stage->SetBat(count > 0, count > 0 && Gig().GetBatLevelAt(count - 1) > 0);
  // The new count is stored whether it rises or falls, so using up a golden bat is silent and
  // charging the next one is heard.
  if (const int golden = Gig().GetCurrentGoldenBat(); golden > std::exchange(_goldenBatCount, golden))
    SoundManager::Play("Pinata-Golden-Charged");
}

void PopupPinataSideGig::RefreshJar() {
  _jar->Show(Gig(), _candyInTheAir);
  const int open = Gig().GetTeamRewardsUnlockedAmount();
  if (open > std::exchange(_openRewards, open)) SoundManager::Play("Pinata-Team-Milestone");
  _giftsButton->SetActive(Gig().HasRewardsToClaim());
  // Those opened and not yet claimed: 5 open and 3 claimed show 2.
  _giftCountLabel->SetText(std::to_string(open - Gig().GetTeamRewardsClaimedAmount()));
}

void PopupPinataSideGig::RefreshTeam() {
  _team->Show(Gig());
  _logPip->SetActive(Pinatas().ShouldShowLogPip(GigId()));
}

void PopupPinataSideGig::ShowHealth(const PinataSideGigStatsGameSettings& pinata, float share) {
  // Starts from what the bar shows at this moment, so a hit that lands while it still sinks
  // carries on without a jump.
  _healthBefore = _health->FillAmount();
  _healthNow = share;
  _healthTime = Now();
  // Rounded to the nearest point, halves upwards: a share of 0.5 of 25 points is 12.5 and reads
  // "13 / 25".
  const int left = static_cast<int>(std::lround(share * static_cast<float>(pinata.HitPoints)));
  _healthLabel->SetText(PinataName(pinata) + ' ' + std::to_string(left) + " / " +
                        std::to_string(pinata.HitPoints));
}

// A hit of which the server has not heard is taken back.
void PopupPinataSideGig::RefreshHealth() {
  const float health = Gig().GetCurrentPinataHpPercentage();
  // Only a rise is taken over here. A loss is shown when the bat lands, and while the stage is
  // busy the bar belongs to the hit being played.
  if (!_stage->IsBusy() && _stage->IsPinataThere() && health > _healthNow)
    ShowHealth(*Gig().GetCurrentPinataSetting(), health);
}

void PopupPinataSideGig::PoseHealth() {
  // Fast at first, then slower: from 0.8 to 0.5, half of the time brings three quarters of the
  // way, to 0.575.
  const float share =
      Engine::Eased(Engine::Ease::OutQuad, static_cast<float>(Now() - _healthTime) / SecondsToSink);
  _health->SetFillAmount(_healthBefore + (_healthNow - _healthBefore) * share);
}

void PopupPinataSideGig::RefreshHint() {
  if (Gig().GetCurrentBatCount() > 0) {
    return _hintLabel->SetText(Gig().IsWaitingForServer()
                                   ? Lookup("pinata-waiting", "Waiting for the server...")
                                   : Lookup("pinata-hint", "Tap when the rings meet!"));
  }
  // There is always something to do.
  const auto& news = Gig().GetActivityLogEntries();
  // The first entry in the log's order that still has candy to collect. If there is none, the hint
  // points to the table milestones.
  const auto burst = std::ranges::find_if(news, &PinataActivityLogEntry::CanCollect);
  _hintLabel->SetText(burst == news.end()
                          ? Lookup("pinata-no-bats", "Out of bats! Table milestones bring new ones.")
                          : Strings::Format(Lookup("pinata-grab", "{0} burst a pinata. Grab some candy!"),
                                            {burst->Nickname}));
}

// Done on every show, since the bands and the size of the ring are settings of the gig and not
// fixed in the circle.
void PopupPinataSideGig::FitCircle() {
  const PinataSideGigGameSettings& settings = Gig().Settings();
  _stage->Circle().SetBands({.GoodStart = settings.FirstGoodStart,
                             .PerfectStart = settings.PerfectStart,
                             .PerfectEnd = settings.PerfectEnd,
                             .GoodEnd = settings.SecondGoodEnd,
                             .Size = settings.HitCircleRingSize,
                             .Thickness = settings.HitCircleRingThickness});
}

}  // namespace Tovra
