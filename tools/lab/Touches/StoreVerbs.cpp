/*
 * Recording verbs that script how payments and videos turn out. Buying sets the mishap of the
 * payment popup and then starts the purchase; the other verb replaces the session's ads with ones
 * that go wrong in a named way. Each lets the game run for half a second, so that an answer can
 * arrive before the next line.
 */
#include <algorithm>
#include <cstdio>
#include <iterator>
#include <stdexcept>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/UI/Popup/Purchase/PopupPayment.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

PopupPayment::Mishap MishapNamed(std::string_view answer) {
  using enum PopupPayment::Mishap;
  static constexpr std::pair<std::string_view, PopupPayment::Mishap> names[] = {
      {"paid", None},        {"declined", Declines},  {"failed", Fails},
      {"late", AnswersLate}, {"twice", AnswersTwice}, {"restart", AnswersAfterRestart}};
  // Searches the table by its first column, so an answer is known only if it has a row there.
  const auto found =
      std::ranges::find(names, answer, &std::pair<std::string_view, PopupPayment::Mishap>::first);
  if (found == std::end(names)) throw std::invalid_argument("no such answer: " + std::string(answer));
  return found->second;
}

void Buy(Session& session, Engine::Arguments& arguments) {
  // Set before the purchase starts and on every call: without --answer it goes back to paid, and
  // no mishap is left over from an earlier line.
  PopupPayment::Instance()->mishap = MishapNamed(arguments.TakeText("--answer").value_or("paid"));
  // Bound to the session's lifetime and not to this call, so an answer that comes after the verb
  // has returned can still be printed, perhaps among the output of a later line.
  IAPManager::BuyProductID(arguments.TakeWord("product"), session.lifetime,
                           [](bool isBought) { std::puts(isBought ? "    bought" : "    not bought"); });
  session.played.game.RunFor(0.5);
}

void GoWrong(Session& session, Engine::Arguments& arguments) {
  const std::string way = arguments.TakeWord("mishap");
  const auto mishap = Engine::ParseEnum<::Bench::ScriptedAds::Mishap>(way);
  // Thrown before the present ads are dropped, so a misspelt word changes nothing.
  if (!mishap) throw std::invalid_argument("no video goes wrong like this: " + way);
  // The old ads are gone before the new ones are made, and the two never exist side by side.
  session.badAds.reset();
  session.badAds.emplace(*mishap);
  session.played.game.RunFor(0.5);
}

const Session::Registration StoreVerbs[] = {{"buy", Buy}, {"videos", GoWrong}};

}  // namespace
}  // namespace Tools::Lab
