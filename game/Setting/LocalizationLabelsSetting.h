/*
 * Declares the record that the labels document is read into: an id and its label rows.
 */
#pragma once

#include <string>
#include <vector>

#include "game/Setting/LabelSetting.h"

namespace Tovra {

// The labels file.
struct LocalizationLabelsSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string SettingId;
  std::vector<Engine::Ptr<LabelSetting>> Labels;
};

}  // namespace Tovra
