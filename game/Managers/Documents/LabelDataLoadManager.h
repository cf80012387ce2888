#pragma once

#include <string_view>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"
#include "game/Setting/LabelStore.h"

namespace Tovra {

// Has the labels brought up to date.
class LabelDataLoadManager final : public BaseGameManager<LabelDataLoadManager> {
 public:
  static RecordSpan<LabelSetting> GetLabels() { return LabelStore::GetLabels(); }
  static RecordSpan<LabelSetting> FindLabels(std::string_view key) { return LabelStore::FindLabels(key); }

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
