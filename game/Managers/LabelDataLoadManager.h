#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Keeps the labels: the copy that is stored in the preferences, or else the one that ships with the game.
// The static members need no manager, and the rows that they give are good until the labels are replaced.
class LabelDataLoadManager final : public BaseGameManager<LabelDataLoadManager> {
 public:
  static RecordSpan<LabelSetting> GetLabels();
  // The rows of a key, without regard to case.
  static RecordSpan<LabelSetting> FindLabels(std::string_view key);

  // Stores the labels, uses them from now on and raises OnGameConfigReloaded. Throws a Json::Error for a text
  // that is no labels file, and then changes nothing.
  static void SaveLabels(std::string_view json, std::string_view lastModified);

  void Created() override;
  void Destroyed() override;
};

}  // namespace Tovra
