#pragma once

#include <string_view>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Keeps the labels: the last ones that were downloaded, or else those that ship with the game.
// The static members need no manager, and the rows that they give are good until the labels are replaced.
class LabelDataLoadManager final : public BaseGameManager<LabelDataLoadManager> {
 public:
  static RecordSpan<LabelSetting> GetLabels();
  // The rows of a key, without regard to case.
  static RecordSpan<LabelSetting> FindLabels(std::string_view key);

  // Stores the labels, uses them from now on and raises OnGameConfigReloaded. Throws a Json::Error for a text
  // that is no labels file, and then changes nothing.
  static void SaveLabels(std::string_view json, std::string_view lastModified);
  // Ignored while a download runs.
  void CheckForNewLabels();

  void Created() override;
  void Started() override { CheckForNewLabels(); }
  void Destroyed() override;

 private:
  Engine::RoutineHandle _download;
};

}  // namespace Tovra
