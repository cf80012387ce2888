/*
 * Runs four screens about a team pinata: its mates and log, its rewards, its rules and its end.
 * The first three follow the pinata and close once it is over, while the last is there for what
 * comes after. All but the rules redraw from the controller through KeepFresh. Closing matters as
 * well: it marks news as seen, or finishes the pinata on the end screen.
 */
#include "game/UI/Popup/SideGigs/PinataSheets.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/SideGigEvents.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/Setting/Language.h"
#include "game/UI/Popup/SideGigs/PinataRows.h"
#include "game/UI/Widgets/UITabController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistrations<PopupPinataParticipants, PopupPinataRewards, PopupPinataInfo,
                                     PopupPinataEnd>
    PinataSheets;

// Empty for whoever has burst enough pinatas.
std::string MissingBurstsText(const IPinataSideGigController& gig) {
  // An empty text also clears the hint label, so callers need no case of their own.
  if (gig.HasBustedMinPinatas()) return {};
  return Strings::Format(
      gig.HasEnded()
          ? Lookup("pinata-end-min-bursts", "The team's gifts are for those who burst {0} pinatas.")
          : Lookup("pinata-min-bursts", "Burst {0} pinatas to open your team's gifts."),
      {std::to_string(gig.Settings().MinPinatasBusted)});
}

}  // namespace

void PopupPinataParticipants::OnBeforeShow() {
  FollowGig();
  const auto refresh = [this] {
    // Both lists are redrawn together, since a grab in one changes the button for the same burst
    // in the other.
    _mates->Show(Gig());
    _log->Show(Gig());
    _emptyLog->SetActive(Gig().GetActivityLogEntries().empty());
  };
  KeepFresh(refresh, {GameEvents::OnPinataSideGigTeamCandiesChanged,
                      GameEvents::OnPinataSideGigActivityLogChanged, GameEvents::OnPinataSideGigRefreshed});
}

void PopupPinataParticipants::OnShow() {
  // Opens on the log if it has unseen news. That still holds at this point because OnHide is what
  // marks it as seen.
  _tabs->SelectTab(Pinatas().ShouldShowLogPip(GigId()) ? "Log" : "Team", true);
  Pinatas().RefreshTeamRoster(GigId());
}

void PopupPinataParticipants::OnHide() {
  // The handler may be gone by the time a screen closes, and Pinatas() would dereference null.
  if (PinataSideGigTypeHandler::Instance()) Pinatas().MarkLogPipAsSeen(GigId());
}

void PopupPinataParticipants::OnGigEnded() {
  Hide();
  // Of a mate, whom he has tapped here.
  Screens::Hide("PopupProfile");
}

void PopupPinataParticipants::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("tabs", _tabs);
  f("mates", _mates);
  f("log", _log);
  f("emptyLog", _emptyLog);
}

void PopupPinataRewards::OnClaimClicked() {
  // First, since the reveal opens over it.
  Hide();
  // The id is still good after hiding, since only Open replaces it.
  Pinatas().ClaimAllReward(GigId());
}

void PopupPinataRewards::OnBeforeShow() {
  FollowGig();
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnPinataSideGigTeamCandiesChanged, GameEvents::OnPinataSideGigRewardsClaimed,
             GameEvents::OnPinataSideGigRefreshed});
}

void PopupPinataRewards::OnHide() {
  // Marked on closing and not on opening, so the pip lasts while the player looks at the rewards.
  if (PinataSideGigTypeHandler::Instance()) Pinatas().MarkRewardsPipAsSeen(GigId());
}

void PopupPinataRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("rewards", _rewards);
  f("candyLabel", _candyLabel);
  f("hintLabel", _hintLabel);
  f("claimButton", _claimButton);
  f("OnClaimClicked", &PopupPinataRewards::OnClaimClicked);
}

void PopupPinataRewards::Refresh() {
  _rewards->Show(Gig());
  _candyLabel->SetText(CandyText(Gig().TeamCandies()));
  _hintLabel->SetText(MissingBurstsText(Gig()));
  // Goes away as soon as nothing is left to claim, since the claim event is among those that
  // refresh this screen.
  _claimButton->SetActive(Gig().HasRewardsToClaim());
}

void PopupPinataInfo::OnBeforeShow() {
  FollowGig();
  // Done as the screen opens, so it counts as shown however it is closed.
  Pinatas().MarkInfoPopupAsShown(GigId());
  // Set once without KeepFresh, since the number comes from the settings and not from the team's
  // progress.
  _teamLabel->SetText(
      Strings::Format(Lookup("pinata-info-team",
                             "All candy goes into your team's jar and opens gifts for all who "
                             "burst {0} pinatas. Grab more from your mates' bursts!"),
                      {std::to_string(Gig().Settings().MinPinatasBusted)}));
}

void PopupPinataInfo::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("teamLabel", _teamLabel);
}

// FollowGig is left out on purpose: it would hide the screen at the very end that it tells of.
void PopupPinataEnd::OnBeforeShow() {
  Pinatas().RefreshTeamRoster(GigId());
  // The last entry watches the waiting state itself, so that the screen also changes when the
  // server's answer settles the pinata.
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnPinataSideGigTeamCandiesChanged, GameEvents::OnPinataSideGigRefreshed,
             [this] { return Gig().IsWaitingForServer(); }});
}

void PopupPinataEnd::OnHide() {
  // Closing is what finishes the pinata. The done button has no handler among the fields here, and
  // "Open gifts" is just another label for it.
  if (PinataSideGigTypeHandler::Instance()) Pinatas().FinishSideGig(GigId());
}

void PopupPinataEnd::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("applause", _applause);
  f("rewards", _rewards);
  f("newsLabel", _newsLabel);
  f("ownLabel", _ownLabel);
  f("hintLabel", _hintLabel);
  f("doneLabel", _doneLabel);
}

void PopupPinataEnd::Refresh() {
  // Before that, closing the screen ends nothing.
  const bool isSettled = !Gig().IsWaitingForServer();
  // While the server is awaited, gifts count as absent even if the controller has some, so the
  // screen cannot promise what closing would not give yet.
  const bool hasGifts = isSettled && Gig().HasRewardsToClaim();
  _applause->SetActive(hasGifts);
  _rewards->Object().SetActive(hasGifts);
  // Filled even while hidden, and only with rewards that can be claimed now.
  _rewards->Show(Gig(), true);
  _newsLabel->SetText(
      Strings::Format(Lookup("pinata-end", "What a bash! Your team filled the jar with {0} candies."),
                      {CandyText(Gig().TeamCandies())}));
  _ownLabel->SetText(Strings::Format(Lookup("pinata-end-own", "{0} of them are yours."),
                                     {CandyText(Gig().GetPlayerCandiesContributed())}));
  // There are three cases: waiting, gifts that need no hint, and no gifts. The last names the
  // bursts required, or stays empty for a player who has enough of them.
  _hintLabel->SetText(!isSettled ? Lookup("pinata-waiting", "Waiting for the server...")
                      : hasGifts ? ""
                                 : MissingBurstsText(Gig()));
  _doneLabel->SetText(hasGifts ? Lookup("pinata-open-gifts", "Open gifts") : Lookup("ok", "Ok"));
}

}  // namespace Tovra
