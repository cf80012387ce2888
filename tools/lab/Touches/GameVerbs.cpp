#include "game/Economy/GameStateQuery.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/FloorPictures.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::Arguments;

void Furnish(Session& session, Arguments& arguments) {
  ::Bench::Furnish(session.played, TakeFurnishing(arguments));
  session.played.game.RunFor(1);
}

void Wait(Session& session, Arguments& arguments) {
  session.played.game.RunFor(Session::TakeNumber(arguments, "seconds"));
}

void Earn(Session& session, Arguments& arguments) {
  constexpr int MostSeconds = 3600;
  const double wanted = Session::TakeNumber(arguments, "cash");
  int seconds = 0;
  for (; State().CurrentCountryState()->Cash() < wanted; seconds++) {
    if (seconds == MostSeconds) throw std::runtime_error("an hour does not earn that");
    session.played.game.RunFor(1);
  }
  std::printf("    %d seconds\n", seconds);
}

void Look(Session& session, Arguments& arguments) {
  session.played.LookAt(static_cast<float>(Session::TakeNumber(arguments, "camera")));
  session.played.game.RunFor(0.1);
}

void GiveCash(Session&, Arguments& arguments) {
  const std::string country = arguments.TakeText("--country").value_or(State().CurrentCountryId());
  State().FindOrCreateCountryState(country)->AddCash(Session::TakeNumber(arguments, "cash"));
}

void GiveGems(Session&, Arguments& arguments) {
  State().AddGems(static_cast<int>(Session::TakeNumber(arguments, "gems")), false, "lab");
}

void Show(Session& session, Arguments& arguments) {
  const std::string key = arguments.TakeText("--key").value_or("");
  const std::string name = arguments.TakeWord("screen");
  if (!Screens::Show(name, {.Key = key})) throw std::invalid_argument("there is no screen " + name);
  session.played.game.RunFor(0.5);
}

void Expect(Session&, Arguments& arguments) {
  const bool isAbsent = arguments.TakeFlag("--no");
  const std::string path = arguments.TakeWord("path");
  if (!isAbsent) Session::Find(path);
  if (isAbsent && Session::TryFind(path)) throw std::runtime_error(path + " shows");
}

void SetNetwork(Session& session, Arguments& arguments) {
  using enum Engine::ScriptedTransport::Fault;
  const std::string state = arguments.TakeWord("lost, silent or back");
  auto& rules = session.played.server.Network.Rules;
  if (state == "lost") return rules.assign(1, {.fault = Refused});
  if (state == "silent") return rules.assign(1, {.fault = Silent});
  if (state != "back") throw std::invalid_argument("a network is lost, silent or back");
  rules.clear();
}

void PrintBalances(Session& session, Arguments&) {
  std::printf("    %.0f s at %s: cash %s, %s a second, %d gems\n", session.played.platform.RealTime(),
              State().CurrentLocationId.c_str(), Amount(State().CurrentCountryState()->Cash()).c_str(),
              Amount(GameStateQuery::Instance()->ProfitPerSecond()).c_str(), State().Gems());
}

void Shoot(Session& session, Arguments& arguments) { session.Shoot(arguments.TakeWord("name")); }

const Session::Registration RegisteredGameVerbs[] = {
    {"furnish", Furnish}, {"wait", Wait},          {"earn", Earn},     {"look", Look},
    {"cash", GiveCash},   {"show", Show},          {"expect", Expect}, {"balances", PrintBalances},
    {"shot", Shoot},      {"network", SetNetwork}, {"gems", GiveGems}};

}  // namespace
}  // namespace Tools::Lab
