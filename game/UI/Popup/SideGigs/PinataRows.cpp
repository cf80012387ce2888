/*
 * Fills the rows of three lists: the team's mates, its activity log and its rewards. Each list's
 * Show copies the controller's state into models and calls Refresh, and the base list then takes
 * them through GetDataItems and hands each to its row. Rows keep what they were last shown,
 * because taps arrive later and bring no model along. Mates and log entries share the same helpers
 * for opening profiles and grabbing candy.
 */
#include "game/UI/Popup/SideGigs/PinataRows.h"

#include <algorithm>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigAnalytics.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Features/PinataSideGigTeamGoalsGameSettings.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Components/Pictures/PlayerFace.h"
#include "game/UI/Components/Text/PlayerName.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/SideGigs/PinataPrize.h"
#include "game/UI/Popup/SideGigs/PinataScreen.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Engine::Color;
using Language::Lookup;

const Engine::ComponentRegistrations<PinataMateRow, PinataMateList, PinataLogRow, PinataLogList,
                                     PinataRewardRow, PinataRewardList>
    PinataRows;

constexpr Color PlayerPlate = Color::FromRgb(0xffd166);
constexpr Color PlayerText = Color::FromRgb(0x3d2f1c);

bool IsPlayer(std::string_view playerId) {
  return playerId == BaseComponent::gameState()->Account->PlayerID();
}

// The server has nothing to tell of the mates that it makes up.
bool HasProfile(std::string_view playerId) { return !playerId.empty() && !playerId.starts_with("mate-"); }

void ShowProfile(const std::string& gigId, const std::string& playerId, std::string_view source) {
  if (!HasProfile(playerId)) return;
  // Only the analytics need the pinata; the profile opens even if it is no longer found.
  if (const auto gig = PinataSideGigTypeHandler::Instance()->FindController(gigId))
    PinataSideGigAnalytics::SendProfileView(*gig, source);
  Screens::Show("PopupProfile", {.Key = playerId});
}

// Success stays silent. A result without a refusal is told as a connection error, and each refusal
// other than Full gets the same general message.
void TellOfGrab(const PinataGrabResult& result) {
  if (result.Granted) return;
  if (!result.Refusal) return Say("pinata-join-error", "There was an error connecting to our servers");
  if (*result.Refusal == EPinataGrabRefusal::Full)
    return Say("pinata-grab-full", "Too late: others have taken all of it.");
  Say("pinata-grab-none", "There is nothing left for you there.");
}

void Grab(const std::string& gigId, const std::string& entryId) {
  PinataSideGigTypeHandler::Instance()->CollectBustEntry(gigId, entryId, TellOfGrab);
}

// No candy hides the button altogether. While a grab is under way it stays visible but cannot be
// pressed again.
void ShowGrab(const Engine::Ref<Engine::Button>& button, const Engine::Ref<Engine::Label>& label, int candy,
              bool isGrabbing) {
  button->Object().SetActive(candy > 0);
  button->SetInteractable(!isGrabbing);
  label->SetText('+' + std::to_string(candy));
}

}  // namespace

void PinataMateRow::Show(const Model& model) {
  _model = model;
  const PinataTeamMemberInfo& mate = model.Mate;
  const bool isOwn = IsPlayer(mate.PlayerId);
  SavedAccount& own = *gameState()->Account;
  // Colours are set in both cases, so that a row that showed the player before looks right again
  // when it shows a mate.
  _plate->SetColor(isOwn ? PlayerPlate : _plateColor);
  // The player's own face comes from his account and his name becomes "You", whatever the roster
  // holds.
  _face->Show(isOwn ? own.GetCurrentAvatarKey() : mate.Avatar);
  PlayerName::Show(*_nameLabel, isOwn ? Lookup("leaderboard-you", "You") : mate.Nickname);
  _nameLabel->SetColor(isOwn ? PlayerText : _textColor);
  _candyLabel->SetText(CandyText(static_cast<double>(mate.CandiesContributed)));
  _candyLabel->SetColor(isOwn ? PlayerText : _textColor);
  // A layout may leave the place out, as Fields allows.
  if (_placeLabel) {
    _placeLabel->SetText(std::to_string(model.Place));
    _placeLabel->SetColor(isOwn ? PlayerText : _textColor);
  }
  // An empty burst id counts as no candy, so OnGrabClicked cannot be reached by a visible button
  // without an id to send.
  ShowGrab(_grabButton, _grabLabel, model.BurstId.empty() ? 0 : model.CandyToGrab, model.IsGrabbing);
}

void PinataMateRow::OnClicked() { ShowProfile(_model.GigId, _model.Mate.PlayerId, "team_popup"); }

void PinataMateRow::OnGrabClicked() { Grab(_model.GigId, _model.BurstId); }

void PinataMateRow::Fields(Engine::FieldList& f) {
  f("plateColor", _plateColor);
  f("textColor", _textColor);
  f("plate", _plate);
  f("face", _face);
  f("placeLabel", _placeLabel, Engine::FieldOption::MayBeAbsent);
  f("nameLabel", _nameLabel);
  f("candyLabel", _candyLabel);
  f("grabLabel", _grabLabel);
  f("grabButton", _grabButton);
  f("OnClicked", &PinataMateRow::OnClicked);
  f("OnGrabClicked", &PinataMateRow::OnGrabClicked);
}

// Keeps the order of the roster, and the place is simply the position in it: the list is still
// empty when the first mate's place is worked out, which gives 1.
void PinataMateList::Show(const IPinataSideGigController& gig) {
  _mates.clear();
  const auto& entries = gig.GetActivityLogEntries();
  for (const PinataTeamMemberInfo& mate : gig.GetTeamRoster()) {
    // This reference is good only until the next mate is added, since the vector may move its
    // contents then.
    auto& model = _mates.emplace_back(
        PinataMateRow::Model{.GigId = gig.Id(), .Mate = mate, .Place = static_cast<int>(_mates.size()) + 1});
    // Takes the first entry that can be collected, so "newest" rests on the log having its newest
    // entries first. A mate with several such bursts offers one at a time.
    const auto burst = std::ranges::find_if(entries, [&](const PinataActivityLogEntry& entry) {
      return entry.PlayerId == mate.PlayerId && entry.CanCollect();
    });
    // Leaves the burst id empty, which hides the grab button.
    if (burst == entries.end()) continue;
    model.BurstId = burst->EntryId;
    model.CandyToGrab = burst->AmountPerCollect;
    model.IsGrabbing = gig.IsCollectingBustEntry(burst->EntryId);
  }
  Refresh();
}

void PinataLogRow::Show(const Model& model) {
  _model = model;
  const PinataActivityLogEntry& entry = model.Entry;
  _face->Show(entry.IsOwn ? gameState()->Account->GetCurrentAvatarKey() : entry.Avatar);
  PlayerName::Show(*_nameLabel, entry.IsOwn ? Lookup("leaderboard-you", "You") : entry.Nickname);
  // There are three texts: candy won, a burst of a known pinata, and a burst whose pinata is not
  // given and so cannot be named.
  const bool isBurst = entry.Type == EPinataActivityLogEntryType::PinataBust;
  if (!isBurst) {
    _newsLabel->SetText(Strings::Format(Lookup("pinata-log-candy", "Whacked out {0} candies"),
                                        {CandyText(static_cast<double>(entry.Amount))}));
  } else if (entry.Pinata) {
    _newsLabel->SetText(
        Strings::Format(Lookup("pinata-log-burst", "Burst {0}!"), {PinataName(*entry.Pinata)}));
  } else {
    _newsLabel->SetText(Lookup("pinata-log-burst-any", "Burst a pinata!"));
  }
  using Quelmar::QuelmarTimespanExtensions::ToReadableString;
  // A short while ago is now.
  const std::int64_t seconds = std::max<std::int64_t>(TimeManager::TimeSince(entry.Timestamp), 60);
  // The integer division drops the odd seconds: 150 becomes 120. Thanks to the minimum above, 20
  // seconds count as 60, and so does a timestamp that lies ahead of the clock.
  _timeLabel->SetText(ToReadableString(Quelmar::Duration(seconds / 60 * 60), 1));
  ShowGrab(_grabButton, _grabLabel, entry.CanCollect() ? entry.AmountPerCollect : 0, model.IsGrabbing);
}

void PinataLogRow::OnClicked() { ShowProfile(_model.GigId, _model.Entry.PlayerId, "activity_popup"); }

void PinataLogRow::OnGrabClicked() { Grab(_model.GigId, _model.Entry.EntryId); }

void PinataLogRow::Fields(Engine::FieldList& f) {
  f("face", _face);
  f("nameLabel", _nameLabel);
  f("newsLabel", _newsLabel);
  f("timeLabel", _timeLabel);
  f("grabLabel", _grabLabel);
  f("grabButton", _grabButton);
  f("OnClicked", &PinataLogRow::OnClicked);
  f("OnGrabClicked", &PinataLogRow::OnGrabClicked);
}

// The state of a grab is not part of an entry, so it is asked of the controller for each and
// stored beside it.
void PinataLogList::Show(const IPinataSideGigController& gig) {
  _entries.clear();
  for (const PinataActivityLogEntry& entry : gig.GetActivityLogEntries())
    _entries.push_back({gig.Id(), entry, gig.IsCollectingBustEntry(entry.EntryId)});
  Refresh();
}

void PinataRewardRow::Show(const Model& model) {
  constexpr Color Plain = Color::FromRgb(0xffffff);
  constexpr Color Great = Color::FromRgb(0xffe39a);
  // Kept for Explain, which gets only the index of a prize.
  _reward = model.Reward;
  _plate->SetColor(_reward->Highlight ? Great : Plain);
  _candyLabel->SetText(CandyText(_reward->CandyThreshold));
  _check->SetActive(model.IsClaimed);
  // A claimed reward has the check, a locked one the lock, and one that can be claimed has
  // neither.
  _lock->SetActive(!model.IsOpen && !model.IsClaimed);
  // The scene fixes the number of slots, and the three lists must be equally long because they
  // share the index. A slot without a prize gets a null icon and is hidden; prizes beyond the last
  // slot are not shown.
  for (std::size_t index = 0; index < _prizes.size(); index++) {
    const PinataPrize prize = PinataPrize::Of(*_reward, index);
    _prizes[index]->SetActive(prize.Icon != nullptr);
    _icons[index]->SetSprite(prize.Icon);
    // A single item goes without a number.
    _amounts[index]->SetText(prize.Amount > 1 ? std::to_string(prize.Amount) : "");
  }
}

// Does nothing before the first Show. A negative index becomes a huge one in the cast, and
// PinataPrize::Of answers that with an empty prize.
void PinataRewardRow::Explain(int index) {
  if (_reward) Say(PinataPrize::Of(*_reward, static_cast<std::size_t>(index)).Name);
}

void PinataRewardRow::Fields(Engine::FieldList& f) {
  f("plate", _plate);
  f("candyLabel", _candyLabel);
  f("check", _check);
  f("lock", _lock);
  f("prizes", _prizes);
  f("icons", _icons);
  f("amounts", _amounts);
  f("Explain", &PinataRewardRow::Explain);
}

void PinataRewardList::Show(const IPinataSideGigController& gig, bool onlyToClaim) {
  _rewards.clear();
  for (const auto& reward : gig.RewardTrackSettings()) {
    const bool isClaimed = gig.HasClaimedReward(reward);
    const bool isOpen = gig.CanClaimReward(reward);
    // Open means that it can be claimed now, so the short list leaves out both locked and claimed
    // rewards, while the full one keeps them all.
    if (isOpen || !onlyToClaim) _rewards.push_back({reward, isOpen, isClaimed});
  }
  Refresh();
}

}  // namespace Tovra
