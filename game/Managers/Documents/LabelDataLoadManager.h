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

  // Ignored while a download runs.
  void CheckForNewLabels();

  void Created() override;
  void Started() override { CheckForNewLabels(); }
  void Destroyed() override;

 private:
  Engine::RoutineHandle _download;
};

}  // namespace Tovra
