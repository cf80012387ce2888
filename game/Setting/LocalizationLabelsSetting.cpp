/*
 * Binds the labels document's id and rows to its record; only the rows are required.
 */
#include "game/Setting/LocalizationLabelsSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LocalizationLabelsSetting::Fields(Engine::FieldList& f) {
  f("settingID", SettingId);
  f("labels", Labels, Engine::FieldOption::Required);
}

}  // namespace Tovra
