#include <cstdio>
#include <stdexcept>

#include "bench/samples/Absence.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/State/GameState.h"
#include "game/Util/NumberFormat.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::Arguments;

constexpr double HourSeconds = 3600;

double TakeHours(Arguments& arguments) {
  const double hours = Session::TakeNumber(arguments, "hours");
  if (!(hours >= 0 && hours < 1e6)) throw std::invalid_argument("nobody is away for that long");
  return hours;
}

void PrintWaitingCash() {
  const double waiting = CountryManager::Instance()->CalculateUncollectedCashInCountry(
      BaseComponent::gameState()->CurrentCountryId());
  std::printf("    %s wait at the other locations\n", NumberFormat::LetterSuffix(waiting).c_str());
}

void Away(Session& session, Arguments& arguments) {
  ::Bench::StayAway(session.played, TakeHours(arguments) * HourSeconds);
  PrintWaitingCash();
}

void Restart(Session& session, Arguments& arguments) {
  const bool isKilled = arguments.TakeFlag("--killed");
  session.played.Restart(TakeHours(arguments) * HourSeconds, isKilled);
  session.played.game.RunFor(2);
  PrintWaitingCash();
}

void BecomeVip(Session& session, Arguments&) {
  ::Bench::BecomeVip();
  session.played.game.RunFor(0.1);
}

const Session::Registration RegisteredAwayVerbs[] = {
    {"away", Away}, {"restart", Restart}, {"vip", BecomeVip}};

}  // namespace
}  // namespace Tools::Lab
