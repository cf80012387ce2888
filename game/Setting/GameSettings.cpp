/*
 * Binds the sections of the root record to their keys. The core sections stand here, and
 * StoreFields and FeatureFields add theirs to the same object.
 */
#include "game/Setting/GameSettings.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LabelSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra {

void GameSettings::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("settingID", SettingID);
  // Required, because GameSettingsManager::Defaults dereferences the pointer without a check.
  f("defaults", Defaults, Required);
  f("locationSettings", LocationSettings, Required);
  f("strainLevels", strainLevelSettings, Required);
  f("strains", Strains, Required);
  f("managers", Managers, Required);
  f("countries", Countries, Required);
  f("curves", Curves, Required);
  // Read as lists under string keys, like curves, and not as one flat list.
  f("prestige", LocationPrestige, Required);
  // Without Required a document may leave the section out.
  f("strainProperties", StrainProperties);
  f("labels", Labels);
  // Plain strings, not records.
  f("iapProductIds", EventOfferIAPSkus);
  f("managerLevels", ManagerLevels, Required);
  f("managerUpgrades", ManagerUpgrades);
  f("skills", Skills);
  f("skillLevels", SkillUpgradeLevels);
  f("skillDependencies", SkillDependencies);
  f("trades", TradeSettings);
  // Both get the same f, so their keys must differ from those above.
  StoreFields(f);
  FeatureFields(f);
}

}  // namespace Tovra
