/*
 * Runs a furnished floor frame by frame and compares the cash it takes with the cash its rate
 * promises. A row is printed for each minute, with the sums so far, and the verb fails if the two
 * end too far apart.
 */
#include "bench/samples/LineMeter.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Core/NumberText.h"
#include "tools/lab/FloorPictures.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {

void Line(Engine::Arguments& arguments) {
  constexpr double WarmUpSeconds = 150;
  constexpr double Tolerance = 0.03;
  const double minutes = arguments.TakeNumber("--minutes").value_or(10);
  const double rate = arguments.TakeNumber("--frames").value_or(Engine::FramesPerSecond);
  const ::Bench::Furnishing furnishing = TakeFurnishing(arguments);
  arguments.ExpectEnd();
  if (minutes <= 0 || rate < 1) throw std::invalid_argument("--minutes and --frames must be above 0");

  ::Bench::PlayedGame played;
  Furnish(played, furnishing);
  played.platform.SetFrameLength(1 / rate);
  // The meter is made only after this, so the time in which the line fills up doesn't count.
  played.game.RunFor(WarmUpSeconds);

  ::Bench::LineMeter meter;
  TextTable table({">Minute", ">Trimmed", ">In baskets", ">In the bin", ">In stock", ">Sales", ">Cash",
                   ">Rate x time", ">Share"});
  for (double end = 0; end < minutes * 60;) {
    // The last row may cover less than a minute: 2.5 minutes give rows at 60, 120 and 150 seconds.
    end = std::min(end + 60, minutes * 60);
    while (meter.Seconds < end && played.game.RunFrame()) meter.Step();
    table.AddRow({Engine::FixedText(end / 60, 1), Amount(meter.Trimmed()), Amount(meter.InBaskets()),
                  Amount(meter.InBin()), Amount(meter.InStock()), std::to_string(meter.Sales),
                  Amount(meter.Cash), Amount(meter.Promised),
                  Engine::FixedText(meter.Cash / std::max(meter.Promised, 1.0), 3)});
  }
  table.Print();
  // Too much is as wrong as too little: of 1000 promised, 960 and 1040 both fail.
  if (std::abs(meter.Cash - meter.Promised) > Tolerance * meter.Promised) {
    throw std::runtime_error("the floor does not earn its rate");
  }
}

}  // namespace Tools::Lab
