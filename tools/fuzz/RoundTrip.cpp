/*
 * Checks that reading and writing settle at once: what was written from a text must, read and
 * written again, come out the same. Through does the comparison for any rewriter, and the other
 * two hand it the reader and writer of one type.
 */
#include "tools/fuzz/RoundTrip.h"

#include <algorithm>

#include "engine/Records/Json.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"

namespace Tools::RoundTrip {

namespace Json = Engine::Json;

bool Through(Rewriter readAndWrite, std::string_view text) {
  std::string first;
  try {
    first = readAndWrite(text);
  } catch (const Json::Error&) {
    return false;
  }
  // Outside the try block, since a reader that refuses what its own writer wrote has failed.
  const std::string second = readAndWrite(first);
  if (first == second) return true;

  constexpr std::size_t Context = 40;
  const std::size_t difference = std::ranges::mismatch(first, second).in1 - first.begin();
  // Shows up to 40 letters before the difference: one at 100 is shown from 60, one at 10 from 0.
  const std::size_t start = difference - std::min(difference, Context);
  throw std::runtime_error("written first as " + first.substr(start, 2 * Context) + " and then as " +
                           second.substr(start, 2 * Context));
}

bool AsConfiguration(std::string_view text) {
  return Through([](std::string_view json) { return Json::Write(*Tovra::GameConfigData::Parse(json)); },
                 text);
}

bool AsSavedGame(std::string_view text) {
  return Through([](std::string_view json) { return Json::Write(Json::Parse<Tovra::GameState>(json)); },
                 text);
}

}  // namespace Tools::RoundTrip
