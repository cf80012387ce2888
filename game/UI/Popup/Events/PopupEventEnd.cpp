/*
 * Tells the player how a finished event went: prizes won, best trophy and place on the
 * leaderboard. Open lets in an event with rewards still to collect, and Refresh then draws the
 * texts from its saved state, again whenever the leaderboard has news. The scene art is loaded
 * apart from that by LoadScene, with the plain icon standing in until it arrives. Claiming is
 * handed to PopupEventVaultEnd.
 */
#include "game/UI/Popup/Events/PopupEventEnd.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventLeaderboardManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/Language.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/UI/Popup/Events/PopupEventVaultEnd.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupEventEnd> RegisteredPopupEventEnd;

// The text is filled in two steps, since Format puts the name at {0} and the number has a mark of
// its own. With a count of 3 the English text ends in "you won 3 prizes!"; the one for a single
// prize has no {count}, so the replacement leaves it alone. A count below 1 gets the consoling
// text.
std::string DescriptionFor(const std::string& eventName, int count) {
  if (count < 1)
    return Strings::Format(Lookup("event-over-no-reward-description",
                                  "The {0} event has come to an end. Better luck at the next one!"),
                           {eventName});
  const std::string text =
      Language::LookupPlural("event-over-one-description", "event-over-description", count,
                             "The {0} event has come to an end. Wow, you won a prize!",
                             "The {0} event has come to an end. Wow, you won {count} prizes!");
  return Strings::ReplaceAll(Strings::Format(text, {eventName}), "{count}", std::to_string(count));
}

}  // namespace

void PopupEventEnd::Open(const ScreenRequest& request) {
  const auto& event = EventManager::FindEventState(request.Key);
  // Needs the player's own record as well as the setting, so an event that he never joined does
  // not open, nor one whose rewards are already collected.
  if (!event || !event->eventSetting() || !event->HasUncollectedRewards()) return;
  _eventId = event->Key;
  Show();
}

void PopupEventEnd::ClaimRewards() { PopupEventVaultEnd::Claim(*this, _eventId); }

void PopupEventEnd::ViewRewards() {
  Screens::Show("PopupEventRewards", {.Key = _eventId, .Source = "event_end"});
}

void PopupEventEnd::ViewLeaderboardResultsPressed() {
  Screens::Show("PopupEventTournament", {.Key = _eventId, .Source = "event_end"});
}

void PopupEventEnd::OnBeforeShow() {
  // The final score may still be on its way when the popup appears. The two leaderboard signals
  // below run Refresh again, so the rank can turn up later.
  if (const auto boards = EventLeaderboardManager::Instance()) boards->CheckToSubmitFinalScore(true);
  KeepFresh([this] { Refresh(); },
            {EventLeaderboardManager::LastUpdate, EventLeaderboardManager::IsPlaceKnown});
  // Undoes what LoadScene did at an earlier showing, when it may have hidden the icon and left a
  // scene under the root.
  _icon->Object().SetActive(true);
  Quelmar::QuelmarTransformExtensions::DestroyChildren(*_locationSceneRoot);
  _loading = StartRoutine(LoadScene(_eventId));
}

Engine::Routine<> PopupEventEnd::LoadScene(std::string eventId) {
  const auto skins = LocationSkinManager::Instance();
  if (!skins) co_return;
  Engine::Ref<LocationSkin> skin;
  const std::function<void(Engine::Ref<LocationSkin>)> take = [&skin](const auto& loaded) { skin = loaded; };
  auto load = skins->LoadSkinData(eventId, take);
  co_await load;
  // The icon is hidden only after this test, so an event without scene art, or one whose skin did
  // not load, keeps its picture.
  if (!skin || !skin->UISceneArt) co_return;
  _icon->Object().SetActive(false);
  Engine::Instantiate(*skin->UISceneArt, *_locationSceneRoot).SetActive(true);
}

void PopupEventEnd::Refresh() {
  const Engine::Ptr<EventState> event = EventManager::FindEventState(_eventId);
  // Refresh also runs long after Open, so the record is checked again and the popup closes if it
  // is gone.
  if (!event || !event->eventSetting()) return Hide();
  const int count = event->TotalRewardsEarned();
  const std::string name(event->eventSetting()->Name);
  _titleLabel->SetText(name);
  _descriptionLabel->SetText(DescriptionFor(name, count));
  _collectLabel->SetText(count > 0 ? Lookup("claim-rewards", "Claim Rewards") : Lookup("ok", "Ok"));
  _applause->SetActive(count > 0);
  _icon->SetSprite(event->eventSetting()->EventIcon());
  // The trophy is a text key that serves twice: it picks the picture, and it ends the key of the
  // host's line. None hides the cup but still has a host's line looked up, so a new kind of trophy
  // needs its own text.
  const std::string trophy = event->HighestTrophyEarned();
  const bool hasTrophy = trophy != EventTrophyType::None;
  _trophyEarnedRoot->SetActive(hasTrophy);
  if (hasTrophy) _trophyEarnedImage->SetSprite(EventCompletedState::GetTrophySprite(trophy));
  _hostLabel->SetText(Lookup("event-over-host-" + trophy));
  ShowRank();
}

void PopupEventEnd::ShowRank() {
  const auto board = EventLeaderboardManager::ActiveEventLeaderboardState();
  // Until there is a leaderboard with a known place the whole bubble is hidden, so no provisional
  // rank is shown.
  const bool isKnown = board && board->IsPlaceKnown();
  _lbPlacementBubbleRoot->SetActive(isKnown);
  if (!isKnown) return;
  _lbPlacementLabel->SetText(Strings::Format(
      Lookup("event-leaderboard-placement", "You also placed {0} in the Event Cash Leaderboard!"),
      {"<b><color=#419A4E>" + std::to_string(board->PlayerRank()) + "</color></b>"}));
}

void PopupEventEnd::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("DescriptionLabel", _descriptionLabel);
  f("HostLabel", _hostLabel);
  f("CollectLabel", _collectLabel);
  f("LBPlacementLabel", _lbPlacementLabel);
  f("TrophyEarnedImage", _trophyEarnedImage);
  f("Icon", _icon);
  f("Applause", _applause);
  f("TrophyEarnedRoot", _trophyEarnedRoot);
  f("LocationSceneRoot", _locationSceneRoot);
  f("LBPlacementBubbleRoot", _lbPlacementBubbleRoot);
  f("ClaimRewards", &PopupEventEnd::ClaimRewards);
  f("ViewRewards", &PopupEventEnd::ViewRewards);
  f("ViewLeaderboardResultsPressed", &PopupEventEnd::ViewLeaderboardResultsPressed);
}

}  // namespace Tovra
