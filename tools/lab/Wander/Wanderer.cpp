/*
 * Plays the real game with weighted random deeds and checks after each that nothing was lost. The
 * constructor prepares the chosen start, then Wander repeats DoSomething and Check until the time
 * is used up, and ends with a rest, a test of the floor's earnings and a look at the purse.
 * _keepsakes holds the figures of the last check, or of the last save after a kill. It is emptied
 * when another saved game takes over, so that two different games are not compared by mistake. All
 * chance comes from _random, which starts from the seed.
 */
#include "tools/lab/Wander/Wanderer.h"

#include <cmath>
#include <stdexcept>

#include "bench/samples/Absence.h"
#include "engine/Core/NumberText.h"
#include "engine/Drawing/View.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "engine/Storage/Files.h"
#include "game/Ads/AdManager.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Input/InputManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/Friends/ServerMove.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/Online/Whereabouts.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/IdleIncome/PopupIdleIncome.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Purchase/PopupPayment.h"
#include "game/UI/Popup/Screens.h"
#include "server/Data/DataFolder.h"
#include "server/People/People.h"
#include "tools/lab/Bash.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/Screens/Neighbourhood.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Touches/Controls.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// Enough to see what led to a failure; Note drops the oldest beyond that.
constexpr std::size_t DeedsToRemember = 15;
constexpr double SecondsOfDay = 86'400;
// As on a slow phone, which also makes the runs short.
constexpr double FrameSeconds = 0.05;

GameState& State() { return *GameStateManager::State(); }

std::string TopScreen() {
  const auto controller = PopupController::Instance();
  const auto top = controller ? controller->TopMostPopup() : nullptr;
  return top ? top->PopupGameObject().Name() : "";
}

std::string ClubsAddress(int number) { return "http://club" + std::to_string(number) + ".example"; }

// One server that has several names takes him for another player at each.
void ServeClubs(Server::ScriptedServer& server) {
  // The capture takes the former handler before the new one replaces it, so the call inside
  // reaches the real server. Addresses are cut at the length of club 1, which fits only numbers of
  // one digit.
  server.Network.Server = [own = server.Network.Server](HttpRequest request) {
    const std::size_t length = ClubsAddress(1).size();
    if (request.Url.starts_with("http://club"))
      request.Url.replace(0, length, Server::ScriptedServer::Address());
    return own(request);
  };
}

}  // namespace

// Weights are relative to their sum of 105, so TapControl comes up in 60 of 105 draws. A new deed
// needs only its entry here, but makes the others rarer and changes what a seed does.
const Wanderer::Deed Wanderer::Deeds[] = {
    {60, &Wanderer::TapControl},  {6, &Wanderer::TapTwice},      {5, &Wanderer::TapAnywhere},
    {3, &Wanderer::HoldControl},  {8, &Wanderer::Drag},          {2, &Wanderer::PressBack},
    {5, &Wanderer::Wait},         {2, &Wanderer::StayAway},      {1, &Wanderer::Quit},
    {4, &Wanderer::BeKilled},     {2, &Wanderer::ChangeNetwork}, {1, &Wanderer::ChangeProviders},
    {1, &Wanderer::ChangeServer}, {2, &Wanderer::Prosper},       {2, &Wanderer::Rest},
    {1, &Wanderer::TurnDevice}};

Wanderer::Wanderer(int seed, Start start, const std::string& pictures)
    : _random(seed), _session(HeadlessPlatform::DefaultSize, pictures), _newcomer(_session.played) {
  _session.played.platform.SetFrameLength(FrameSeconds);
  ServeClubs(_session.played.server);
  if (start != Start::New) BeginLate();
  // Of the late starts, only even seeds have friends, so that a run over several seeds covers both
  // cases.
  if (start != Start::New && seed % 2 == 0) MeetFriends();
  if (start == Start::Event) JoinEvent();
  if (start == Start::Bash) Screens::Show("PopupPinataSideGig", {.Key = JoinBash(_session.played)});
  Presentation::OpensUnasked = true;
  // If there are books already, this takes their figure as the starting point, including whatever
  // the preparation above has put into the purse.
  CheckPurse();
  // Another saved game knows nothing of this one.
  GameEvents::OnSavedGameReplaced.Subscribe(_session.lifetime, [this] {
    // ChangeServer waits for this reset as its sign that the other game is in place.
    _keepsakes.reset();
    _dollarsGiven.reset();
  });
}

// Any failure on the way prints the last deeds, oldest first, and takes a picture before it goes
// on to the caller, who adds the seed.
void Wanderer::Wander(double minutes) {
  const double end = minutes * 60;
  try {
    for (double played = 0; played < end;) {
      const double before = _session.played.platform.RealTime();
      DoSomething();
      Check();
      // An absence of days counts as one minute, so it does not use up the run, and a deed that
      // takes no time counts as half a second, so the loop ends. Ten minutes are thus between 10
      // and 1200 deeds.
      played += std::max(0.5, std::min(60.0, _session.played.platform.RealTime() - before));
    }
    // The floor has to lie open, with nothing pending, before its earnings can be measured.
    Rest();
    ExpectToEarn();
    CheckPurse();
  } catch (const std::exception&) {
    for (const std::string& deed : _lastDeeds) std::printf("    %s\n", deed.c_str());
    _session.Shoot("failure");
    throw;
  }
}

void Wanderer::BeginLate() {
  const auto stages = GameStage::Established();
  stages[_random.Range(0, static_cast<int>(stages.size()))].Prepare(_session.played);
  GameState& game = State();
  game.Guidance->HasCompletedTutorial = game.Challenges->HasCompletedStarterEvent = true;
  game.Guidance->HasCompletedSocialTutorial = true;
  // Nobody leaves the garage but by renovating it, and nobody goes back there.
  game.FindOrCreateLocationState(TutorialLocationId)->PrestigeCount = 1;
  game.AddGems(500, false, "lab");
  game.AddTokins(5000, "lab");
  game.AddSkillPoints(50, "lab");
}

void Wanderer::MeetFriends() {
  constexpr int Neighbours = 5;
  MeetNeighbours();
  SavedAccount& account = *State().Account;
  account.SetPlayerName("Wanderer", false);
  // Matches the number of neighbours that are befriended below.
  account.TotalReferralCount = Neighbours;
  Server::DataFolder data(_session.played.Folder.Path());
  Server::People people(data.Main);
  // The player and each neighbour are entered among the people before a friendship between them is
  // written.
  people.Meet(account.PlayerID(), 0);
  for (int number = 1; number <= Neighbours; number++) {
    const std::string id = "neighbour-" + std::to_string(number);
    people.Meet(id, 0);
    people.Befriend(account.PlayerID(), id);
  }
}

void Wanderer::JoinEvent() {
  // The calendar begins anew after six weeks, and each of its events has rules of its own.
  ::Bench::StayAway(_session.played, SecondsOfDay * _random.Range(0, 42));
  // Goes on a day at a time from the random point, since that point may lie between two events.
  // The event must be started before he travels there, and its key serves as the destination.
  for (int days = 0; !EventManager::FirstOpenEvent(); days++) {
    if (days > 60) throw std::runtime_error("no event begins within two months");
    ::Bench::StayAway(_session.played, SecondsOfDay);
  }
  const auto event = EventManager::FirstOpenEvent();
  EventManager::StartEvent(event->Key, event->EventType(), false);
  _session.played.TravelTo(event->Key);
}

void Wanderer::DoSomething() {
  int sum = 0;
  for (const Deed& deed : Deeds) sum += deed.Weight;
  // The draw is counted down through the table: 64 loses the 60 of TapControl, and the remaining 4
  // is below the 6 of TapTwice, which is chosen. A draw that reached the sum would run past the
  // end of the table.
  int chosen = _random.Range(0, sum);
  const Deed* deed = Deeds;
  while (chosen >= deed->Weight) chosen -= deed++->Weight;
  // Without the hand's help a newcomer would not get far.
  if (!Newcomer::HasFinished() && _random.Value() < 0.6) {
    Note("does as the hand shows");
    // He may quit by mistake.
    if (Screens::IsVisible("PopupQuitGame")) RestoreNetwork();
    _newcomer.Act();
  } else {
    (this->*deed->Do)();
  }
  // RunFrame returns false once the game is over, whichever deed caused that, so he is started
  // again here before the checks look at the game.
  if (!_session.played.game.RunFrame()) {
    Note("has quit by that");
    Restart(false);
  }
  AwaitGame();
  // Counted only after AwaitGame, so that the screens of a boot stay out. An empty name stands for
  // the floor.
  _screens[TopScreen()]++;
}

void Wanderer::TapControl() {
  // Each kind is as likely, however many of it there are.
  std::map<std::string, std::vector<Vector2>> places;
  for (const Control& control : FindControls(World::Current().Root()))
    places[control.Name].push_back(control.Place);
  if (places.empty()) return Wait();
  // First a name is drawn, then one of its places: nine controls of one name and a single one of
  // another each get half of the taps.
  const auto& [name, all] = *std::next(places.begin(), _random.Range(0, static_cast<int>(places.size())));
  Note("taps " + name);
  _session.Fingers[0].Tap(all[_random.Range(0, static_cast<int>(all.size()))]);
  // A quarter of the draws lie below 0 and become no pause at all, so the next deed may come while
  // the tap is still taking effect.
  _session.played.game.RunFor(std::max(0.0f, _random.Range(-0.5f, 1.5f)));
}

void Wanderer::TapTwice() {
  const auto controls = FindControls(World::Current().Root());
  if (controls.empty()) return Wait();
  const Control& control = controls[_random.Range(0, static_cast<int>(controls.size()))];
  Note("taps twice " + control.Name);
  // Kept relative to the center of the view and added to it anew for each tap, so the second one
  // hits the same spot of the screen even if the first has moved the view.
  const Vector2 place = control.Place - View::Center();
  for (int tap = 0; tap < 2; tap++) _session.Fingers[0].Tap(View::Center() + place);
}

void Wanderer::TapAnywhere() {
  Note("taps anywhere");
  _session.Fingers[0].Tap(Anywhere());
}

void Wanderer::HoldControl() {
  const auto controls = FindControls(World::Current().Root());
  if (controls.empty()) return Wait();
  const Control& control = controls[_random.Range(0, static_cast<int>(controls.size()))];
  Note("holds " + control.Name);
  _session.Fingers[0].Press(control.Place);
  _session.played.game.RunFor(_random.Range(0.5f, 3.0f));
  _session.Fingers[0].Release();
}

void Wanderer::Drag() {
  Note("drags");
  _session.Fingers[0].Press(Anywhere());
  _session.Fingers[0].MoveTo(Anywhere(), _random.Range(2, 10));
  _session.Fingers[0].Release();
}

void Wanderer::PressBack() {
  Note("presses back");
  _session.played.platform.Events().PressBack();
  _session.played.game.RunFor(0.2);
}

void Wanderer::Wait() {
  Note("waits");
  _session.played.game.RunFor(_random.Range(0.5f, 20.0f));
}

void Wanderer::StayAway() {
  const double seconds = SecondsAway();
  Note("is away for " + FixedText(seconds, 0) + " s");
  ::Bench::StayAway(_session.played, seconds);
}

void Wanderer::Quit() { Restart(false); }

void Wanderer::BeKilled() {
  // Often in the middle of what he has just asked for.
  const auto controls = FindControls(World::Current().Root());
  if (!controls.empty() && _random.Value() < 0.7) {
    const Control& control = controls[_random.Range(0, static_cast<int>(controls.size()))];
    Note("taps at the last moment " + control.Name);
    _session.Fingers[0].Tap(control.Place);
    // Between none and five frames, a quarter of a second at most, so that the kill cuts into what
    // the tap began at different points.
    for (int frames = _random.Range(0, 6); frames > 0; frames--) _session.played.game.RunFrame();
    // The tap may have set off a new boot, and Restart needs a running game to read the save from.
    AwaitGame();
  }
  Restart(true);
}

void Wanderer::ChangeNetwork() {
  using enum ScriptedTransport::Fault;
  const struct {
    const char* Name;
    std::vector<ScriptedTransport::Rule> Rules;
  } networks[] = {{"no connection", {{.fault = Refused}}},
                  {"a silent connection", {{.fault = Silent}}},
                  {"a slow connection", {{.Delay = _random.Range(1.0f, 30.0f)}}},
                  {"a good connection", {}}};
  const int chosen = _random.Range(0, static_cast<int>(std::size(networks)));
  Note(std::string("has ") + networks[chosen].Name);
  // Clears the former fault first, so that faults do not add up. Only without a connection does
  // the device itself say so; with a silent or slow one it believes itself online, and the game
  // has to find out by waiting.
  RestoreNetwork();
  if (chosen == 0) _session.played.platform.device().SetReachability(Reachability::NotReachable);
  _session.played.server.Network.Rules = networks[chosen].Rules;
}

void Wanderer::ChangeProviders() {
  const auto payment = static_cast<PopupPayment::Mishap>(_random.Range(0, 6));
  using Mishap = Bench::ScriptedAds::Mishap;
  // The upper bound is left out of the draw, hence the 1. A mishap listed after AnswersOnAThread
  // would not be drawn.
  const auto video = static_cast<Mishap>(_random.Range(0, static_cast<int>(Mishap::AnswersOnAThread) + 1));
  Note("has payments " + std::to_string(static_cast<int>(payment)) + " and videos " +
       std::string(Engine::EnumName(video)));
  PopupPayment::Instance()->mishap = payment;
  // Needed when None is drawn, as the former faulty videos would otherwise stay.
  _badAds.reset();
  if (video != Mishap::None) _badAds.emplace(video);
}

void Wanderer::ChangeServer() {
  if (!Newcomer::HasFinished()) return Wait();
  RestoreNetwork();
  // His last tap may have been to quit.
  _session.played.game.RunFor(1);
  // If the game is over, the change is dropped, and DoSomething, which runs a frame next, sees to
  // the restart.
  if (!_session.played.game.RunFrame()) return;
  // Must be filled before the move begins, because the wait below ends when it is empty.
  _keepsakes.emplace(State());
  _gamesElsewhere.insert_or_assign(Whereabouts::Current().Folder(), *_keepsakes);
  // Home and the two clubs are equally likely.
  if (const int club = _random.Range(0, 3); club > 0) {
    Note("visits " + ClubsAddress(club));
    Routines::Start(_session.lifetime, ServerMove::To({ClubsAddress(club)}, [](ServerMove::Stay) {
                      throw std::runtime_error("he cannot go there");
                    }));
  } else {
    Note("goes home");
    ServerMove::GoHome();
  }
  _session.played.RunUntil([this] { return !_keepsakes; });
  AwaitGame();
  _newcomer.Return();
  const auto known = _gamesElsewhere.find(Whereabouts::Current().Folder());
  // Only a place that he has left before has figures to compare. On a first visit there are none,
  // and the next Check starts from what it finds.
  if (known != _gamesElsewhere.end()) known->second.ExpectIn(Keepsakes(State()));
}

void Wanderer::Prosper() {
  Note("prospers");
  CountryState& country = *State().CurrentCountryState();
  // The added 100 gives him something even without any cash: from 0 he gets at least 100.
  country.AddCash((country.Cash() + 100) * _random.Range(1, 20));
  State().AddGems(_random.Range(0, 50), false, "lab");
}

void Wanderer::ComeHome() {
  Note("comes home");
  constexpr int MostTries = 300;
  RestoreNetwork();
  // The first lesson leads a newcomer from screen to screen.
  if (!Newcomer::HasFinished()) return _newcomer.PlayTo(Newcomer::Step() + 1);
  for (int tries = 0; tries < MostTries; tries++) {
    AwaitGame();
    // All of this must hold at once: a floor without screens may still be closed to touches, or he
    // may still be on his way.
    if (!TravelManager::Instance()->IsTraveling() && !TutorialGates::IsAnyTutorialActive() &&
        !Screens::IsAnyVisible() && IsFloorOpen() && InputManager::Instance()->AllowingInput())
      return;
    // Every second round closes a screen before following the hand, so both ways out get their
    // turn. Past half of the tries, one more screen is closed each time.
    if (tries % 2 == 0 && Screens::IsAnyVisible()) _newcomer.CloseScreen();
    // The hand may lead him back to the same question, until he closes the screen below it as well.
    if (tries > MostTries / 2) {
      _session.played.game.RunFor(1);
      _newcomer.CloseScreen();
    }
    _newcomer.Act();
  }
  throw std::runtime_error("nothing leads to the floor from " + TopScreen());
}

void Wanderer::Rest() {
  constexpr double SecondsToSettle = 10;
  constexpr int MostOffers = 20;
  for (int offers = 0; offers < MostOffers; offers++) {
    ComeHome();
    // During the first lesson neither the quiet floor nor the balances can be demanded, so the
    // check below is left out.
    if (!Newcomer::HasFinished()) return;
    _session.played.game.RunFor(SecondsToSettle);
    // What opens by itself may hold something back, and so does a video until it is given up.
    if (!Screens::IsAnyVisible() && !AdManager::IsWaitingForRewardedVideo()) break;
  }
  const std::pair<DooberKind, ERewardType> kinds[] = {{DooberKind::Gems, ERewardType::Gems},
                                                      {DooberKind::Tokins, ERewardType::Tokins},
                                                      {DooberKind::SkillPoints, ERewardType::SkillPoints}};
  // Income from an absence, rewards not yet handed over and those still flying to their counters
  // must all be zero by now. Otherwise something was won that no balance shows.
  double hidden = PopupIdleIncome::TimeAwayIncome();
  for (const auto& [kind, type] : kinds)
    hidden += RewardManager::GetCachedAmount(type) + DooberController::Instance()->AmountInFlight(kind);
  if (hidden > 0) throw std::runtime_error("the balances leave out " + FixedText(hidden, 0));
}

void Wanderer::TurnDevice() {
  constexpr PixelSize Sizes[] = {{1920, 1080}, {1440, 1080}, {2400, 1080}, {1280, 720}};
  Note("has another screen");
  _session.played.platform.SetScreenSize(Sizes[_random.Range(0, static_cast<int>(std::size(Sizes)))]);
  _session.played.game.RunFor(0.5);
}

// The floor, after all that has happened to it.
void Wanderer::ExpectToEarn() {
  constexpr double Patience = 120;
  const GrowLocationState& location = *State().CurrentLocationState();
  // Only an automated location can be expected to earn while nobody touches it.
  if (!location.IsAutomated()) return;
  const double expected = GameStateQuery::Instance()->ProfitPerSecond() * Patience;
  // A fortune hides small sums.
  double earned = 0;
  // Ends the subscription with this method, as its handler writes to a local variable.
  const Lifetime counting;
  GameEvents::OnCashAdded.Subscribe(counting, [&](const std::string&, double amount) { earned += amount; });
  _session.played.game.RunFor(Patience);
  // A quarter is enough, to leave room for pauses: at 10 per second, 1200 are expected and less
  // than 300 fails.
  if (earned < expected / 4)
    throw std::runtime_error("of " + Amount(expected) + " the floor has earned " + Amount(earned));
}

// Called before the deed is done, so that a deed that throws is already on the list.
void Wanderer::Note(std::string deed) {
  if (_lastDeeds.size() == DeedsToRemember) _lastDeeds.pop_front();
  const std::string screen = TopScreen();
  _lastDeeds.push_back(FixedText(_session.played.platform.RealTime(), 1) + " at " +
                       State().CurrentLocationId + (screen.empty() ? "" : ", " + screen) + ": " + deed);
}

void Wanderer::Restart(bool isKilled) {
  const double seconds = SecondsAway();
  Note((isKilled ? "is killed for " : "quits for ") + FixedText(seconds, 0) + " s");
  // After a kill, only what was saved can come back, so the save replaces the figures of the last
  // check. Whoever quits keeps those figures and may lose nothing.
  const auto saved =
      isKilled ? SavedGame::Parse(GameStateSaveManager::Instance()->GetLocalGameStateJson()) : nullptr;
  if (saved) {
    // A short pause counts as play.
    constexpr double SecondsOfGrace = 6;
    const double lost = State().Totals->TimeSpentInGame - saved->Totals->TimeSpentInGame;
    // With a save interval of 30 s, 36 s of lost play would pass and 37 s would not.
    if (lost > GameStateSaveManager::Instance()->CurrentSaveInterval() + SecondsOfGrace)
      throw std::runtime_error("the last save is " + FixedText(lost, 0) + " s old");
    _keepsakes.emplace(*saved);
  }
  // A start without any connection ends at the boot's error panel, which "lab boot" sees to.
  _session.played.server.Network.Rules.assign(1, {.Delay = _random.Range(0.0f, 2.0f)});
  // Asked before the restart, because the trial may end during it.
  const bool wasOnTrial = OtherGame::IsOnTrial();
  _session.played.Restart(seconds, isKilled);
  // After some short stays in a row on a server, he is asked at its door.
  if (const auto door = Engine::FindNamed(Engine::World::Current().Root(), "Doorstep")) {
    _session.Fingers[0].Tap(*Engine::FindNamed(*door, "Retry"));
    AwaitGame();
  }
  if (wasOnTrial && !OtherGame::IsOnTrial()) FindGameThatWasOnTrial();
  _session.played.platform.SetFrameLength(FrameSeconds);
  _newcomer.Return();
  _session.played.game.RunFor(1);
  CheckPurse();
}

// After some short starts with it the one before goes on, and he can choose it again. Whoever quits has
// stayed with it.
void Wanderer::FindGameThatWasOnTrial() {
  // A smaller figure means another game here and not a failure, so the exception becomes a plain
  // no.
  const auto isIt = [this](GameState& game) {
    try {
      _keepsakes->ExpectIn(Keepsakes(game));
      return true;
    } catch (const std::runtime_error&) {
      return false;
    }
  };
  // If the running game has all the figures, the trial ended in its favour and they stay in force.
  if (_keepsakes && isIt(State())) return;
  Note("finds the game before");
  const auto isInFile = [&isIt](const auto& file) {
    const Engine::Ptr<GameState> game = OtherGame::Read(file).Game;
    return game && isIt(*game);
  };
  if (_keepsakes && std::ranges::none_of(OtherGame::All(), isInFile))
    throw std::runtime_error("the game on trial has gone");
  // The running game is the earlier one, and the figures of the other would make it look like a
  // loss. The next checks begin with its own.
  _keepsakes.reset();
  _dollarsGiven.reset();
}

void Wanderer::AwaitGame() {
  // A restored game starts anew, and for a moment there is neither scene.
  for (int seconds = 0; PreloaderScene::Instance() || !TravelManager::Instance(); seconds++) {
    if (seconds > 120) throw std::runtime_error("the boot does not end");
    // Repeated each second, since a boot without a connection would stop at its error panel. That
    // panel does not go away by itself, so its controls are tapped below.
    RestoreNetwork();
    _session.played.game.RunFor(1);
    const auto boot = PreloaderScene::Instance();
    if (!boot || !boot->ErrorRoot->IsActive()) continue;
    for (const Control& retry : FindControls(*boot->ErrorRoot)) _session.Fingers[0].Tap(retry.Place);
  }
}

void Wanderer::RestoreNetwork() {
  _session.played.platform.device().SetReachability(Reachability::LocalNetwork);
  _session.played.server.Network.Rules.clear();
}

void Wanderer::Check() {
  _session.ExpectNoErrors();
  Keepsakes now(State());
  // After a reset there is nothing to compare, and this check only lays down the new figures.
  if (_keepsakes) _keepsakes->ExpectIn(now);
  _keepsakes = std::move(now);
}

void Wanderer::CheckPurse() {
  const auto path = _session.played.Folder.Path() / PlayMoney::FileName;
  if (!exists(path)) return;
  const auto books = Json::Parse<PlayMoney::Books>(Files::Read(path));
  double dollars = books.Cents / 100.0 + State().Commerce->TotalMoneySpent;
  for (const auto& order : books.Orders) {
    // An order that the saved game does not list yet is paid for but missing from TotalMoneySpent,
    // so its price is added. With $5 in the purse, $3 spent and such an order of $2, the sum is
    // $10.
    if (std::ranges::count(State().Commerce->PurchaseTransactions, order->Id) == 0)
      dollars += order->PriceUSD;
  }
  // Takes off a dollar for each day counted, which the purse gains by itself. What remains should
  // stay the same however much he buys.
  const double given = dollars - static_cast<double>(books.CountedUntil) / SecondsOfDay;
  if (std::abs(_dollarsGiven.value_or(given) - given) > 0.1)
    throw std::runtime_error("$" + FixedText(given - *_dollarsGiven, 2) +
                             " more than there were are in the purse or paid for something");
  _dollarsGiven = given;
}

Vector2 Wanderer::Anywhere() {
  const Vector2 half = View::Size() * 0.5f;
  return View::Center() + Vector2{_random.Range(-half.X, half.X), _random.Range(-half.Y, half.Y)};
}

// The exponent is drawn evenly, so short and long absences are equally common: from 1 s to about
// 18 days, and half of them below 21 minutes.
double Wanderer::SecondsAway() { return std::pow(10, _random.Range(0.0f, 6.2f)); }

}  // namespace Tools::Lab
