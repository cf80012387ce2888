/*
 * Photographs the developer panels one by one over a game prepared to the last established stage,
 * and tiles the captures on a sheet two columns wide, saved as PNG. After the panels come two
 * shots with the window closed, with the profiler over the picture and the phone mask set to one
 * device and then the other. Other builds have none of this and throw.
 */
#include "tools/lab/PanelPictures.h"

#include <stdexcept>
#include <vector>

#ifdef DEV_BUILD
#include "bench/samples/PlayedGame.h"
#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/Paste.h"
#include "tools/panels/DeveloperPanels.h"
#include "tools/panels/PhoneMask.h"
#include "tools/panels/ProfilerPanel.h"
#endif

namespace Tools::Lab {

#ifdef DEV_BUILD
void ShootPanels(Engine::Arguments& arguments) {
  using enum Panels::PhoneMask::Device;
  constexpr int Columns = 2;
  const auto [width, height] = arguments.TakeSize("--size").value_or(Engine::PixelSize{1200, 675});
  const std::string file = arguments.TakeWord("picture file");
  arguments.ExpectEnd();

  ::Bench::PlayedGame played({width, height});
  GameStage::Established().back().Prepare(played);
  Panels::DeveloperPanels& window = Panels::DeveloperPanels::Attach();
  std::vector<Engine::Picture> pictures;
  const auto shoot = [&] {
    // What measures shows its first figures after a second.
    played.game.RunFor(1.5);
    pictures.push_back(played.game.Capture());
  };
  window.SetOpen(true);
  for (const auto& panel : window.Panels()) {
    window.Choose(panel->Title());
    shoot();
  }
  window.SetOpen(false);
  window.Get<Panels::ProfilerPanel>().SetOverPicture(true);
  for (const auto device : {IPHONE_X, IPHONE_XS_MAX}) {
    window.Get<Panels::PhoneMask>().SetDevice(device);
    shoot();
  }

  const int count = static_cast<int>(pictures.size());
  // Rounds the rows up, so that seven pictures take (7 + 2 - 1) / 2 = 4 rows and the last cell
  // stays empty.
  Engine::Picture sheet({Columns * width, (count + Columns - 1) / Columns * height});
  // At the default size picture 3 lands in column 1 of row 1, at 1200, 675.
  for (int index = 0; index < count; index++)
    Paste(pictures[index], sheet, index % Columns * width, index / Columns * height);
  Engine::Files::Write(file, sheet.ToPng());
}
#else
void ShootPanels(Engine::Arguments&) { throw std::runtime_error("only the developers' build has panels"); }
#endif

}  // namespace Tools::Lab
