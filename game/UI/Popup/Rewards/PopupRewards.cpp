/*
 * Plays queued reveals one after another, as a sequence of moments. ShowForModel queues a model,
 * and ShowNext opens the next one while none is open; OnBeforeShow then clears the stage and
 * BeginNextReward picks the first moment. Begin enters a moment, restarts _time and starts its
 * clip; StepWhileVisible lets _time run and calls Finish once Length() is over. A tap calls the
 * same Finish early, so what a moment must leave behind is done there and not left to the clip.
 * Closing leads to End, which disposes of the model, reports the crates and runs the callback.
 */
#include "game/UI/Popup/Rewards/PopupRewards.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/UI/Popup/Rewards/PopupRewardsCardWidget.h"
#include "game/UI/Popup/Rewards/PopupRewardsCrateWidget.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"
#include "game/UI/Popup/Rewards/PopupRewardsSummaryCardWidget.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<PopupRewards> RegisteredPopupRewards;

constexpr std::string_view Music = "Crate-Open-Music";
// No _time reaches infinity, so a moment of this length goes on only when a tap calls Finish.
constexpr float UntilTapped = std::numeric_limits<float>::infinity();
// A crate that nobody taps opens by itself, once it has fidgeted.
constexpr float CratePatience = 2;
// When its lid flies off, and when a legendary card shows its face. Both are set by their clips.
constexpr float BurstTime = 0.88f;
constexpr float LegendaryTurnTime = 1.19f;
// So that a tap that was meant for the last card does not close the summary unseen.
constexpr float SecondsToSeeTheSummary = 0.6f;
constexpr float StageFadeSeconds = 0.3f;

// In semitones. The first card plays at its own pitch, the second 2 higher, and from the seventh
// on it stays at 12, which is one octave or twice the pitch.
constexpr float CardRevealSemitoneStep = 2;
constexpr int CardRevealMaxSteps = 12;

// The sound names do not match the rarity names: Rare plays "Card-Uncommon". A reward without
// rarity equals neither value and stays silent; TurnCard gives legendary cards a sound of their
// own.
void PlayRaritySound(std::optional<RarityLevels> rarity) {
  if (rarity == RarityLevels::Rare) SoundManager::Play("Card-Uncommon");
  if (rarity == RarityLevels::Epic) SoundManager::Play("Card-Rare");
}

}  // namespace

PopupRewards::PopupRewards() = default;
PopupRewards::~PopupRewards() = default;

// The rewards go into the cache right away, even if the reveal has to wait in the queue. Dispose
// takes them out again when the reveal ends.
void PopupRewards::ShowForModel(std::unique_ptr<PopupRewardsModel> model, std::function<void()> onHide) {
  model->PrepareToShow();
  _waiting.push_back({std::move(model), std::move(onHide)});
  ShowNext();
}

// Called for a new model, after a reveal has closed and on popup state changes. It loops because a
// reveal that could not be shown is ended at once, and the one behind it then gets its try.
void PopupRewards::ShowNext() {
  // The player is being told what it is for.
  while (!_isOpen && !_waiting.empty() && !Screens::IsVisible("PopupMessage")) {
    _reveal = std::move(_waiting.front());
    _waiting.pop_front();
    // Set before Show(), since OnBeforeShow and BeginNextReward read it; with false they would go
    // straight to an empty summary.
    _isOpen = true;
    if (SoundManager::Instance()) SoundManager::Instance()->BeginInterlude(Music);
    Show();
    // All screens are being closed.
    if (!IsVisible()) End();
  }
}

void PopupRewards::End() {
  // OnHide and ShowNext may both get here for one reveal, and the exchange lets only the first
  // call through. The flag is down before the callbacks run, so one that calls ShowForModel can
  // open its reveal at once.
  if (!std::exchange(_isOpen, false)) return;
  if (SoundManager::Instance()) SoundManager::Instance()->EndInterlude(Music);
  // Whoever hears of it may open the next.
  const Reveal ended{_reveal.Model, std::exchange(_reveal.OnHide, {})};
  // From here on only the local copy is used: a callback may open the next reveal and overwrite
  // _reveal, while the shared pointer in the copy keeps the crates alive for the loop below.
  Guarded("Reveal, its end", [&] { ended.Model->Dispose(); });
  for (const PopupRewardsModel::Crate& crate : ended.Model->Crates)
    Guarded("Reveal, a crate", [&] { GameEvents::Trigger_OnCrateOpened(crate.Box); });
  if (ended.OnHide) Guarded("Reveal, its opener", ended.OnHide);
}

void PopupRewards::OnHide() {
  // In this order, because ShowNext does nothing while _isOpen is still set.
  End();
  ShowNext();
}

// Gives the queue another try when popups change, for instance after PopupMessage held it up in
// ShowNext.
void PopupRewards::Started() { GameEvents::OnPopupStateChanged.Subscribe(*this, &PopupRewards::ShowNext); }

void PopupRewards::OnBeforeShow() {
  _card = 0;
  // Must be reset before BeginNextReward, which would otherwise send off a crate left over from
  // the last reveal.
  _crate = -1;
  _cardRevealIndex = 0;
  _isBurstDue = false;
  _crateWidget->Object().SetActive(false);
  _cardWidget->Object().SetActive(false);
  _summary->SetActive(false);
  _closeButton->SetActive(false);
  _showMegaRewardButton->SetActive(false);
  _legendaryBackground->SetColor({1, 1, 1, 0});
  // _isOpen is asked first, because without an open reveal there may be no model to ask.
  _eventBackground->SetActive(_isOpen && _reveal.Model->IsOfEvent());
  BeginNextReward();
}

// At most one moment ends per frame, and the next starts from zero. The sound check comes before
// Finish, while _moment still names the clip that the time belongs to.
void PopupRewards::StepWhileVisible() {
  _time += Clock::Current().FrameSeconds();
  PlayDueSound();
  LightStage();
  if (_moment == Moment::Summary && _time >= SecondsToSeeTheSummary &&
      _summaryCardWidgetListController->AreAllDealt())
    ShowWayOut();
  if (_time >= Length()) Finish();
}

// Throws once _card is past the last card, so callers check the moment or the count first.
const PopupRewardsCardWidgetModel& PopupRewards::Card() const { return _reveal.Model->Cards.at(_card); }

// True for the first 1.19 seconds of a legendary turn. Tapped ignores taps meanwhile and
// LightStage keeps the stage dark, so neither gives the card away.
bool PopupRewards::HoldsItsBreath() const {
  return _moment == Moment::CardTurns && Card().IsLegendary() && _time < LegendaryTurnTime;
}

float PopupRewards::Length() const {
  switch (_moment) {
    case Moment::CrateWaits:
      return CratePatience;
    case Moment::CardRests:
    case Moment::Summary:
      return UntilTapped;
    case Moment::CrateAppears:
    case Moment::CrateOpens:
    case Moment::CrateLeaves:
      // The length of whichever clip plays now, so this holds only after Begin has started the
      // clip of the moment.
      return _crateWidget->Clips().CurrentClip()->Length;
    default:
      return _cardWidget->Clips().CurrentClip()->Length;
  }
}

void PopupRewards::Begin(Moment moment) {
  _moment = moment;
  _time = 0;
  _hint->SetActive(moment == Moment::CrateWaits || moment == Moment::CardRests);
  _skipButton->SetActive(moment != Moment::Summary);
  switch (moment) {
    case Moment::CrateAppears:
      _crate = Card().Crate;
      _crateWidget->Show(_reveal.Model->Crates[_crate]);
      _crateWidget->Clips().Play("Appear");
      break;
    case Moment::CrateWaits:
      _crateWidget->Clips().Play("Wait");
      break;
    case Moment::CrateOpens:
      SoundManager::Play("Purchase-Crate-Short");
      _isBurstDue = true;
      _crateWidget->Clips().Play("Open");
      break;
    case Moment::CardEnters:
      _cardWidget->Show(Card());
      _cardWidget->Clips().Play("Enter");
      if (_crate < 0) break;
      _crateWidget->Clips().Play("Give");
      // Counts the cards after this one that share its crate: with three cards the number goes 2,
      // 1, 0.
      _crateWidget->ShowRemaining(static_cast<int>(
          std::count_if(_reveal.Model->Cards.begin() + _card + 1, _reveal.Model->Cards.end(),
                        [this](const PopupRewardsCardWidgetModel& card) { return card.Crate == _crate; })));
      break;
    case Moment::CardTurns:
      TurnCard();
      break;
    case Moment::CardRests:
      _cardWidget->Celebrate(Card());
      break;
    case Moment::CardLeaves:
      _cardWidget->Leave();
      break;
    case Moment::CrateLeaves:
      // Cleared as the crate starts to leave, not when it is gone. BeginNextReward then finds no
      // crate on the stage and does not send it off again, and a golden vault's light fades along
      // with it.
      _crate = -1;
      _crateWidget->Clips().Play("Hide");
      break;
    case Moment::Summary:
      ShowSummary();
      break;
  }
}

// Compares the crate of the next card with the one on the stage. For cards of crates -1, 0, 0, 1
// the first enters alone, crate 0 appears and gives two, leaves, then crate 1 appears, gives one
// and leaves before the summary. Cards of one crate must lie side by side, or it would leave and
// come back.
void PopupRewards::BeginNextReward() {
  const bool isDone = !_isOpen || _card >= _reveal.Model->Cards.size();
  const int next = isDone ? -1 : Card().Crate;
  if (_crate >= 0 && next != _crate) return Begin(Moment::CrateLeaves);
  if (isDone) return Begin(Moment::Summary);
  Begin(next == _crate ? Moment::CardEnters : Moment::CrateAppears);
}

// What the clip has yet to show is there at once.
void PopupRewards::Finish() {
  switch (_moment) {
    case Moment::CrateAppears:
      return Begin(Moment::CrateWaits);
    case Moment::CrateWaits:
      return Begin(Moment::CrateOpens);
    case Moment::CrateOpens:
      // A tap before 0.88 seconds would otherwise lose the burst sound. With the time at the
      // clip's end PlayDueSound catches up, unless it has played already; it must run before Begin
      // changes the moment.
      _time = Length();
      PlayDueSound();
      _crateWidget->Clips().Sample(_time, "Open");
      return Begin(Moment::CardEnters);
    case Moment::CardEnters:
      return Begin(Moment::CardTurns);
    case Moment::CardTurns:
      // Puts the card into the last pose of its turn, so that one hurried by a tap rests face up.
      // The clip name must be chosen as in TurnCard.
      _cardWidget->Clips().Sample(Length(), Card().IsLegendary() ? "TurnLegendary" : "Turn");
      return Begin(Moment::CardRests);
    case Moment::CardRests:
      return Begin(Moment::CardLeaves);
    case Moment::CardLeaves:
      _cardWidget->Object().SetActive(false);
      _card++;
      return BeginNextReward();
    case Moment::CrateLeaves:
      _crateWidget->Object().SetActive(false);
      return BeginNextReward();
    case Moment::Summary:
      // The summary has no next moment: a tap deals the remaining cards, and StepWhileVisible then
      // shows the way out.
      return _summaryCardWidgetListController->DealAll();
  }
}

void PopupRewards::Tapped() {
  // A legendary card is not to be hurried.
  if (HoldsItsBreath()) return;
  // Kept because Finish changes _moment. A tap on an appearing crate passes through CrateWaits to
  // CrateOpens, and one on an entering card through CardTurns to CardRests, so TurnCard still
  // runs.
  const Moment before = _moment;
  Finish();
  // One tap is enough for a crate to open, and for a card to show what it is.
  if (before == Moment::CrateAppears || (before == Moment::CardEnters && !Card().IsLegendary())) Finish();
}

// Cards that were not turned have not been released by TurnCard; Dispose does that when the reveal
// ends.
void PopupRewards::Skip() {
  _crate = -1;
  _crateWidget->Object().SetActive(false);
  _cardWidget->Object().SetActive(false);
  Begin(Moment::Summary);
}

void PopupRewards::OnShowMegaRewardButtonClicked() {
  // Read before Hide(), since closing may put the next reveal into _reveal.
  const auto trigger = _reveal.Model->MegaRewardTrigger();
  if (trigger) MegaRewardManager::ShowMegaRewardContentForTrigger(*trigger);
  Hide();
}

void PopupRewards::TurnCard() {
  _reveal.Model->Release(Card());
  if (Card().IsLegendary()) {
    SoundManager::Play("Card-Legendary");
  } else {
    SoundManager::Play("Card-Flip");
    PlayRaritySound(Card().Rarity);
  }
  _cardWidget->Clips().Play(Card().IsLegendary() ? "TurnLegendary" : "Turn");
  const std::string_view sound = _reveal.Model->CardRevealSound();
  if (sound.empty()) return;
  // The fourth card gives 3 * 2 = 6 semitones, a pitch of 2^(6/12) or about 1.41. The index moves
  // on only for sources that have a reveal sound.
  const float semitones = std::min(static_cast<float>(_cardRevealIndex++) * CardRevealSemitoneStep,
                                   static_cast<float>(CardRevealMaxSteps));
  SoundManager::PlayWithPitch(sound, 1, std::exp2(semitones / 12));
}

void PopupRewards::ShowSummary() {
  _summary->SetActive(true);
  if (!_isOpen) return;
  static const std::vector<PopupRewardsCardWidgetModel> None;
  // Both sides are const objects of the same type, so the choice copies no cards. Without a
  // summary an empty list is dealt, and the way out still waits for AreAllDealt.
  _summaryCardWidgetListController->Show(_reveal.Model->HasSummary ? _reveal.Model->Cards : None);
  SoundManager::Play("Crate-Card-Review");
}

void PopupRewards::ShowWayOut() {
  // StepWhileVisible asks again in every frame of the summary. The first choice stands, so the
  // button does not change under the player's finger if an offer becomes ready later.
  if (_closeButton->IsActive() || _showMegaRewardButton->IsActive()) return;
  const auto trigger = _isOpen ? _reveal.Model->MegaRewardTrigger() : std::nullopt;
  const bool hasMegaReward = trigger && MegaRewardManager::IsReadyToShow(*trigger);
  (hasMegaReward ? _showMegaRewardButton : _closeButton)->SetActive(true);
}

void PopupRewards::PlayDueSound() {
  // The exchange comes last, so the flag is used up only in a frame that does play the sound.
  if (_moment != Moment::CrateOpens || _time < BurstTime || !std::exchange(_isBurstDue, false)) return;
  SoundManager::Play("Chest-Wood-Open");
}

// The stage is golden for as long as something legendary stands on it.
void PopupRewards::LightStage() {
  const bool isGoldenVault =
      _crate >= 0 && _reveal.Model->Crates[_crate].Skin &&
      _reveal.Model->Crates[_crate].Skin->VisualStyle == RewardVisualStyle::GoldenVault;
  const bool isGolden = isGoldenVault || ((_moment == Moment::CardTurns || _moment == Moment::CardRests) &&
                                          Card().IsLegendary() && !HoldsItsBreath());
  Color color = _legendaryBackground->color();
  // The alpha moves by the frame's share of 0.3 seconds: a frame of 0.03 seconds changes it by
  // 0.1. A change of mind halfway fades back from where it stands.
  const float step = Clock::Current().FrameSeconds() / StageFadeSeconds;
  color.A = std::clamp(color.A + (isGolden ? step : -step), 0.0f, 1.0f);
  _legendaryBackground->SetColor(color);
  _legendaryBackground->Object().SetActive(color.A > 0);
  // Never two full screens where one hides the other.
  _mainGameBackground->Object().SetActive(color.A < 1);
}

void PopupRewards::Fields(FieldList& f) {
  Popup::Fields(f);
  f("CrateWidget", _crateWidget);
  f("CardWidget", _cardWidget);
  f("SummaryCards", _summaryCardWidgetListController);
  f("Summary", _summary);
  f("SkipButton", _skipButton);
  f("CloseButton", _closeButton);
  f("ShowMegaRewardButton", _showMegaRewardButton);
  f("Hint", _hint);
  f("MainGameBackground", _mainGameBackground);
  f("LegendaryBackground", _legendaryBackground);
  f("EventBackground", _eventBackground);
  f("Tapped", &PopupRewards::Tapped);
  f("Skip", &PopupRewards::Skip);
  f("OnShowMegaRewardButtonClicked", &PopupRewards::OnShowMegaRewardButtonClicked);
}

}  // namespace Tovra
