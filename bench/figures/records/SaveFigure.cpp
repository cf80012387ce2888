/*
 * Times writing a late game's state as JSON into a reused buffer, against a rival writer that is
 * prepared from the same text.
 */
#include "bench/figures/Figure.h"
#include "bench/rivals/JsonRival.h"
#include "bench/samples/LateGameSave.h"
#include "engine/Records/Json.h"
#include "game/State/GameState.h"

namespace Bench {
namespace {

double MeasureWriting() {
  const Engine::Ptr<Tovra::GameState> state = MakeLateGameSave();
  // This first write, outside the timing, brings the buffer to the size of the document.
  std::string buffer = Engine::Json::Write(*state);
  return MedianRatio([&] { Engine::Json::Write(*state, buffer); }, ReadyJsonWriter(buffer));
}

const FigureRegistration Writing({"records", "save-write", 1.25, MeasureWriting});

}  // namespace
}  // namespace Bench
